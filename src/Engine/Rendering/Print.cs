namespace Zumel.Engine;

/// <summary>A mark in the snow: the sole of a shoe, or a piece of the groove that a runner or a rolling ball leaves. In metres.</summary>
/// <param name="Depth">1 when it is fresh, and less the longer it has snowed since.</param>
/// <param name="GrooveWidth">0 for a sole.</param>
internal readonly record struct Print(Vector2 Place, Vector2 Forward, float Length, float Depth, float GrooveWidth)
{
    /// <summary>How far the rim of pressed-up snow reaches, as <see cref="FarFrom"/> counts.</summary>
    public const float Rim = 1.5f;

    // Of a sole, in halves of its length.
    private const float BallAhead = 0.33f;
    private const float BallSize = 0.66f;
    private const float HeelBehind = 0.54f;
    private const float HeelSize = 0.47f;
    private const float Slim = 0.68f;           // its width to its length
    private const float Waist = 0.5f;           // how softly ball and heel join

    public bool IsGroove => GrooveWidth > 0;
    public float Reach => (IsGroove ? Length + GrooveWidth * Rim : Length * Rim) / 2;

    /// <summary>A groove has none at its ends, where the next piece joins.</summary>
    public bool HasRimAt(Vector2 away) => !IsGroove || MathF.Abs(Vector2.Dot(away, Forward)) <= Length / 2;

    /// <summary>From its bottom to a point that lies so far from its middle: 1 is its edge.</summary>
    public float FarFrom(Vector2 away)
    {
        var along = Vector2.Dot(away, Forward);
        var across = away.X * Forward.Y - away.Y * Forward.X;
        if (IsGroove) return MathF.Sqrt(Square(MathF.Max(0, MathF.Abs(along) - Length / 2), across, GrooveWidth / 2));
        along *= 2 / Length;
        across *= 2 / Length / Slim;
        var ball = MathF.Sqrt(Square(along - BallAhead, across, BallSize));
        var heel = MathF.Sqrt(Square(along + HeelBehind, across, HeelSize));
        var joins = MathF.Max(0, Waist - MathF.Abs(ball - heel)) / Waist;
        return MathF.Min(ball, heel) - joins * joins * Waist / 4;
    }

    private static float Square(float along, float across, float size) => (along * along + across * across) / (size * size);
}
