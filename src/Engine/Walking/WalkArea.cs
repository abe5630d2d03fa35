namespace Zumel.Engine;

/// <summary>A box that gives the ground in it a number, so that a doorway or room can be closed or left out. Everything else is area 0.</summary>
public class WalkArea : Component
{
    [Copied] public Vector3 Size { get; set; } = Vector3.One;
    /// <summary>0 to 31.</summary>
    [Copied] public int Area { get; set; }
}
