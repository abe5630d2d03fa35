namespace Zumel.Pranks;

/// <summary>A smashed jar: flying glass, a splash of brine and its puddle. All of it is gone after a while.</summary>
public class JarShatterEffect : Component
{
    public const float Lifetime = 8;            // s
    private const float LongestDrip = 4;        // m down to a floor
    private const float Flattest = 0.55f;       // up component of a floor's normal

    protected override void Created()
    {
        Object.Destroy(Lifetime);
        foreach (var look in AllBelow<MeshVisual>()) look.Object.Add(new CrumblesAway { Lifetime = Lifetime });
    }

    /// <summary><paramref name="ignored"/> are the shapes of whoever smashed it.</summary>
    public void Burst(Vector3 origin, Shape[] ignored)
    {
        foreach (var shard in AllBelow<Body>())
        {
            var outwards = (shard.Object.Position - origin).Flat.Normalized;
            Shards.Fling(shard.Object, outwards * 1.1f + Dice.Game.InSphere() * 0.65f + Vector3.Up * 0.4f, spin: 9, ignored);
        }
        PlaceSpill(origin, ignored);
    }

    public void PlaceSpill(Vector3 origin, Shape[] ignored)
    {
        if (Object.Find("Brine spill") is not { } spill) return;
        foreach (var hit in Physics.CastRay(origin + Vector3.Up * 0.05f, -Vector3.Up, LongestDrip))
        {
            if (hit.Normal.Y < Flattest || ignored.Contains(hit.Shape)) continue;
            spill.Place(hit.Point + hit.Normal * 0.008f, Rotation.Between(Vector3.Up, hit.Normal));
            return;
        }
        spill.IsEnabled = false;
    }
}
