namespace Zumel.Interface;

/// <summary>Black over the whole screen, clear at first. While any of it shows, it takes the clicks.</summary>
internal sealed class ScreenFade
{
    private readonly UiGroup group;

    public ScreenFade(SceneObject parent, string name, int order)
    {
        var root = new SceneObject(name, parent) { Layer = GameplayHudTheme.Layer };
        Canvas = root.Add(new Canvas { Order = order });
        group = root.Add<UiGroup>();
        GameplayHudTheme.Rect("Black", root).Fill().Object.Add(new Picture { Color = Color.Black });
        Alpha = 0;
    }

    public Canvas Canvas { get; }

    public float Alpha
    {
        get => group.Alpha;
        set
        {
            group.Alpha = value;
            group.CatchesPointer = value > 0;
        }
    }

    /// <summary>In real time: it goes on while the game stands still.</summary>
    public Steps Fade(float target, float seconds)
    {
        var from = Alpha;
        for (var passed = Time.RealDelta; passed < seconds; passed += Time.RealDelta)
        {
            Alpha = Maths.Lerp(from, target, passed / seconds);
            yield return Wait.Frame;
        }
        Alpha = target;
    }
}
