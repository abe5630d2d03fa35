namespace Zumel.Engine;

/// <summary>A mark in the snow: the sole of a shoe, or a piece of the groove that a runner or a rolling ball leaves. In metres.</summary>
/// <param name="Depth">1 when it is fresh, and less the longer it has snowed since.</param>
/// <param name="GrooveWidth">0 for a sole.</param>
/// <param name="Side">-1 a left boot, 1 a right one, 0 a paw.</param>
internal readonly record struct Print(Vector2 Place, Vector2 Forward, float Length, float Depth, float GrooveWidth, int Side = 0)
{
    /// <summary>How far the rim of pressed-up snow reaches, as <see cref="FarFrom"/> counts.</summary>
    public const float Rim = 1.5f;

    // Of a sole, in halves of its length.
    private const float BallAhead = 0.35f;
    private const float HeelBehind = 0.64f;
    private const float Bend = 0.13f;           // towards the other foot at toes and heel
    private const float Waist = 0.9f;           // how softly ball and heel join

    // Half as long and half as wide as it is.
    private static readonly Vector2 ball = new(0.64f, 0.42f);
    private static readonly Vector2 heel = new(0.37f, 0.37f);
    private static readonly Vector2 paw = new(0.9f, 0.68f);

    public bool IsGroove => GrooveWidth > 0;
    public float Reach => (IsGroove ? Length + GrooveWidth * Rim : Length * Rim) / 2;

    /// <summary>A groove has none at its ends, where the next piece joins.</summary>
    public bool HasRimAt(Vector2 away) => !IsGroove || MathF.Abs(Vector2.Dot(away, Forward)) <= Length / 2;

    /// <summary>From its bottom to a point that lies so far from its middle: 1 is its edge.</summary>
    public float FarFrom(Vector2 away)
    {
        var along = Vector2.Dot(away, Forward);
        var across = away.X * Forward.Y - away.Y * Forward.X;
        if (IsGroove) return new Vector2(MathF.Max(0, MathF.Abs(along) - Length / 2), across).Length() * 2 / GrooveWidth;
        along *= 2 / Length;
        across *= 2 / Length;
        if (Side == 0) return (new Vector2(along, across) / paw).Length();
        across += Side * Bend * along * along;
        var fromBall = (new Vector2(along - BallAhead, across) / ball).Length();
        var fromHeel = (new Vector2(along + HeelBehind, across) / heel).Length();
        var joins = MathF.Max(0, Waist - MathF.Abs(fromBall - fromHeel)) / Waist;
        return MathF.Min(fromBall, fromHeel) - joins * joins * Waist / 4;
    }
}
