namespace Zumel.Escape.BackGate;

/// <summary>The drift that keeps the back gate shut. Each stroke of the shovel takes one chunk of it.</summary>
public class GateSnowPile : Component
{
    private const float NoiseRange = 10;            // m
    private const float BladeReach = 4.8f;          // m from the eye
    private const float BladePlay = 0.16f;          // m
    private const int PuffCount = 45;

    private static readonly List<GateSnowPile> active = [];
    private static readonly Hit[] hits = new Hit[32];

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

    /// <summary>The pile that he looks at, with nothing before it. Who looks at its gate means it too.</summary>
    public static GateSnowPile? Aimed(Camera? camera, float distance)
    {
        if (Nearest(camera, distance) is not { } hit) return null;
        var pile = hit.Shape.Above<GateSnowPile>() ?? hit.Shape.Above<BackGateEscape>()?.snow;
        return pile?.MeantChunk(hit, camera!.Object.Position, distance) != null ? pile : null;
    }

    /// <summary>The chunk that he looks at, or else the nearest to where he looks.</summary>
    private SceneObject? MeantChunk(Hit look, Vector3 eye, float distance)
    {
        if (chunks.Contains(look.Shape.Object)) return look.Shape.Object;
        SceneObject? nearest = null;
        var least = float.MaxValue;
        foreach (var chunk in chunks)
        {
            if (!chunk.IsActive || chunk.Need<Shape>().Bounds is var bounds && bounds.DistanceTo(eye) > distance) continue;
            var away = bounds.DistanceTo(look.Point);
            if (away >= least) continue;
            nearest = chunk;
            least = away;
        }
        return nearest;
    }

    private static Hit? Nearest(Camera? camera, float distance)
    {
        if (!camera.Alive) return null;
        var boy = camera.Above<Controller>();
        foreach (var hit in hits.AsSpan(0, Physics.CastRay(camera.Object.Position, camera.Object.Forward, distance, hits)))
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
        if (Aimed(camera, distance) != this || Nearest(camera, distance) is not { } hit) return false;
        if (MeantChunk(hit, camera!.Object.Position, distance) is not { } chunk) return false;
        var shape = chunk.Need<Shape>();
        point = shape == hit.Shape ? hit.Point : shape.Bounds.Closest(hit.Point);
        if (fracture is not { Alive: true, IsActive: true }) return false;
        if (fracture.BurstPile([shape], point, camera.Above<Controller>()?.AllBelow<Shape>()) == 0) return false;

        chunk.IsEnabled = false;
        removed++;
        puff.IfAlive?.Object.Position = point;
        puff.IfAlive?.Emit(PuffCount);
        gate.IfAlive?.RecordTampering();
        gate.IfAlive?.Noise(point, NoiseRange);
        return true;
    }
}
