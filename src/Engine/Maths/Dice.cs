namespace Zumel.Engine;

public class Dice(int seed)
{
    private readonly Random random = new(seed);
    public static Dice Game { get; internal set; } = default!;
    public float Range(float min, float max) { return default!; }
    public int Range(int min, int end) { return default!; }
    public bool Chance(float share) { return default!; }
    public T Pick<T>(IReadOnlyList<T> list) { return default!; }
    public Vector3 OnSphere() { return default!; }
    public Vector3 InSphere() { return default!; }
    public Vector2 InDisc() { return default!; }
    public Quaternion Rotation() { return default!; }
}
