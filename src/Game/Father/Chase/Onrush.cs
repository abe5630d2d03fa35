using System.Runtime.InteropServices;
using Zumel.World;

namespace Zumel.Leisure;

/// <summary>
/// A boy in a room has nothing of his head start while his father rages in the doorway. So he storms in, past the boy, to the nearest
/// place that leaves him a way out.
/// </summary>
internal sealed class Onrush(DadLeisureAI dad)
{
    private const float LongestRun = 6;         // s
    private const float Spacing = 0.8f;         // m between the places from which he chooses
    private const float PastBoy = 1.3f;         // m that he keeps from the boy on his way, unless he is nearer to him already
    private const float Nearing = 0.8f;         // share of the way between them that is left then
    private const float RightAhead = 0.8f;      // cosine of the angle within which the boy is in his way
    private const float StaysWithin = 4.5f;     // m of the boy: farther off, he would seem to flee from him
    private const float Elbowroom = 0.4f;       // m beyond his grasp that the boy keeps from him
    private const float Arrived = 0.2f;         // m
    private const float AmpleLead = 2;          // s: enough to take fright, and to open a door
    private const float Beyond = 2;             // m behind a door: there the boy has got out

    private readonly WalkPath way = new();
    private readonly List<Vector3> places = [];
    private readonly List<float> leads = [];    // in seconds, by which the boy would be ahead behind the door if he raged there
    private Area boysRoom;
    private double latest;                      // when he stops, wherever he has got to

    /// <summary>
    /// False where there is no need: he does not see the boy, or the boy is out of doors, or is well ahead of him at a door as it is.
    /// </summary>
    public bool Begin()
    {
        if (!dad.Memory.SeesBoy || !dad.Body.CanWalk) return false;
        var boyAt = dad.reactionPlayer!.Position;
        if (Plan.Estate.RoofedRoomAt(boyAt + Vector3.Up) is not { Id: not "porch" } room) return false;

        ListPlaces(room, boyAt);
        foreach (var door in Plan.Estate.Doors)
            if (LeadsOut(door, room.Id)) Weigh(PlaceBehind(door, room), boyAt);
        if (leads[0] > AmpleLead) return false;
        var best = leads.FindIndex(lead => lead > 0);
        if (best < 0) best = leads.IndexOf(leads.Max());
        if (best == 0) return true;             // he rages where he is: the boy gets by there, or nowhere better
        dad.Body.ResumeAgent();
        dad.Body.agent.GoTo(places[best]);
        boysRoom = room.Area;
        latest = Time.Now + LongestRun;
        return true;
    }

    /// <summary>One frame; false when he is there, or the boy has got out and past him, or has run into his way.</summary>
    public bool GoesOn()
    {
        var boyAt = dad.reactionPlayer!.Position;
        var toBoy = (boyAt - dad.Body.Position).Flat;
        var ahead = Vector3.Dot(toBoy.Normalized, dad.Body.agent.Velocity.Normalized);
        var hasMissedBoy = ahead < 0 && !boysRoom.Contains(boyAt);
        var isClearOfDoors = boysRoom.Grown(-dad.Body.Girth).Contains(dad.Body.Position);       // before one he would bar it
        var meetsBoy = isClearOfDoors && ahead > RightAhead && toBoy.Length() < PastBoy;
        var isThere = Time.Now >= latest || dad.Body.agent.Remaining is < Arrived or float.PositiveInfinity;
        if (!hasMissedBoy && !meetsBoy && !isThere) return true;
        dad.Body.StopAgent();
        return false;
    }

    /// <summary>First where he stands, then where else in the room he gets in time, and last where the boy is.</summary>
    private void ListPlaces(Room room, Vector3 boyAt)
    {
        places.Clear();
        leads.Clear();
        var from = dad.Body.Position;
        places.Add(from);
        var clearOfDoors = room.Area.Grown(-dad.Body.Girth);
        for (var x = clearOfDoors.Left; x < clearOfDoors.Right; x += Spacing)
            for (var z = clearOfDoors.Near; z < clearOfDoors.Far; z += Spacing)
            {
                var isFloor = Walking.Nearest(new(x, room.FloorY, z), Spacing / 2, out var place, dad.Body.agent.Areas);
                var isNear = (place - boyAt).Flat.Length() < StaysWithin && dad.Senses.WouldSeeBoy(boyAt, from: place);
                if (isFloor && isNear && GetsPast(boyAt, place)) places.Add(place);
            }

        places.Sort((one, other) => (one - from).Length().CompareTo((other - from).Length()));     // the nearest first: he is not to run away
        leads.AddRange(Enumerable.Repeat(float.NegativeInfinity, places.Count));
        places.Add(boyAt);
    }

    /// <summary>His way to a place is short enough, and does not lead through the boy.</summary>
    private bool GetsPast(Vector3 boyAt, Vector3 place)
    {
        var hasWay = Walking.Find(dad.Body.Position, place, way, dad.Body.agent.Areas) == PathStatus.Complete;
        if (!hasWay || way.Length > LongestRun * dad.AggressionSpeed) return false;
        var clearance = MathF.Min(PastBoy, Nearing * (boyAt - dad.Body.Position).Flat.Length());
        var corners = way.Corners;
        for (var i = 1; i < corners.Count; i++)
            if (Off(boyAt, corners[i - 1], corners[i]) < clearance) return false;
        return true;
    }

    /// <summary>Not into a room from which there is no other way. The porch is a part of the yard.</summary>
    private static bool LeadsOut(Opening door, string room)
    {
        if (!door.Rooms.Contains(room)) return false;
        var beyond = door.Rooms[0] == room ? door.Rooms[1] : door.Rooms[0];
        return beyond == "porch" || Array.FindAll(Plan.Estate.Doors, other => other.Rooms.Contains(beyond)).Length > 1;
    }

    /// <summary>Not in the doorway itself: a father who stands before the door from outside would seem to be out of the way.</summary>
    private static Vector3 PlaceBehind(Opening door, Room room)
    {
        var doorway = new Vector3(door.Centre[0], room.FloorY, door.Centre[^1]);
        var across = door.Wall == "x" ? Vector3.Right : Vector3.Forward;
        return doorway + across * (Beyond * MathF.Sign(Vector3.Dot(doorway - room.Area.Middle, across)));
    }

    /// <summary>The boy runs round him, beyond his grasp.</summary>
    private void Weigh(Vector3 wayOut, Vector3 boyAt)
    {
        var grasp = dad.catchPlayerDistance;
        Span<float> ways = stackalloc float[places.Count];
        Walking.Lengths(wayOut, CollectionsMarshal.AsSpan(places), ways, dad.Body.agent.Areas);
        for (var i = 0; i < leads.Count; i++)
        {
            var detour = 2 * MathF.Max(0, grasp + Elbowroom - Off(places[i], boyAt, wayOut));
            var boysTime = (ways[^1] + detour) / dad.PursuitPlayer!.MaximumGroundSpeed;
            var fathersTime = (ways[i] - grasp) / dad.AggressionSpeed;
            leads[i] = MathF.Max(leads[i], fathersTime - boysTime);
        }
    }

    /// <summary>How far a point lies beside a straight way.</summary>
    private static float Off(Vector3 point, Vector3 from, Vector3 to)
    {
        var way = (to - from).Flat;
        var share = Vector3.Dot(point - from, way) / MathF.Max(0.01f, way.LengthSquared());
        return (point - from - Math.Clamp(share, 0, 1) * way).Flat.Length();
    }
}
