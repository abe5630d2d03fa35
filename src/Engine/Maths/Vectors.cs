namespace Zumel.Engine;

public static class Vectors
{
    extension(Vector3 v) {
    public static Vector3 Up => default!;
    public static Vector3 Forward => default!;
    public static Vector3 Right => default!;
    public Vector3 Normalized => default!;
    public Vector3 Flat => default!;
    public Vector3 Along(Vector3 normal) { return default!; }
    }
    extension(Quaternion) {
    public static Vector3 operator *(Quaternion q, Vector3 v) { return default!; }
    }
}
