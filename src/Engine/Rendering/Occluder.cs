namespace Zumel.Engine;

/// <summary>A wall one cannot look through: what lies behind it is not drawn. It lies in its object's x-y plane.</summary>
public class Occluder : Component
{
    private static readonly List<Occluder> all = [];

    internal static Items<Occluder> All => new(all);

    [Copied] public Vector2 Size { get; set; }

    internal override void Attach() => all.Add(this);
    internal override void Detach() => all.Remove(this);
}
