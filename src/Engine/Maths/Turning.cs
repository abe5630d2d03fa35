namespace Zumel.Engine;

/// <summary>The turning of somebody upright, who has weight: he gathers way, slows as he gets there, and stops before he turns back.</summary>
public struct Turning
{
    private const float Response = 12;          // degrees a second for each degree that is left

    private float speed;                        // degrees a second, to the right
    private int turnedIn;                       // the last frame; who has stood since begins anew

    /// <summary>The turn within a frame of so many seconds. He reaches his fastest, in degrees a second, after the delay.</summary>
    public Quaternion Towards(Quaternion from, Quaternion to, float fastest, float delay, float seconds)
    {
        if (turnedIn < Time.Frame - 1) speed = 0;
        turnedIn = Time.Frame;
        var left = Rotation.Angle(from, to);
        var side = Vector3.Dot(from * Vector3.UnitX, to * Vector3.UnitZ) < 0 ? -1 : 1;
        speed = side * MathF.Min(MathF.Min(fastest, Response * left), side * speed + fastest * seconds / delay);
        var turn = speed * seconds;
        if (side * turn >= left) speed = 0;     // he is there, and a long frame's way must not carry him past
        return side * turn > 0 ? Rotation.Towards(from, to, MathF.Abs(turn)) : Rotation.About(Vector3.UnitY, turn) * from;
    }
}
