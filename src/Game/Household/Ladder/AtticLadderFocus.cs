namespace Zumel.Interaction;

/// <summary>A box round the ladder: a look between its rungs means it too.</summary>
public class AtticLadderFocus : Component
{
    private const float Grazing = 0.015f;       // m: what lies no farther before the box does not hide it

    private static readonly List<AtticLadderFocus> active = [];

    public AtticLadder? ladder;
    public SceneObject? volume;
    public Vector3 size = new(0.56f, 3.1f, 0.2f);

    public AtticLadderRepair? Repair => field ??= Below<AtticLadderRepair>(inactiveToo: true);

    [AtStart]
    public static void ResetRegistry() => active.Clear();

    protected override void Created() => ladder ??= Get<AtticLadder>();
    protected override void Enabled() => active.Add(this);
    protected override void Disabled() => active.Remove(this);

    public static bool TryGetRepairTarget(Controller? player, Camera? camera, out AtticLadderRepair? repair)
    {
        repair = null;
        var nearest = float.PositiveInfinity;
        foreach (var focus in active)
        {
            if (focus.Repair is not { Available: true }) continue;
            if (!focus.IsAimedBy(player, camera, out var distance) || distance >= nearest) continue;
            repair = focus.Repair;
            nearest = distance;
        }
        return repair != null;
    }

    public bool IsAimedBy(Controller? player, Camera? camera, out float distance)
    {
        distance = 0;
        if (!IsActive || !volume.Alive || !camera.Alive) return false;
        if (ladder is not { IsOccupied: false } || !ladder.IsWithinInteractionArea(player)) return false;

        var ray = camera.CenterRay();
        var local = new Ray(volume.PointToLocal(ray.From), volume.VectorToLocal(ray.Direction).Normalized);
        if (!new Bounds(default, size).Hit(local, out var along)) return false;
        distance = Vector3.Distance(volume.PointToWorld(local.From + local.Direction * along), ray.From);
        if (distance > ladder.InteractionReach) return false;

        foreach (var hit in Physics.CastRay(ray.From, ray.Direction, distance))
            if (Blocks(hit, player!, distance)) return false;
        return true;
    }

    public bool Blocks(Hit hit, Controller player, float distance) =>
        hit.Distance < distance - Grazing && !player.IsOwn(hit.Shape) && !hit.Shape.Object.IsBelow(ladder!.Object);
}
