namespace Zumel.Engine;

public static class Ui
{
    /// <summary>Grows with every change of a place or size.</summary>
    internal static int Changes;
    private static int rebuilds;

    /// <summary>Another one when objects came, went or were switched.</summary>
    internal static int Structure => Scenes.Changes + Switches.Turns + rebuilds;

    /// <summary>Another one when anything may lie elsewhere.</summary>
    internal static int Stamp => Structure + Changes + Screen.Width * 7919 + Screen.Height;

    internal static void Rebuild() => rebuilds++;

    /// <summary>Who hears of Enter.</summary>
    public static UiComponent? Selected
    {
        get;
        set
        {
            if (value is TextField != field is TextField) Window.ListenForText(value is TextField);
            field = value;
        }
    }

    /// <summary>The player chooses with the arrow keys, until he moves the mouse again: then what is selected should show.</summary>
    public static bool FollowsKeys { get; internal set; }

    /// <summary>A child with this component, in the middle of its parent.</summary>
    public static T Create<T>(SceneObject parent, string name) where T : Component, new()
    {
        var child = new SceneObject(name, parent) { Layer = parent.Layer };
        var rect = child.Add<UiRect>();
        return rect as T ?? child.Add<T>();
    }

    /// <summary>The topmost graphic that catches a pointer there.</summary>
    public static UiComponent? At(Vector2 screen) => UiTree.Hit(screen);

    public static bool IsControlAt(Vector2 screen) => At(screen)?.Above<Control>() != null;
}
