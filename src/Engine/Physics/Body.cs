namespace Zumel.Engine;

public class Body : Component
{
    public float Mass { get; set; } = 1;
    public float Damping { get; set; }
    public float AngularDamping { get; set; }
    public float MaxAngularSpeed { get; set; } = 16;
    public bool IsKinematic { get; set; }
    public bool HasGravity { get; set; } = true;
    public bool Collides { get; set; } = true;
    public bool IsSmooth { get; set; }
    public bool IsFast { get; set; }
    public BodyLock Locks { get; set; } = default!;
    public Vector3 Velocity { get; set; }
    public Vector3 AngularVelocity { get; set; }
    public Vector3 Position { get; set; }
    public Quaternion Rotation { get; set; }
    public void MoveTo(Vector3 position) { }
    public void TurnTo(Quaternion rotation) { }
    public void Accelerate(Vector3 acceleration) { }
    public bool IsAsleep { get; internal set; }
    public void Sleep() { }
    public void Wake() { }
}
[Flags] public enum BodyLock { None = 0, MoveX = 1, MoveY = 2, MoveZ = 4, TurnX = 8, TurnY = 16, TurnZ = 32, Turn = 56, All = 63 }
