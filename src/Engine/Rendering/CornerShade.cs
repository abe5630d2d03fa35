using Silk.NET.OpenGL;

namespace Zumel.Engine;

/// <summary>Corners, folds and gaps get less light from all around. The finished depth of the picture shows where they are.</summary>
internal sealed class CornerShade
{
    private const int Share = 2;                // of the picture's width and height in which it is found

    private readonly Target found = new();      // with its distance from the eye
    private readonly Target smoother = new();   // the same, smoothed once
    private readonly Target smooth = new();

    /// <summary>`lens` is that of the camera.</summary>
    public void Find(Target picture, Vector4 lens)
    {
        var gl = Graphics.Gl;
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        gl.Disable(EnableCap.Blend);
        found.Prepare(picture.Width / Share, picture.Height / Share, InternalFormat.Rgba16f);
        found.Begin();
        var find = Shaders.Pass("corner_shade.frag", "FIND");
        find.Use();
        find.Set(find.Size, lens);
        find.Set(find.Look, new Vector4(0.5f, 0.5f, 1, 1) / lens);
        find.Set(find.Step, new(1f / picture.Width, 1f / picture.Height, (float)Share / picture.Width, (float)Share / picture.Height));
        picture.BindDepth(ShaderProgram.Behind);
        Graphics.DrawWhole(find);

        Smooth(found, smoother, InternalFormat.Rgba16f, "SMOOTH", apart: 2);
        Smooth(smoother, smooth, InternalFormat.Rgba8, "SMOOTH LAST", apart: 4);
    }

    /// <summary>Each pixel becomes the middle of four places so many pixels apart.</summary>
    private static void Smooth(Target from, Target to, InternalFormat format, string defines, float apart)
    {
        to.Prepare(from.Width, from.Height, format);
        to.Begin();
        var even = Shaders.Pass("corner_shade.frag", defines);
        even.Use();
        even.Set(even.Step, new(1f / from.Width, 1f / from.Height, apart / from.Width, apart / from.Height));
        from.Bind(ShaderProgram.Picture);
        Graphics.DrawWhole(even);
    }

    /// <summary>Over the solid things in the present target, but not over the sky.</summary>
    public void Lay()
    {
        var gl = Graphics.Gl;
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Greater);
        gl.DepthMask(false);
        gl.Enable(EnableCap.Blend);
        gl.BlendFuncSeparate(BlendingFactor.DstColor, BlendingFactor.Zero, BlendingFactor.Zero, BlendingFactor.One);
        var lay = Shaders.Pass("corner_shade.frag", "AT_THE_BACK");
        lay.Use();
        smooth.Bind(ShaderProgram.Picture);
        Graphics.DrawWhole(lay);
        gl.Disable(EnableCap.Blend);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.DepthMask(true);
    }

    public void Free()
    {
        found.Free();
        smoother.Free();
        smooth.Free();
    }
}
