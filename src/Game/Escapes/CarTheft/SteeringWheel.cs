namespace Zumel.Escape;

/// <summary>The wheel of the father's car. It turns with the road, is never still in a boy's hands, and takes along the mittens on it.</summary>
internal sealed class SteeringWheel : Component
{
    private const float Radius = 0.137f;        // m to the middle of the rim, in the car's own measure
    private const float HandsAbove = 25;        // degrees above the middle, at which the hands lie
    private const float RimRadius = 0.025f;     // m, with the hollow of a mitten round it
    private const float Ratio = 5;              // degrees of the wheel for one that the car still has to turn
    private const float MostTurned = 80;        // degrees: farther, the arms would cross
    private const float Rate = 6;               // per second
    private const float Unsteady = 2.4f;        // degrees by which he corrects the car where the road is straight
    private const float UnsteadyRate = 2.1f;    // radians a second

    private static readonly Vector3 toDriver = new(0, 0.407f, 0.914f);       // along the column
    private static readonly Vector3 up = new(0, 0.914f, -0.407f);            // in the plane of the wheel

    private float turned;

    protected override void Created()
    {
        Grip(isLeft: false);
        Grip(isLeft: true);
    }

    private void Grip(bool isLeft)
    {
        var side = isLeft ? Vector3.Right : -Vector3.Right;       // he looks along -z
        var round = Rotation.About(toDriver, isLeft ? HandsAbove : -HandsAbove);
        var grip = new SceneObject("Grip", Object);
        grip.LocalPosition = Vector3.Transform(side * Radius, round);
        grip.LocalRotation = round * Rotation.Look(-toDriver, up);
        grip.Add(new HandGrip { pose = HandGrip.Pose.Fist, radius = RimRadius, isLeft = isLeft });
    }

    /// <summary>Called in each frame of the ride, with the degrees by which the car still has to turn to the right.</summary>
    public void Steer(float degrees)
    {
        degrees += Unsteady * MathF.Sin(UnsteadyRate * (float)Time.Now);
        turned = Maths.Ease(turned, Math.Clamp(Ratio * degrees, -MostTurned, MostTurned), Rate);
        Object.LocalRotation = Rotation.About(toDriver, -turned);
    }
}
