using Silk.NET.OpenGL;

namespace Zumel.Engine;

/// <summary>A picture in the making on the graphics side.</summary>
internal sealed unsafe class Target
{
    private uint frame;
    private uint picture;
    private uint colorBuffer;
    private uint depthBuffer;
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
        }
        else
        {
            picture = gl.GenTexture();
            gl.ActiveTexture(TextureUnit.Texture0);
            gl.BindTexture(TextureTarget.Texture2D, picture);
            gl.TexImage2D(TextureTarget.Texture2D, 0, format, (uint)Width, (uint)Height, 0, PixelFormat.Rgba, PixelType.Float, null);
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Linear);
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
            gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, picture, 0);
        }
        if (hasDepth) depthBuffer = Buffer(gl, InternalFormat.DepthComponent24, FramebufferAttachment.DepthAttachment);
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
        gl.DeleteRenderbuffer(colorBuffer);
        gl.DeleteRenderbuffer(depthBuffer);
        picture = 0;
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

    public void CopyTo(Target other)
    {
        Graphics.Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, frame);
        Graphics.Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, other.frame);
        Graphics.Gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, other.Width, other.Height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
    }
}
