namespace Zumel.Leisure;

/// <summary>Where he stands before a boy whom he has caught: at arm's length, with nothing between them.</summary>
internal sealed class SlapStand(DadLeisureAI dad)
{
    private const float MapReach = 2;               // m
    private const float LargestMiss = 0.35f;        // m
    private const float EyeSpare = 0.3f;            // m from his coat to the boy's middle

    private static readonly float[] turns = [30, -30, 60, -60, 90, -90, 120, -120, 150, -150, 180];       // degrees

    private readonly Hit[] hits = new Hit[16];

    /// <summary>The boy's eye is inside his coat, or nearly.</summary>
    public bool IsTooNear(Controller boy) => (boy.Object.Position - dad.Body.Position).Flat.Length() < dad.Body.Girth + EyeSpare;

    /// <summary>
    /// The wanted place, from which he looks <paramref name="toward"/>. Without room there he stays where he is, and only from too
    /// near he goes round the boy to where he has some.
    /// </summary>
    public (Vector3 Place, Vector3 Toward)? Find(Controller boy, Vector3 wanted, Vector3 toward)
    {
        if (IsGround(wanted, out var ground)) return (ground, toward);
        if (!IsTooNear(boy)) return null;
        var middle = boy.Object.Position;
        foreach (var turn in turns)
        {
            var round = Rotation.About(Vector3.Up, turn);
            if (IsGround(middle + round * (wanted - middle), out ground) && IsFree(middle, ground)) return (ground, round * toward);
        }
        return null;
    }

    private bool IsGround(Vector3 place, out Vector3 ground) =>
        Walking.Nearest(place, MapReach, out ground, dad.Body.agent.Areas) && (ground - place).Flat.Length() < LargestMiss;

    private bool IsFree(Vector3 boy, Vector3 ground)
    {
        var chest = boy + Vector3.Up * DadSenses.BoyChest;
        var way = (ground - boy).Flat;
        foreach (var hit in hits.AsSpan(0, Physics.CastRay(chest, way.Normalized, way.Length(), hits)))
            if (hit.Shape.Body == null) return false;
        return true;
    }
}
