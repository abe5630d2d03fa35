namespace Zumel.Cutscenes;

/// <summary>A trigger volume that only the boy sets off.</summary>
public abstract class WalkInTrigger : Component
{
    public const string Tag = "kt";

    protected abstract void Fire();

    protected override void TriggerEntered(Shape other)
    {
        if (other.Object.HasTag(Tag)) Fire();
    }

    /// <summary>Passes over objects that are missing.</summary>
    protected static void Switch(List<SceneObject?> objects, bool on)
    {
        foreach (var thing in objects) thing.IfAlive?.IsEnabled = on;
    }
}
