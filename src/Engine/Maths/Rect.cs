namespace Zumel.Engine;

/// <summary>An area from its lower left corner.</summary>
public record struct Rect(float X, float Y, float Width, float Height)
{
    public float X = X;
    public float Y = Y;
    public float Width = Width;
    public float Height = Height;

    public readonly Vector2 Center => new(X + Width / 2, Y + Height / 2);

    /// <summary>The right and upper edge belong to the neighbour.</summary>
    public readonly bool Overlaps(Rect other) => X < other.X + other.Width && other.X < X + Width && Y < other.Y + other.Height && other.Y < Y + Height;
    public readonly bool Contains(Vector2 p) => p.X >= X && p.Y >= Y && p.X < X + Width && p.Y < Y + Height;
}
