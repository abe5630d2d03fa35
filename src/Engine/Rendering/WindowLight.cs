namespace Zumel.Engine;

/// <summary>A lit window as seen from outside. It stands in the middle of the pane and faces out: light falls through it onto the snow.</summary>
public class WindowLight : Component
{
    private static readonly List<WindowLight> all = [];

    internal static Items<WindowLight> All => new(all);

    [Copied] public Vector2 Size { get; set; } = new(0.94f, 1.14f);
    [Copied] public Color Color { get; set; } = new(1, 0.69f, 0.38f);
    [Copied] public float Intensity { get; set; } = 1;

    internal override void Attach() => all.Add(this);
    internal override void Detach() => all.Remove(this);
}
