namespace Zumel.Engine;

public class Walker : Component
{
    public float Speed { get; set; } = 1.7f;
    public float Acceleration { get; set; } = 8;
    public float TurnSpeed { get; set; } = 360;
    public float StopDistance { get; set; }
    public float Radius { get; set; } = 0.42f;
    public float Height { get; set; } = 3.1f;
    public float Lift { get; set; }
    public bool BrakesAtEnd { get; set; } = true;
    public bool IsStopped { get; set; }
    public bool MovesObject { get; set; } = true;
    public bool TurnsObject { get; set; } = true;
    public int Areas { get; set; } = -1;
    public int Priority { get; set; } = 50;
    public Vector3 NextPosition { get; set; }
    public bool IsOnMap { get; internal set; }
    public bool HasPath { get; internal set; }
    public WalkPath Path { get; internal set; } = default!;
    public Vector3 Goal { get; internal set; }
    public Vector3 Velocity { get; internal set; }
    public Vector3 WantedVelocity { get; internal set; }
    public float Remaining { get; internal set; }
    public bool GoTo(Vector3 goal) { return default!; }
    public void Follow(WalkPath path) { }
    public void ClearPath() { }
    public bool Warp(Vector3 position) { return default!; }
}
