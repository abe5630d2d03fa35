namespace Zumel.Leisure;

/// <summary>
/// Doors open as he comes near, and those he opened close behind him. One that a visit works by hand is left to it,
/// unless his way leads through it.
/// </summary>
internal sealed class DadDoors(DadLeisureAI dad)
{
    private const float ScanEvery = 0.25f;
    private const float Behind = 2;                     // metres beyond his reach, where a door closes again
    private const float PathSlack = 0.4f;               // metres beside a doorway that still count as through it
    private const float Halts = 1.6f;
    private const float Passable = 0.75f;       // so many metres before a leaf he waits until it is this far open
    private const float Belly = 0.5f;       // metres he keeps from the edge of a swinging leaf
    private const float DodgeSpeed = 8;     // m/s

    private readonly List<VillageDoor> allDoors = [];
    private readonly List<VillageDoor> openedDoors = [];
    private readonly HashSet<VillageDoor> workedByHand = [];
    private double nextDoorScan;

    public void SetUp() => Scenes.FindAll(into: allDoors);

    /// <summary>From now on a visit works this door.</summary>
    public void LeaveAlone(VillageDoor door) => workedByHand.Add(door);

    /// <summary>He will shut it again.</summary>
    public void Open(VillageDoor? door)
    {
        if (door is not { Alive: true, IsOpen: false } || workedByHand.Contains(door) && !IsAhead(door)) return;
        door.Open();
        if (!openedDoors.Contains(door)) openedDoors.Add(door);
    }

    public void Scan()
    {
        if (Time.Now < nextDoorScan) return;
        nextDoorScan = Time.Now + ScanEvery;

        // Nobody sits down in a draught: the rooms are too small for him to get far enough from their doors.
        var isSettled = dad.Body.Seated;
        if (!isSettled)
            foreach (var door in allDoors)
                if (door is { Alive: true, IsActive: true, allowNpcPassage: true } && Distance(door) < dad.settings.doorReach) Open(door);

        for (var i = openedDoors.Count - 1; i >= 0; i--)
        {
            var door = openedDoors[i];
            if (door is { Alive: true, InteractionManagedExternally: false })
            {
                if (!isSettled && Distance(door) <= dad.settings.doorReach + Behind) continue;
                door.Close();
            }
            openedDoors.RemoveAt(i);
        }
    }

    /// <summary>A door that he works by hand swings right before his nose. In anger he does not wait for it: it drives him back.</summary>
    public void DodgeLeaves()
    {
        if (!dad.aggressionBusy || !dad.Body.agent.MovesObject) return;
        foreach (var door in workedByHand)
        {
            if (door is not { Alive: true, IsSwinging: true } || !door.GetClosedDoorway(out var middle, out var normal, out var halfWidth)) continue;
            var away = (dad.Body.Position - door.Object.Position).Flat;
            var isOnItsSide = Vector3.Dot(away, normal) * Vector3.Dot(door.leafCollider!.Bounds.Center - middle, normal) > 0;
            var tooNear = 2 * halfWidth + Belly - away.Length();
            if (isOnItsSide && tooNear > 0) dad.Body.agent.NextPosition += away.Normalized * MathF.Min(tooNear, DodgeSpeed * Time.Delta);
        }
    }

    private float Distance(VillageDoor door) => Vector3.Distance(door.Object.Position, dad.Body.Position);

    /// <summary>A leaf before his nose has not swung aside yet.</summary>
    public bool BarsHisWay()
    {
        foreach (var door in allDoors)
            if (door is { Alive: true, IsActive: true, allowNpcPassage: true, OpenFraction: < Passable } && IsAhead(door, Halts)) return true;
        return false;
    }

    private bool IsAhead(VillageDoor door, float within = float.PositiveInfinity)
    {
        if (!door.GetClosedDoorway(out var middle, out var normal, out var halfWidth) || (dad.Body.Position - middle).Flat.Length() > within) return false;
        var side = Vector3.Dot(dad.Body.Position - middle, normal);
        var corners = dad.Body.agent.Path.Corners;
        for (var i = 1; i < corners.Count; i++)
        {
            var before = Vector3.Dot(corners[i - 1] - middle, normal);
            var behind = Vector3.Dot(corners[i] - middle, normal);
            if (before * behind > 0 || before * side <= 0) continue;
            var through = Vector3.Lerp(corners[i - 1], corners[i], before / (before - behind));
            if ((through - middle).Flat.Length() < halfWidth + PathSlack) return true;
        }
        return false;
    }
}
