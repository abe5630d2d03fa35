namespace Zumel.Engine;

/// <summary>The turning of somebody upright, who has weight: he gathers way, slows as he gets there, and stops before he turns back.</summary>
public struct Turning
{
    private const float Response = 12;          // degrees a second for each degree that is left

    private float speed;                        // degrees a second, to the right

    /// <summary>One frame's turn at so many degrees a second, which he reaches after the delay in seconds.</summary>
    public Quaternion Towards(Quaternion from, Quaternion to, float fastest, float delay)
    {
        var left = Rotation.Angle(from, to);
        var side = Vector3.Dot(from * Vector3.UnitX, to * Vector3.UnitZ) < 0 ? -1 : 1;
        speed = side * MathF.Min(MathF.Min(fastest, Response * left), side * speed + fastest * Time.Delta / delay);
        var turn = speed * Time.Delta;
        return side * turn > 0 ? Rotation.Towards(from, to, MathF.Abs(turn)) : Rotation.About(Vector3.UnitY, turn) * from;
    }
}
