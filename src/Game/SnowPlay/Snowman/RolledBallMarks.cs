namespace Zumel.Snowman;

/// <summary>What shows that a ball is being rolled: two mittens that push it in turns, and the furrow behind it.</summary>
[Order(FrameOrder.RolledBall)]
public class RolledBallMarks : Component
{
    private const float PushMetres = 1.1f;      // that the ball rolls while each mitten pushes once
    private const float PushShare = 0.65f;      // of that, on the ball; in the rest the mitten comes back through the air
    private const float NearAngle = 38;         // degrees from the top of the ball towards the boy, where a push begins
    private const float FarAngle = 10;          // where it ends
    private const float Apart = 0.2f;           // m from the middle to each mitten
    private const float Lifted = 0.09f;         // m, on its way back
    private const float FurrowStep = 0.2f;      // m between two pieces of the furrow
    private const float FurrowWidth = 1.1f;     // radii

    public HandGrip left = null!;
    public HandGrip right = null!;

    private SnowRollingBall ball = null!;
    private Vector3 lastPlace;
    private Vector3 lastMark;
    private float pushes;

    protected override void Created() => ball = Need<SnowRollingBall>();

    protected override void LateFrame()
    {
        var place = Object.Position;
        if (ball.Attached && Controller.instance is { } boy)
        {
            var ahead = (place - boy.Object.Position).Flat.Normalized;
            pushes += Vector3.Dot(place - lastPlace, ahead) / PushMetres;
            Push(left, ahead, pushes);
            Push(right, ahead, pushes + 0.5f);
            Plough(place);
        }
        else lastMark = place;
        lastPlace = place;
    }

    private void Push(HandGrip grip, Vector3 ahead, float count)
    {
        var share = Maths.Wrap(count, 1);
        var back = Maths.Smooth(Maths.Unlerp(PushShare, 1, share));
        var angle = Maths.Lerp(NearAngle, FarAngle, MathF.Min(1, share / PushShare) - back);
        var side = grip.isLeft ? -1 : 1;
        var aside = float.RadiansToDegrees(MathF.Asin(Apart / ball.Radius));
        var onBall = Rotation.Look(ahead) * Rotation.Euler(-angle, 0, 0) * Rotation.Euler(0, 0, -side * aside);
        var height = ball.Radius + Lifted * MathF.Sin(MathF.PI * back);
        var palmDown = Rotation.Look(Vector3.Forward, Vector3.Right * -side);
        grip.Object.Place(Object.Position + onBall * Vector3.Up * height, onBall * palmDown);
    }

    private void Plough(Vector3 place)
    {
        var way = (place - lastMark).Flat;
        if (way.Length() < FurrowStep) return;
        Footprints.Cut(lastMark, place, width: FurrowWidth * ball.Radius);
        lastMark = place;
    }
}
