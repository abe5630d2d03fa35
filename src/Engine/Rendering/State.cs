using Silk.NET.OpenGL;

namespace Zumel.Engine;

/// <summary>The switches of the drawing context that change from thing to thing. Only changes are passed on.</summary>
internal static class State
{
    private static ShaderProgram? program;
    private static bool? isTwoSided;
    private static Blend? blend;
    private static float nearer;
    private static bool isInHand;

    /// <summary>After others have drawn.</summary>
    public static void Forget()
    {
        program = null;
        isTwoSided = null;
        blend = null;
        nearer = float.NaN;
        TakeInHand(false);
    }

    /// <summary>What is held has the nearest hundredth of the depth to itself: only what touches the eye hides it.</summary>
    private static void TakeInHand(bool inHand)
    {
        if (isInHand == inHand) return;
        isInHand = inHand;
        Graphics.Gl.DepthRange(0d, inHand ? 0.01 : 1);
    }

    public static void Use(ShaderProgram wanted)
    {
        if (program != wanted) wanted.Use();
        program = wanted;
    }

    public static void Show(Material material, bool onlyDepth)
    {
        var gl = Graphics.Gl;
        if (isTwoSided != material.TwoSided)
        {
            isTwoSided = material.TwoSided;
            Switch(EnableCap.CullFace, !material.TwoSided);
        }
        if (onlyDepth) return;
        TakeInHand(material.IsInHand);
        if (blend != material.Blend)
        {
            blend = material.Blend;
            Switch(EnableCap.Blend, material.IsSeeThrough);
            gl.DepthMask(!material.IsSeeThrough);
            // What is seen through leaves the brightness in alpha as it was.
            gl.BlendFuncSeparate(BlendingFactor.SrcAlpha, blend == Blend.Additive ? BlendingFactor.One : BlendingFactor.OneMinusSrcAlpha, BlendingFactor.Zero, BlendingFactor.One);
        }
        if (nearer != material.Nearer)
        {
            nearer = material.Nearer;
            Switch(EnableCap.PolygonOffsetFill, nearer != 0);
            gl.PolygonOffset(-nearer, -nearer);
        }
    }

    public static void Switch(EnableCap what, bool on)
    {
        if (on) Graphics.Gl.Enable(what);
        else Graphics.Gl.Disable(what);
    }
}
