using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Zumel.Engine;

/// <summary>The drawing context. What lies on the graphics side belongs to one context and is made anew for the next.</summary>
internal static class Graphics
{
    private const int Portion = 24_000;         // triangles

    private static readonly ConcurrentQueue<(int Context, Action<GL> Free)> retired = new();

    private static uint noPoints;

    /// <summary>
    /// The buffer of where things stand. With one for each list a driver without a card would see every mesh change buffers
    /// again and again, and in the end compile its shaders once more.
    /// </summary>
    public static uint Places { get; private set; }

    public static GL Gl { get; private set; } = null!;

    /// <summary>Counts the contexts; 0 before the first.</summary>
    public static int Context { get; private set; }

    /// <summary>What the driver has been asked to draw since the frame began.</summary>
    public static (int Triangles, int Calls) Drawn { get; private set; }

    /// <summary>After each call.</summary>
    public static void Count(int triangles)
    {
        // Without a card this thread works out the corners and the others fill the pixels, but only those it has handed over.
        if (IsSoftware && (Drawn.Triangles + triangles) / Portion > Drawn.Triangles / Portion) Gl.Flush();
        Drawn = (Drawn.Triangles + triangles, Drawn.Calls + 1);
    }

    /// <summary>There is no graphics card. A test may say otherwise for a frame.</summary>
    public static bool IsSoftware { get; set; }

    /// <summary>Of pictures that hold light. A processor is quicker with the larger one.</summary>
    public static InternalFormat LightFormat => IsSoftware ? InternalFormat.Rgba16f : InternalFormat.R11fG11fB10f;

    /// <summary>For each pixel. Some virtual machines have but one, and show black when asked for more.</summary>
    public static int MostSamples { get; private set; }

    public static void Open(GL gl)
    {
        if (gl == Gl) return;                   // off screen one serves many games
        Gl = gl;
        Context++;
        noPoints = gl.GenVertexArray();
        Places = gl.GenBuffer();
        var driver = gl.GetStringS(StringName.Renderer);
        IsSoftware = driver?.StartsWith("llvmpipe") == true;
        MostSamples = gl.GetInteger(GLEnum.MaxSamples);
        Log.Info($"The picture is drawn by {driver}, OpenGL {gl.GetStringS(StringName.Version)}.");
    }

    /// <summary>From a finalizer: the drawing thread frees it with the next frame.</summary>
    public static void Retire(int context, Action<GL> free) => retired.Enqueue((context, free));

    public static void BeginFrame()
    {
        Drawn = default;
        while (retired.TryDequeue(out var old))
            if (old.Context == Context) old.Free(Gl);
    }

    /// <summary>One triangle over the whole target; the program is in use.</summary>
    public static void DrawWhole(ShaderProgram program)
    {
        if (Rehearsal.Takes(program, hasCorners: false)) return;
        Gl.BindVertexArray(noPoints);
        Gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        Count(1);
    }

    public static void DrawCopies(ShaderProgram program, int corners, int count)
    {
        if (Rehearsal.Takes(program, hasCorners: false)) return;
        Gl.BindVertexArray(noPoints);
        Gl.DrawArraysInstanced(PrimitiveType.TriangleStrip, 0, (uint)corners, (uint)count);
        Count((corners - 2) * count);
    }
}
