namespace Zumel.Tests.Soak;

// Away from his father.
internal sealed partial class Pilot
{
    private const float RefugeSpacing = 12;     // m

    private List<Vector3>? refuges;

    /// <summary>For a second he runs where his father can't cut him off.</summary>
    public void Flee()
    {
        refuges ??= FindRefuges();
        var refuge = refuges.MaxBy(Lead);
        if (!WalkTo(refuge, near: 1, within: 1)) Frame();
    }

    /// <summary>How far his father stays from him on the way there, and a little for how far he is at its end.</summary>
    private float Lead(Vector3 refuge)
    {
        if (!CanWalkTo(refuge)) return float.MinValue;
        var father = Dad.Body.Position;
        var least = float.MaxValue;
        var lead = 0f;
        var length = 0f;
        for (var i = 1; i < way.Corners.Count; i++)
        {
            length += Vector3.Distance(way.Corners[i - 1], way.Corners[i]);
            lead = Vector3.Distance(father, way.Corners[i]) - length * 0.8f;
            least = MathF.Min(least, lead);
        }
        return least + lead / 5 + length / 10;
    }

    private static List<Vector3> FindRefuges()
    {
        List<Vector3> found = [];
        for (var x = -42f; x < 52; x += RefugeSpacing)
            for (var z = -60f; z < 32; z += RefugeSpacing)
                if (Walking.Nearest(new(x, 0, z), MapReach, out var place)) found.Add(place);
        return found;
    }
}
