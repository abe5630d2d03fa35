using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Zumel.Engine;

/// <summary>
/// Without a graphics card the driver turns each shader into machine code as it is first drawn with: half a second each, one
/// after the other, and it keeps the result on the disk. So on a first start the other cores draw with them first, side by side.
/// </summary>
internal static class Rehearsal
{
    private static readonly HashSet<ShaderProgram> taken = [];
    private static BlockingCollection<RecordedCall>? calls;
    private static bool isOpen;

    /// <summary>From here on, calls with a new shader may be left out.</summary>
    public static void Begin() => isOpen = Graphics.IsSoftware && Environment.ProcessorCount > 2;

    /// <summary>Instead of the call that the context is ready for; false when it is to be made as usual.</summary>
    public static bool Takes(ShaderProgram program, bool hasCorners)
    {
        if (taken.Contains(program)) return true;
        var isFirstCall = !program.IsUsed;
        program.IsUsed = true;
        if (!isOpen || !isFirstCall || !program.WasUnknown && calls == null) return false;      // where one is unknown, others will be
        var gl = Graphics.Gl;
        if (gl.GetInteger(GetPName.DrawFramebufferBinding) == 0) return false;      // no other context has the window

        taken.Add(program);
        (calls ??= []).Add(new(gl, hasCorners));
        return true;
    }

    private static void Work()
    {
        foreach (var call in calls!.GetConsumingEnumerable()) call.Repeat();
    }

    /// <summary>
    /// Lets the other cores draw, and waits for them. They begin only now: the driver may crash when one context links a shader
    /// while others draw. True when something was left out, and all has to be drawn again.
    /// </summary>
    public static bool End()
    {
        isOpen = false;
        if (calls == null) return false;
        calls.CompleteAdding();
        var cores = Math.Min(calls.Count, Environment.ProcessorCount - 1);
        new SideContexts(cores, Work).End();
        taken.Clear();
        calls = null;
        return true;
    }
}
