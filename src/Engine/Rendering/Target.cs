using Silk.NET.OpenGL;

namespace Zumel.Engine;

/// <summary>A picture in the making on the graphics side.</summary>
internal sealed unsafe class Target
{
    private uint frame;
    private uint picture;
    private uint colorBuffer;
    private uint depthBuffer;
    private uint depth;
    private (int Width, int Height, int Samples, InternalFormat Format, bool HasDepth) made;

    public int Width => made.Width;
    public int Height => made.Height;
    public InternalFormat Format => made.Format;

    /// <summary>Several samples for each pixel can't be read as a picture: copy them first.</summary>
    public void Prepare(int width, int height, InternalFormat format, int samples = 0, bool hasDepth = false)
    {
        var wanted = (Math.Max(1, width), Math.Max(1, height), samples, format, hasDepth);
        if (made == wanted) return;
        var gl = Graphics.Gl;
        Free();
        made = wanted;
        frame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        if (samples > 0)
        {
            colorBuffer = Buffer(gl, format, FramebufferAttachment.ColorAttachment0);
            if (hasDepth) depthBuffer = Buffer(gl, InternalFormat.DepthComponent24, FramebufferAttachment.DepthAttachment);
            return;
        }
        picture = Picture(gl, format, PixelFormat.Rgba, PixelType.Float, TextureMinFilter.Linear, FramebufferAttachment.ColorAttachment0);
        if (hasDepth) depth = Picture(gl, InternalFormat.DepthComponent24, PixelFormat.DepthComponent, PixelType.UnsignedInt, TextureMinFilter.Nearest, FramebufferAttachment.DepthAttachment);
    }

    private uint Picture(GL gl, InternalFormat format, PixelFormat channels, PixelType type, TextureMinFilter filter, FramebufferAttachment to)
    {
        var made = gl.GenTexture();
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, made);
        TextureLevels.Announce(gl, 1);
        gl.TexImage2D(TextureTarget.Texture2D, 0, format, (uint)Width, (uint)Height, 0, channels, type, null);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)filter);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)filter);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, to, TextureTarget.Texture2D, made, 0);
        return made;
    }

    private uint Buffer(GL gl, InternalFormat format, FramebufferAttachment to)
    {
        var buffer = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)made.Samples, format, (uint)Width, (uint)Height);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, to, RenderbufferTarget.Renderbuffer, buffer);
        return buffer;
    }

    public void Free()
    {
        var gl = Graphics.Gl;
        gl.DeleteFramebuffer(frame);
        gl.DeleteTexture(picture);
        gl.DeleteTexture(depth);
        gl.DeleteRenderbuffer(colorBuffer);
        gl.DeleteRenderbuffer(depthBuffer);
        picture = 0;
        depth = 0;
        colorBuffer = 0;
        depthBuffer = 0;
    }

    public void Begin()
    {
        Graphics.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        Graphics.Gl.Viewport(0, 0, (uint)Width, (uint)Height);
    }

    public void Bind(int unit)
    {
        Graphics.Gl.ActiveTexture(TextureUnit.Texture0 + unit);
        Graphics.Gl.BindTexture(TextureTarget.Texture2D, picture);
    }

    /// <summary>How far off everything is. Only where each pixel has one sample.</summary>
    public void BindDepth(int unit)
    {
        Graphics.Gl.ActiveTexture(TextureUnit.Texture0 + unit);
        Graphics.Gl.BindTexture(TextureTarget.Texture2D, depth);
    }

    public void CopyDepthTo(Target other) => CopyTo(other, ClearBufferMask.DepthBufferBit);

    public void CopyTo(Target other) => CopyTo(other, ClearBufferMask.ColorBufferBit);

    public void CopyToScreen() => CopyTo(0, Screen.Width, Screen.Height, ClearBufferMask.ColorBufferBit);

    private void CopyTo(Target other, ClearBufferMask what) => CopyTo(other.frame, other.Width, other.Height, what);

    private void CopyTo(uint to, int width, int height, ClearBufferMask what)
    {
        Graphics.Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, frame);
        Graphics.Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to);
        Graphics.Gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, width, height, what, BlitFramebufferFilter.Nearest);
    }
}
