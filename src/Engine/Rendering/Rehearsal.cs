using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Zumel.Engine;

/// <summary>
/// Without a graphics card the driver turns each shader into machine code as it is first drawn with: half a second each, one
/// after the other, and it keeps the result on the disk. So on a first start the other cores draw with them first, side by side.
/// </summary>
internal static unsafe class Rehearsal
{
    private const int Units = ShaderProgram.FirstFree + 2;      // of pictures

    /// <summary>All of the context that the machine code depends on.</summary>
    private sealed class Call(GL gl, bool hasCorners)
    {
        private static readonly FramebufferAttachment[] sides = [FramebufferAttachment.ColorAttachment0, FramebufferAttachment.DepthAttachment];

        private readonly int program = gl.GetInteger(GetPName.CurrentProgram);
        private readonly bool testsDepth = gl.IsEnabled(EnableCap.DepthTest), writesDepth = gl.GetBoolean(GetPName.DepthWritemask);
        private readonly bool blends = gl.IsEnabled(EnableCap.Blend);
        private readonly GLEnum[] factors = Array.ConvertAll([GetPName.BlendSrcRgb, GetPName.BlendDstRgb, GetPName.BlendSrcAlpha, GetPName.BlendDstAlpha],
            factor => (GLEnum)gl.GetInteger(factor));
        private readonly int[] pictures = [.. Enumerable.Range(0, Units).Select(unit => PictureIn(gl, unit))];
        private readonly (GLEnum Kind, int Name)[] target = Array.ConvertAll(sides, side => (
            (GLEnum)gl.GetFramebufferAttachmentParameter(FramebufferTarget.DrawFramebuffer, side, FramebufferAttachmentParameterName.ObjectType),
            gl.GetFramebufferAttachmentParameter(FramebufferTarget.DrawFramebuffer, side, FramebufferAttachmentParameterName.ObjectName)));

        private static int PictureIn(GL gl, int unit)
        {
            gl.ActiveTexture(TextureUnit.Texture0 + unit);
            return gl.GetInteger(GetPName.TextureBinding2D);
        }

        /// <summary>In another context, with a triangle that covers nothing.</summary>
        public void Repeat()
        {
            var (frame, layout, zeros) = (gl.GenFramebuffer(), gl.GenVertexArray(), new[] { gl.GenBuffer(), gl.GenBuffer() });
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
            foreach (var (side, (kind, name)) in sides.Zip(target))
                if (kind == GLEnum.Texture) gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, side, TextureTarget.Texture2D, (uint)name, 0);
                else gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, side, RenderbufferTarget.Renderbuffer, (uint)name);
            gl.Viewport(0, 0, 0, 0);

            gl.BindVertexArray(layout);
            foreach (var buffer in zeros)
            {
                gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
                gl.BufferData<Corner>(BufferTargetARB.ArrayBuffer, new Corner[3], BufferUsageARB.StaticDraw);
            }
            if (hasCorners)
            {
                MeshBuffers.DescribeCorners(zeros[0]);
                MeshBuffers.DescribePlaces(zeros[1], first: 0);
            }

            for (var unit = 0; unit < Units; unit++)
            {
                gl.ActiveTexture(TextureUnit.Texture0 + unit);
                gl.BindTexture(TextureTarget.Texture2D, (uint)pictures[unit]);
            }
            State.Switch(EnableCap.DepthTest, testsDepth);
            State.Switch(EnableCap.Blend, blends);
            gl.DepthFunc(DepthFunction.Lequal);
            gl.DepthMask(writesDepth);
            gl.BlendFuncSeparate(factors[0], factors[1], factors[2], factors[3]);
            gl.UseProgram((uint)program);
            gl.DrawArrays(PrimitiveType.Triangles, 0, 3);

            gl.DeleteBuffers(zeros);
            gl.DeleteVertexArray(layout);
            gl.DeleteFramebuffer(frame);
        }
    }

    private static readonly HashSet<ShaderProgram> taken = [];
    private static readonly List<SideContext> threads = [];
    private static BlockingCollection<Call>? calls;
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
        if (threads.Count < Environment.ProcessorCount - 1) threads.Add(new(Work));
        return true;
    }

    private static void Work()
    {
        foreach (var call in calls!.GetConsumingEnumerable()) call.Repeat();
    }

    /// <summary>Waits for the other cores. True when something was left out, and all has to be drawn again.</summary>
    public static bool End()
    {
        isOpen = false;
        if (calls == null) return false;
        calls.CompleteAdding();
        foreach (var thread in threads) thread.Dispose();
        threads.Clear();
        taken.Clear();
        calls = null;
        return true;
    }
}
