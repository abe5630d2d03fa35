using Silk.NET.OpenGL;

namespace Zumel.Engine;

/// <summary>The poses of all figures in view, sent once a frame.</summary>
internal static unsafe class Figures
{
    private const int Rows = SkinnedVisual.MostBones * 3;

    private static Vector4[] rows = new Vector4[Rows * 16];
    private static int count;
    private static int sent;
    private static int context;
    private static uint buffer;

    public static void Begin() => count = sent = 0;

    /// <summary>Also asked by several views in one frame.</summary>
    public static void Add(SkinnedVisual figure)
    {
        if (figure.PosedIn == Time.Frame) return;
        figure.PosedIn = Time.Frame;
        if ((count + 1) * Rows > rows.Length) Array.Resize(ref rows, rows.Length * 2);
        figure.Posed = count;
        figure.WriteBones(rows.AsSpan(count++ * Rows, Rows));
    }

    public static void Send()
    {
        if (count == sent) return;
        sent = count;
        var gl = Graphics.Gl;
        if (context != Graphics.Context)
        {
            context = Graphics.Context;
            buffer = gl.GenBuffer();
        }
        gl.BindBuffer(BufferTargetARB.UniformBuffer, buffer);
        fixed (Vector4* at = rows) gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)(count * Rows * sizeof(Vector4)), at, BufferUsageARB.StreamDraw);
    }

    public static void Bind(SkinnedVisual figure) => Graphics.Gl.BindBufferRange(BufferTargetARB.UniformBuffer, 1, buffer,
        figure.Posed * Rows * sizeof(Vector4), (nuint)(Rows * sizeof(Vector4)));
}
