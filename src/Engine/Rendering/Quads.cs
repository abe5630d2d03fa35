namespace Zumel.Engine;

/// <summary>The squares of all particles and lines of a view: written anew each time, sent together.</summary>
internal static class Quads
{
    private static Corner[] corners = new Corner[4096];
    private static int count;

    public static MeshBuffers Buffers { get; private set; } = null!;

    public static void BeginView()
    {
        count = 0;
        ParticlesLeft = Quality.Current.MaxParticles;
        if (Buffers == null || Buffers.Context != Graphics.Context) Buffers = new();
    }

    /// <summary>How many more particles this view may show.</summary>
    public static int ParticlesLeft { get; set; }

    public static int Begin() => count;
    public static Run End(int begun) => new(begun / 4 * 6, (count - begun) / 4 * 6);
    public static void Send() => Buffers.Fill(corners.AsSpan(0, count));

    public static void Add(Vector3 middle, Vector3 right, Vector3 up, Color color) =>
        Add(middle - right - up, middle + right - up, middle - right + up, middle + right + up, 0, 1, color, color);

    /// <summary>Lower left and right, upper left and right; the picture from `begin` to `end` of its width.</summary>
    public static void Add(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float begin, float end, Color left, Color right)
    {
        if (count + 4 > corners.Length) Array.Resize(ref corners, corners.Length * 2);
        corners[count++] = new(a, Vector3.UnitY, Light(left), new(begin, 0));
        corners[count++] = new(b, Vector3.UnitY, Light(right), new(end, 0));
        corners[count++] = new(c, Vector3.UnitY, Light(left), new(begin, 1));
        corners[count++] = new(d, Vector3.UnitY, Light(right), new(end, 1));
    }

    // Near enough to the exact curve, and without a power for each of thousands.
    private static Color Light(Color shown) => new(Light(shown.R), Light(shown.G), Light(shown.B), shown.A);
    private static float Light(float shown) => shown * (shown * (shown * 0.3053f + 0.6822f) + 0.0125f);
}
