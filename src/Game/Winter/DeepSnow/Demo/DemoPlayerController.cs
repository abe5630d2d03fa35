using Zumel;

namespace DynamicSnowSystem;

/// <summary>Walks with W and S, and turns with A and D.</summary>
public class DemoPlayerController : Component
{
    private const float ClingSpeed = -1;        // m/s: keeps him on the ground

    public float moveSpeed = 4.2f;              // m/s
    public float turnSpeed = 160;               // degrees a second
    public float gravity = -18;                 // m/s²

    private DemoWalker controller = null!;
    private float verticalVelocity;

    protected override void Created() => controller = Need<DemoWalker>();

    protected override void Frame()
    {
        var keys = ControllerInput.Movement;
        Object.Rotation *= Rotation.Euler(0, keys.X * turnSpeed * Time.Delta, 0);
        if (controller.IsGrounded && verticalVelocity < 0) verticalVelocity = ClingSpeed;
        verticalVelocity += gravity * Time.Delta;
        controller.Move((Object.Forward * (keys.Y * moveSpeed)) with { Y = verticalVelocity } * Time.Delta);
    }
}
