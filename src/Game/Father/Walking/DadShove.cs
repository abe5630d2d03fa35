namespace Zumel.Leisure;

/// <summary>He gives way to nobody. Whoever stands in his way slides off his belly, instead of being pushed along with his eyes in the coat.</summary>
internal sealed class DadShove(DadLeisureAI dad)
{
    private const float Moving = 0.5f;      // m/s
    private const float AsideSpeed = 3;     // m/s
    private const float Belly = 1.15f;
    private const float LongestStep = 0.25f;
    private const float Ankle = 0.2f;           // m; the first between their middles

    private readonly Shape[] touched = new Shape[16];

    public void ShoveAside()
    {
        var velocity = dad.Body.agent.Velocity.Flat;
        if (velocity.Length() < Moving || dad.PursuitPlayer is not { Body.IsKinematic: false } boy) return;
        var way = boy.Body.Position - dad.Body.Position;
        if (way.Length() > Belly || Vector3.Dot(way, velocity) <= 0) return;

        var side = Vector3.Cross(Vector3.Up, velocity).Normalized;
        if (Vector3.Dot(side, way) < 0) side = -side;
        var place = boy.Body.Position + side * MathF.Min(AsideSpeed * Time.Delta, LongestStep);
        if (HasRoom(boy, place)) boy.Body.Position = place;
    }

    private bool HasRoom(Controller boy, Vector3 place)
    {
        var radius = boy.Capsule.Radius;
        var height = boy.Capsule.Height;
        var count = Physics.OverlapCapsule(place + Vector3.Up * (Ankle + radius), place + Vector3.Up * (height - radius), radius, touched);
        foreach (var shape in touched.AsSpan(0, count))
            if (!shape.Object.IsBelow(boy.Object) && !shape.Object.IsBelow(dad.Object)) return false;
        return true;
    }
}
