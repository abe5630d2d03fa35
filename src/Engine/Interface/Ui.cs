namespace Zumel.Engine;

public static class Ui
{
    public static T Create<T>(SceneObject parent, string name) where T : Component, new() { return default!; }
    public static UiComponent? At(Vector2 screen) { return default!; }
    public static bool IsControlAt(Vector2 screen) { return default!; }
    public static UiComponent? Selected { get; set; } = default!;
}
