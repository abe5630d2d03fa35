namespace DynamicSnowSystem;

/// <summary>A body that goes where it is told: it climbs the snow, slides along walls and shoves what is loose.</summary>
public class DemoWalker : Component
{
    public const string Pace = "Speed";         // of its figure's graph, in m/s

    private const float StepHeight = 1;         // m
    private const float PaceRate = 12;

    public Motion? figure;

    private CapsuleShape body = null!;

    public bool IsGrounded { get; private set; }

    protected override void Created() => body = Need<CapsuleShape>();

    public void Move(Vector3 way)
    {
        var place = ClearOfWalls(Object.Position + way);
        IsGrounded = Physics.CastRay(place + Vector3.Up * StepHeight, -Vector3.Up, StepHeight, out var ground);
        Object.Position = IsGrounded ? ground.Point : place;
        if (Time.Delta > 0) figure?.Set(Pace, Maths.Ease(figure.Get(Pace), way.Flat.Length() / Time.Delta, PaceRate));
    }

    private Vector3 ClearOfWalls(Vector3 place)
    {
        foreach (var wall in Physics.OverlapSphere(place + body.Center, body.Height / 2))
        {
            if (wall is TerrainShape || wall.Body != null) continue;
            if (Physics.Overlaps(body, place, Object.Rotation, wall, wall.Object.Position, wall.Object.Rotation, out var away, out var depth))
                place += away.Flat * depth;
        }
        return place;
    }
}
