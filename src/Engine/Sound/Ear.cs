namespace Zumel.Engine;

/// <summary>Where the player hears from. Of several, the one enabled last.</summary>
public class Ear : Component
{
    private static readonly List<Ear> all = [];

    internal static SceneObject? Place => all.Count > 0 ? all[^1].Object : null;

    internal override void Attach() => all.Add(this);
    internal override void Detach() => all.Remove(this);
}
