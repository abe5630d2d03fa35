namespace Zumel.Escape.BackGate;

// What he means who looks at the gate: with the right tool in his hand nobody has to find the very spot.
public partial class BackGateEscape
{
    private const float ReadFrom = 5.5f;        // m, from which he reads what comes first
    private const float OnDrift = 0.3f;         // m above the gate's foot
    private const float Ahead = 0.7f;           // cosine: 45 degrees to each side

    private GateWork[] works = [];

    /// <summary>How many have been drawn, and how many there are.</summary>
    public (int Drawn, int All) Nails
    {
        get
        {
            var (drawn, all) = (0, 0);
            foreach (var work in works)
            {
                if (work is not GateNail) continue;
                all++;
                if (work.Completed) drawn++;
            }
            return (drawn, all);
        }
    }

    protected override void FirstFrame() => works = [.. AllBelow<GateWork>(inactiveToo: true)];

    /// <summary>The work that he is at, else what he looks at if his tool fits it, and else the nearest that it fits.</summary>
    public InventoryUseTarget? Meant(PlayerInventory boy, Shape hit, float distance, InventoryUseTarget? found)
    {
        var ray = boy.View!.CenterRay();
        var point = ray.From + distance * ray.Direction;
        foreach (var work in works)
            if (work.ShowsProgress && work.IsInReach(ray.From)) return work;

        // Whoever looks at a nailed board means one of its nails, which are small.
        if (hit.Get<BackGatePart>() is { fasteners: { Length: > 0 } nails }) found = Nearest(nails, ray.From, point, null) ?? found;
        return found is GateWork looked && looked.IsReadyFor(boy) ? looked : Nearest(works, ray.From, point, boy) ?? found;
    }

    /// <summary>
    /// What comes first, for a boy who looks at the gate or its drift from where nothing can be done yet, or stands on the drift and looks
    /// over the gate: it is too high to climb.
    /// </summary>
    public string NeedFromAfar(PlayerInventory boy)
    {
        if (!isVisiting || escaped || snow is not { Alive: true, Cleared: false }) return "";
        var climbs = player!.Object.Position.Y - Object.Position.Y > OnDrift && !IsBoyOutside;
        var looksOver = climbs && Vector3.Dot(boy.View!.Object.Forward, Object.Forward) > Ahead;
        if (!looksOver && GateSnowPile.Aimed(boy.View, ReadFrom) != snow) return "";
        return !climbs && HasToolForNow(boy) ? "Подойди ближе" : RequirementForDoor(boy);
    }

    /// <summary>
    /// Whoever has begun to oil reads it with each other step until both hinges are done: those steps are named first, and he would
    /// take the oiling for finished.
    /// </summary>
    /// <param name="isReady">He could work on what he looks at.</param>
    public string Unfinished(InventoryUseTarget? looked, bool isReady)
    {
        var speaksForItself = isReady && looked is GateNail or BackGatePart { kind: GatePartKind.Hinge };
        var isHalfOiled = !Quiet && Array.Exists(hinges, static hinge => hinge.IsBegun);
        return looked is GateWork && isHalfOiled && !speaksForItself ? "Петли смазаны не до конца" : "";
    }

    private bool HasToolForNow(PlayerInventory boy)
    {
        foreach (var work in works)
            if (work.IsReadyFor(boy) && !WaitsForSnow(work)) return true;
        return false;
    }

    /// <param name="tool">Only what the thing in his hand fits.</param>
    private GateWork? Nearest(ReadOnlySpan<GateWork> among, Vector3 eye, Vector3 point, PlayerInventory? tool)
    {
        GateWork? nearest = null;
        var least = float.MaxValue;
        foreach (var work in among)
        {
            if (!work.Available || !work.IsInReach(eye)) continue;
            if (tool != null && (!work.IsReadyFor(tool) || WaitsForSnow(work))) continue;
            if (work.Progress > 0) return work;         // he goes on with what he has begun
            var away = Vector3.Distance(work.Object.Position, point);
            if (away >= least) continue;
            nearest = work;
            least = away;
        }
        return nearest;
    }

    /// <summary>A bolt that is thawed too soon freezes again while he digs.</summary>
    private bool WaitsForSnow(GateWork work) => work is BackGatePart { kind: GatePartKind.Bolt } && snow is { Alive: true, Cleared: false };
}
