namespace Zumel.Leisure;

/// <summary>Where the boy comes down: away from his father, but not on the way that he takes next.</summary>
internal sealed class SlapLanding(DadLeisureAI dad)
{
    private const float PassingRoom = 1.3f;         // m between their middles, with which he gets past

    private static readonly float[] turns = [0, 35, -35, 70, -70, 100, -100];         // degrees

    private readonly WalkPath way = new();

    public Vector3 Choose(SlapView view, Vector3 direction)
    {
        FindWay();
        var best = Vector3.Zero;
        var mostRoom = -1f;
        foreach (var turn in turns)
        {
            var place = view.SafeSlapRecoil(Rotation.Euler(0, turn, 0) * direction);
            var room = RoomBeside(place);
            if (room > mostRoom)
            {
                best = place;
                mostRoom = room;
            }
            if (room >= PassingRoom) break;
        }
        return best;
    }

    /// <summary>Most often he goes back to what he was at.</summary>
    private void FindWay()
    {
        var goal = dad.Choice.FirstOf(dad.Schedule.requested ?? dad.CurrentActivity)?.approach?.Position ?? dad.Body.Position;
        Walking.Find(dad.Body.Position, goal, way, dad.Body.agent.Areas);
    }

    /// <summary>Metres between this place and his way.</summary>
    private float RoomBeside(Vector3 place)
    {
        var room = float.PositiveInfinity;
        var spot = new Vector2(place.X, place.Z);
        for (var i = 1; i < way.Corners.Count; i++)
        {
            var from = way.Corners[i - 1];
            var to = way.Corners[i];
            var nearest = DaruzPathLayout.Nearest(spot, new(from.X, from.Z), new(to.X, to.Z), out _);
            room = MathF.Min(room, Vector2.Distance(spot, nearest));
        }
        return room;
    }
}
