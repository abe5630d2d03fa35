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
        foreach (var turn in turns)
        {
            var place = view.SafeSlapRecoil(Rotation.Euler(0, turn, 0) * direction);
            if (!IsOnWay(place)) return place;
        }
        return view.SafeSlapRecoil(direction);
    }

    /// <summary>Most often he goes back to what he was at.</summary>
    private void FindWay()
    {
        var goal = dad.Choice.FirstOf(dad.Schedule.requested ?? dad.CurrentActivity)?.approach?.Position ?? dad.Body.Position;
        Walking.Find(dad.Body.Position, goal, way, dad.Body.agent.Areas);
    }

    private bool IsOnWay(Vector3 place)
    {
        var spot = new Vector2(place.X, place.Z);
        for (var i = 1; i < way.Corners.Count; i++)
        {
            var from = way.Corners[i - 1];
            var to = way.Corners[i];
            var nearest = DaruzPathLayout.Nearest(spot, new(from.X, from.Z), new(to.X, to.Z), out _);
            if (Vector2.Distance(spot, nearest) < PassingRoom) return true;
        }
        return false;
    }
}
