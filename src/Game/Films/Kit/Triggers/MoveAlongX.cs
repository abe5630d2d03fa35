namespace Zumel.Cutscenes;

/// <summary>Slides its object along the world's x axis, from the same place each time it is switched on.</summary>
public class MoveAlongX : Component
{
    public float speed = 2;                     // m/s

    private Vector3 initialPosition;

    protected override void Created() => initialPosition = Object.Position;
    protected override void Enabled() => Object.Position = initialPosition;
    protected override void Frame() => Object.Position += Vector3.UnitX * (speed * Time.Delta);
}
