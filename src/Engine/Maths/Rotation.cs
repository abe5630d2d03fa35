namespace Zumel.Engine;

public static class Rotation
{
    public static Quaternion Euler(float x, float y, float z) { return default!; }
    public static Vector3 Angles(Quaternion q) { return default!; }
    public static Quaternion About(Vector3 axis, float degrees) { return default!; }
    public static Quaternion Look(Vector3 forward) { return default!; }
    public static Quaternion Look(Vector3 forward, Vector3 up) { return default!; }
    public static Quaternion Between(Vector3 from, Vector3 to) { return default!; }
    public static Quaternion Towards(Quaternion from, Quaternion to, float maxDegrees) { return default!; }
    public static float Angle(Quaternion a, Quaternion b) { return default!; }
    public static float Angle(Vector3 a, Vector3 b) { return default!; }
    public static float SignedAngle(Vector3 from, Vector3 to, Vector3 axis) { return default!; }
}
