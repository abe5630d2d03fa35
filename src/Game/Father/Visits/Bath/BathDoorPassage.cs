namespace Zumel.Leisure;

/// <summary>The two doors of the bath. Whatever he is about, he waits before each until it is open and shuts it behind him.</summary>
internal sealed class BathDoorPassage(DadLeisureAI dad)
{
    private const float BindEverySeconds = 0.5f;
    private const float OpenShare = 0.95f;              // of the swing
    private const float BodyMargin = 0.2f;              // m more than his radius
    private const float LeafMargin = 0.65f;             // m that the edge of a closing leaf keeps from his middle
    private const float SameFloor = 1;                  // m

    private VillageDoor? bathOutsideDoor;
    private VillageDoor? bathInsideDoor;
    private double nextBathDoorBind;
    private Vector3 passingDoorCenter;
    private Vector3 passingDoorNormal;
    private float passingFromSide;

    public VillageDoor? passingBathDoor { get; private set; }

    /// <summary>He stands until the door is open: whoever steers him must not send him on.</summary>
    public bool bathDoorPausedAgent { get; private set; }

    private Walker Agent => dad.Body.agent;

    public bool IsBathDoor(VillageDoor door) => door == bathOutsideDoor || door == bathInsideDoor;

    private void BindBathDoors()
    {
        if (bathOutsideDoor.Alive && bathInsideDoor.Alive || Time.Now < nextBathDoorBind) return;
        nextBathDoorBind = Time.Now + BindEverySeconds;
        var room = Scenes.Find<BathClimate>()?.RoomRoot;
        bathOutsideDoor = room?.Find("EntryDoor")?.Get<VillageDoor>();
        bathInsideDoor = room?.Find("SteamDoor")?.Get<VillageDoor>();
    }

    public void UpdateBathDoorPassage()
    {
        BindBathDoors();
        if (!dad.Body.CanWalk) return;
        if (passingBathDoor.Alive && IsOver(passingBathDoor)) CleanupBathDoorPassage();
        if (!passingBathDoor.Alive) LookForDoor();
        if (!passingBathDoor.Alive) return;

        passingBathDoor.KeepOpen();
        if (passingBathDoor.OpenFraction >= OpenShare) ResumeAfterBathDoor();
        else if (Agent is { HasPath: true, IsStopped: false })
        {
            Agent.IsStopped = true;
            bathDoorPausedAgent = true;
        }
        dad.Doors.Dodge(passingBathDoor);
    }

    /// <summary>He is through, or has changed his mind, and the leaf will not hit him.</summary>
    private bool IsOver(VillageDoor door)
    {
        var before = Vector3.Dot(dad.Body.Position - passingDoorCenter, passingDoorNormal) * passingFromSide;
        if (MathF.Abs(before) <= MathF.Max(dad.bathDoorPassClearance, Agent.Radius + BodyMargin)) return false;
        if (PathCrossesBathDoor(door, out _, out _, out var along) && (before > 0 || along < dad.bathDoorOpenDistance)) return false;
        return dad.Doors.DepthInSwing(door, LeafMargin) <= 0;
    }

    private void LookForDoor()
    {
        if (Agent.IsStopped) return;
        var nearest = dad.bathDoorOpenDistance;
        foreach (var door in (ReadOnlySpan<VillageDoor?>)[bathOutsideDoor, bathInsideDoor])
        {
            if (!PathCrossesBathDoor(door, out var center, out var normal, out var along) || along >= nearest) continue;
            nearest = along;
            passingBathDoor = door;
            passingDoorCenter = center;
            passingDoorNormal = normal;
            passingFromSide = Vector3.Dot(dad.Body.Position - center, normal) >= 0 ? 1 : -1;
        }
    }

    /// <summary><paramref name="along"/> is how many metres he has still to walk to the doorway.</summary>
    private bool PathCrossesBathDoor(VillageDoor? door, out Vector3 center, out Vector3 normal, out float along)
    {
        center = default;
        normal = default;
        along = float.PositiveInfinity;
        if (door is not { Alive: true, IsActive: true } || !door.GetClosedDoorway(out center, out normal, out var halfWidth)) return false;

        var from = dad.Body.Position;
        var walked = 0f;
        for (var i = Agent.NextCorner; i < Agent.Path.Corners.Count; i++)
        {
            var to = Agent.Path.Corners[i];
            var length = (to - from).Flat.Length();
            var isThrough = VillageDoor.Crosses(from, to, center, normal, halfWidth + Agent.Radius / 2, out var share);
            if (isThrough && MathF.Abs(Maths.Lerp(from.Y, to.Y, share) - dad.Body.Position.Y) < SameFloor)
            {
                along = walked + length * share;
                return true;
            }
            walked += length;
            from = to;
        }
        return false;
    }

    private void ResumeAfterBathDoor()
    {
        if (bathDoorPausedAgent && dad.Body.CanWalk && Agent.HasPath) Agent.IsStopped = false;
        bathDoorPausedAgent = false;
    }

    /// <summary>Shuts the door, unless he stands in it; then it waits until he has moved on.</summary>
    public void CleanupBathDoorPassage()
    {
        ResumeAfterBathDoor();
        if (!passingBathDoor.Alive) return;
        var isInDoorway = (dad.Body.Position - passingDoorCenter).Flat.Length() <= dad.bathDoorPassClearance;
        if (isInDoorway || dad.Doors.DepthInSwing(passingBathDoor, LeafMargin) > 0) return;
        passingBathDoor.Close();
        passingBathDoor = null;
    }
}
