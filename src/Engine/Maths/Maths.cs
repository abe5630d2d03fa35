namespace Zumel.Engine;

public static class Maths
{
    public static float Lerp(float a, float b, float t) { return default!; }
    public static float Unlerp(float a, float b, float x) { return default!; }
    public static float Towards(float from, float to, float step) { return default!; }
    public static Vector3 Towards(Vector3 from, Vector3 to, float step) { return default!; }
    public static float AngleTo(float from, float to) { return default!; }
    public static float Wrap(float x, float length) { return default!; }
    public static float Smooth(float t) { return default!; }
    public static float Smoother(float t) { return default!; }
    public static float Ease(float from, float to, float rate) { return default!; }
    public static Vector3 Ease(Vector3 from, Vector3 to, float rate) { return default!; }
    public static float Damp(float from, float to, ref float velocity, float time, float maxSpeed = 1e9f) { return default!; }
    public static Vector3 Damp(Vector3 from, Vector3 to, ref Vector3 velocity, float time, float maxSpeed = 1e9f) { return default!; }
    public static bool Near(float a, float b) { return default!; }
    public static float Noise(float x, float y) { return default!; }
    public static Vector3 CatmullRom(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t) { return default!; }
}
