namespace Zumel.Escape.BackGate;

/// <summary>The drift that keeps the back gate shut. Each stroke of the shovel takes one chunk of it.</summary>
public class GateSnowPile : Component
{
    private const float NoiseRange = 10;            // m
    private const float BladeReach = 4.8f;          // m from the eye
    private const float BladePlay = 0.16f;          // m
    private const int PuffCount = 45;

    private static readonly List<GateSnowPile> active = [];

    public BackGateEscape? gate;
    public SceneObject[] chunks = [];
    public Particles? puff;
    public SnowBlockFracture? fracture;

    private int removed;

    public int Remaining => Math.Max(0, chunks.Length - removed);
    public bool Cleared => Remaining == 0;

    protected override void FirstFrame() => fracture ??= Scenes.Find<SnowBlockFracture>(inactiveToo: true);
    protected override void Enabled() => active.Add(this);
    protected override void Disabled() => active.Remove(this);

    /// <summary>The pile that he looks at, with nothing before it.</summary>
    public static GateSnowPile? Aimed(Camera? camera, float distance) => Nearest(camera, distance)?.Shape.Above<GateSnowPile>();

    private static Hit? Nearest(Camera? camera, float distance)
    {
        if (!camera.Alive) return null;
        var boy = camera.Above<Controller>();
        foreach (var hit in Physics.CastRay(camera.Object.Position, camera.Object.Forward, distance))
            if (boy == null || !boy.IsOwn(hit.Shape)) return hit;
        return null;
    }

    /// <summary>The shovel's blade is at <paramref name="point"/>: if that is at a pile, the chunk that he looks at is dug.</summary>
    public static bool TryBladeHit(Camera? camera, Vector3 point, out Vector3 impact)
    {
        impact = point;
        foreach (var pile in active)
            if (pile.IsTouchedAt(point) && Aimed(camera, BladeReach) == pile) return pile.TryDig(camera, BladeReach, out impact);
        return false;
    }

    private bool IsTouchedAt(Vector3 point)
    {
        foreach (var chunk in chunks)
            if (chunk.IsActive && Vector3.Distance(chunk.Need<Shape>().Bounds.Closest(point), point) < BladePlay) return true;
        return false;
    }

    public bool TryDig(Camera? camera, float distance, out Vector3 point)
    {
        point = default;
        if (Nearest(camera, distance) is not { } hit || !chunks.Contains(hit.Shape.Object)) return false;
        point = hit.Point;
        if (fracture is not { Alive: true, IsActive: true }) return false;
        if (fracture.BurstPile([hit.Shape], point, camera!.Above<Controller>()?.AllBelow<Shape>()) == 0) return false;

        hit.Shape.Object.IsEnabled = false;
        removed++;
        puff.IfAlive?.Object.Position = point;
        puff.IfAlive?.Emit(PuffCount);
        gate.IfAlive?.RecordTampering();
        gate.IfAlive?.Noise(point, NoiseRange);
        return true;
    }
}
