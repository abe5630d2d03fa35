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
    private static readonly ConcurrentQueue<RecordedCall> calls = [];
    private static bool isOpen;

    /// <summary>So many can work side by side while the game waits.</summary>
    public static int Cores => Environment.ProcessorCount;

    public static bool IsPossible => Graphics.IsSoftware && Cores > 2;

    /// <summary>From here on, calls with a new shader may be left out.</summary>
    public static void Begin() => isOpen = IsPossible;

    /// <summary>A call has been left out.</summary>
    public static bool IsNeeded => taken.Count > 0;

    /// <summary>Instead of the call that the context is ready for; false when it is to be made as usual.</summary>
    public static bool Takes(ShaderProgram program, bool hasCorners)
    {
        if (taken.Contains(program)) return true;
        var isFirstCall = !program.IsUsed;
        program.IsUsed = true;
        if (!isOpen || !isFirstCall || !program.WasUnknown && !IsNeeded) return false;      // where one is unknown, others will be
        var gl = Graphics.Gl;
        if (gl.GetInteger(GetPName.DrawFramebufferBinding) == 0) return false;      // no other context has the window

        taken.Add(program);
        calls.Enqueue(new(gl, hasCorners));
        return true;
    }

    private static Action Work()
    {
        var own = new List<RecordedCall>();
        while (calls.TryDequeue(out var call))
        {
            call.Repeat();
            own.Add(call);
        }
        return () => own.ForEach(static call => call.Free());
    }

    /// <summary>Lets the other cores draw, and waits for them. True when something was left out, and all has to be drawn again.</summary>
    public static bool End()
    {
        isOpen = false;
        if (!IsNeeded) return false;
        SideContexts.Run(Math.Min(calls.Count, Cores), Work);
        calls.Clear();
        taken.Clear();
        return true;
    }
}
