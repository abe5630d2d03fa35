namespace Zumel.Interface;

/// <summary>The outline of the boards over the windows of the house. In small it crowns the boards of the HUD.</summary>
internal static class WindowCrown
{
    private const float Lowest = 2.6f;
    private const float Highest = 9.5f;
    private const float Growth = 0.02f;         // of its height with the board's width
    private const float Breadth = 6.5f;         // of its half, times its height
    private const float Broadest = 0.36f;       // of its half, as a share of the board's width

    // From its middle to its end: how far away, and how high.
    private static readonly Vector2[] half = [new(0, 1), new(0.22f, 0.76f), new(0.45f, 0.3f), new(1, 0)];

    public static int Points => 2 * half.Length - 1;

    public static float HeightOn(Rect board) => MathF.Min(Highest, Lowest + Growth * board.Width);

    /// <summary>From left to right: where it is, and how high above the board's edge.</summary>
    public static Vector2 Point(Rect board, float height, int i)
    {
        var fromMiddle = i - half.Length + 1;
        var point = half[Math.Abs(fromMiddle)];
        return new(board.Center.X + MathF.Sign(fromMiddle) * point.X * HalfOf(board, height), point.Y * height);
    }

    public static float HeightAt(Rect board, float x)
    {
        var height = HeightOn(board);
        var away = MathF.Abs(x - board.Center.X) / HalfOf(board, height);
        for (var i = 1; i < half.Length; i++)
            if (away < half[i].X)
                return height * Maths.Lerp(half[i - 1].Y, half[i].Y, (away - half[i - 1].X) / (half[i].X - half[i - 1].X));
        return 0;
    }

    private static float HalfOf(Rect board, float height) => MathF.Min(Breadth * height, Broadest * board.Width);
}
