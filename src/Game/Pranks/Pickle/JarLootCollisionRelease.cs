namespace Zumel.Pranks;

/// <summary>For a moment the pickle falls through the boy, who may stand right before the jar.</summary>
public class JarLootCollisionRelease : Component
{
    private const float Seconds = 0.6f;

    public Shape[] actors = [];

    private float elapsed;

    protected override void Created() => Ignore(true);

    protected override void Frame()
    {
        elapsed += Time.Delta;
        if (elapsed < Seconds) return;
        Ignore(false);
        Destroy();
    }

    private void Ignore(bool ignores)
    {
        foreach (var own in AllBelow<Shape>(inactiveToo: true))
            foreach (var actor in actors)
                if (actor.Alive) Physics.Ignore(own, actor, ignores);
    }
}
