namespace Zumel.Engine;

/// <summary>Makes and measures turns, in degrees.</summary>
public static class Rotation
{
    private const float Radians = MathF.PI / 180;
    private const float Degrees = 180 / MathF.PI;
    private const float Tiny = 1e-6f;

    /// <summary>About z, then x, then y. Positive x looks down, positive y turns right.</summary>
    public static Quaternion Euler(float x, float y, float z) =>
        Quaternion.CreateFromYawPitchRoll(y * Radians, x * Radians, z * Radians);

    public static Quaternion Euler(Vector3 angles) => Euler(angles.X, angles.Y, angles.Z);

    /// <summary>The angles <see cref="Euler(Vector3)"/> takes: x from -90 to 90, the others from -180 to 180.</summary>
    public static Vector3 Angles(Quaternion q)
    {
        var forward = q * Vector3.UnitZ;
        var right = q * Vector3.UnitX;
        var level = MathF.Sqrt(forward.X * forward.X + forward.Z * forward.Z);
        var x = MathF.Atan2(-forward.Y, level);
        if (level < 1e-4f) return Degrees * new Vector3(x, MathF.Atan2(-right.Z, right.X), 0);  // straight up or down: all turn is y
        return Degrees * new Vector3(x, MathF.Atan2(forward.X, forward.Z), MathF.Atan2(right.Y, (q * Vector3.UnitY).Y));
    }

    public static Quaternion About(Vector3 axis, float degrees)
    {
        var unit = axis.Normalized;
        return unit == Vector3.Zero ? Quaternion.Identity : Quaternion.CreateFromAxisAngle(unit, degrees * Radians);
    }

    public static Quaternion Look(Vector3 forward) => Look(forward, Vector3.UnitY);

    /// <summary>Its forward leads there, its up as near to the given one as it can. Zero: no turn.</summary>
    public static Quaternion Look(Vector3 forward, Vector3 up)
    {
        var z = forward.Normalized;
        if (z == Vector3.Zero) return Quaternion.Identity;
        var x = Vector3.Cross(up.Normalized, z);
        if (x.LengthSquared() < Tiny * Tiny) return Between(Vector3.UnitZ, z);
        x = Vector3.Normalize(x);
        var y = Vector3.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(new(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    /// <summary>The shortest turn from one direction to the other.</summary>
    public static Quaternion Between(Vector3 from, Vector3 to)
    {
        var a = from.Normalized;
        var b = to.Normalized;
        if (a == Vector3.Zero || b == Vector3.Zero) return Quaternion.Identity;
        var half = a + b;
        if (half.LengthSquared() < Tiny)        // half a turn, about anything across
            return Quaternion.CreateFromAxisAngle(Vector3.Normalize(Vector3.Cross(a, MathF.Abs(a.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX)), MathF.PI);
        half = Vector3.Normalize(half);
        return new(Vector3.Cross(a, half), Vector3.Dot(a, half));
    }

    public static Quaternion Towards(Quaternion from, Quaternion to, float maxDegrees)
    {
        var angle = Angle(from, to);
        return angle <= maxDegrees ? to : Quaternion.Slerp(from, to, MathF.Max(0, maxDegrees) / angle);
    }

    public static float Angle(Quaternion a, Quaternion b)
    {
        var between = Quaternion.Conjugate(a) * b;
        var sin = new Vector3(between.X, between.Y, between.Z).Length();
        return 2 * MathF.Atan2(sin, MathF.Abs(between.W)) * Degrees;
    }

    public static float Angle(Vector3 a, Vector3 b) =>
        MathF.Atan2(Vector3.Cross(a.Normalized, b.Normalized).Length(), Vector3.Dot(a.Normalized, b.Normalized)) * Degrees;

    /// <summary>Positive when a positive turn about the axis leads from one to the other.</summary>
    public static float SignedAngle(Vector3 from, Vector3 to, Vector3 axis) =>
        Vector3.Dot(axis, Vector3.Cross(from, to)) < 0 ? -Angle(from, to) : Angle(from, to);
}
