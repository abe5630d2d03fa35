using Silk.NET.OpenGL;

namespace Zumel.Engine;

/// <summary>A picture of RGBA bytes, the lowest row first. Call <see cref="Changed()"/> after writing into its pixels.</summary>
public class Texture : Asset
{
    private readonly bool hasMipmaps;
    private GraphicsTexture? there;
    private bool isStale = true, repeats, isSmooth = true;
    private (int X, int Y, int EndX, int EndY) changed;
    private int limit;                          // how often its size was halved

    public Texture(int width, int height, bool mipmaps = false)
    {
        if (width <= 0 || height <= 0) throw new ArgumentException($"A texture cannot measure {width} x {height}.");
        (Width, Height, hasMipmaps) = (width, height, mipmaps);
    }

    internal static Texture White { get; } = new(1, 1) { Name = "white", Pixels = [255, 255, 255, 255] };

    public int Width { get; }
    public int Height { get; }
    public byte[] Pixels { get => field ??= new byte[Width * Height * 4]; set; }
    public bool Repeats { get => repeats; set { repeats = value; isStale = true; } }
    public bool IsSmooth { get => isSmooth; set { isSmooth = value; isStale = true; } }

    public void Changed() => Changed(0, 0, Width, Height);

    /// <summary>Only a part of it, for an atlas that grows.</summary>
    internal void Changed(int x, int y, int width, int height) => changed = changed.EndX == 0
        ? (x, y, x + width, y + height)
        : (Math.Min(changed.X, x), Math.Min(changed.Y, y), Math.Max(changed.EndX, x + width), Math.Max(changed.EndY, y + height));

    internal void Bind(int unit)
    {
        var gl = Graphics.Gl;
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        if (there == null || there.Context != Graphics.Context) (there, isStale) = (new(), true);
        isStale |= hasMipmaps && limit != Quality.Current.TextureLimit;
        gl.BindTexture(TextureTarget.Texture2D, there.Handle);
        if (isStale) Make(gl);
        else if (changed.EndX > 0) Update(gl);
        changed = default;
    }

    /// <summary>For a camera that draws into it: the picture lives on the graphics side only.</summary>
    internal uint AsTarget()
    {
        Bind(ShaderProgram.Picture);
        return there!.Handle;
    }

    private unsafe void Make(GL gl)
    {
        (isStale, limit) = (false, Quality.Current.TextureLimit);
        var levels = hasMipmaps && Quality.Current.SharpTextures ? TextureMinFilter.LinearMipmapLinear : hasMipmaps ? TextureMinFilter.LinearMipmapNearest : TextureMinFilter.Linear;
        Set(gl, TextureParameterName.TextureMinFilter, (int)(isSmooth ? levels : TextureMinFilter.Nearest));
        Set(gl, TextureParameterName.TextureMagFilter, (int)(isSmooth ? TextureMagFilter.Linear : TextureMagFilter.Nearest));
        var edge = (int)(repeats ? TextureWrapMode.Repeat : TextureWrapMode.ClampToEdge);
        Set(gl, TextureParameterName.TextureWrapS, edge);
        Set(gl, TextureParameterName.TextureWrapT, edge);
        fixed (byte* pixels = Pixels)
            gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)Width, (uint)Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        if (hasMipmaps) SendMipmaps(gl);
        Set(gl, TextureParameterName.TextureBaseLevel, hasMipmaps ? Math.Min(limit, (int)MathF.Log2(Math.Min(Width, Height))) : 0);
    }

    private unsafe void Update(GL gl)
    {
        var (x, y, endX, endY) = changed;
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, Width);
        fixed (byte* pixels = Pixels)
            gl.TexSubImage2D(TextureTarget.Texture2D, 0, x, y, (uint)(endX - x), (uint)(endY - y), PixelFormat.Rgba, PixelType.UnsignedByte, pixels + (y * Width + x) * 4);
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
        if (hasMipmaps) SendMipmaps(gl);
    }

    /// <summary>Each the mean of four pixels of the one before. Without a graphics card, the driver's own way stops the game for a tenth of a second.</summary>
    private unsafe void SendMipmaps(GL gl)
    {
        var (larger, width, height) = (Pixels, Width, Height);
        for (var level = 1; width > 1 || height > 1; level++)
        {
            var (row, right, above) = (4 * width, width > 1 ? 4 : 0, height > 1 ? 4 * width : 0);       // bytes
            (width, height) = (Math.Max(width / 2, 1), Math.Max(height / 2, 1));
            var smaller = new byte[width * height * 4];
            for (var y = 0; y < height; y++)
                for (var i = 0; i < 4 * width; i++)
                {
                    var at = 2 * y * row + i / 4 * 8 + i % 4;
                    smaller[4 * y * width + i] = (byte)((larger[at] + larger[at + right] + larger[at + above] + larger[at + above + right] + 2) / 4);
                }
            fixed (byte* pixels = larger = smaller)
                gl.TexImage2D(TextureTarget.Texture2D, level, InternalFormat.Rgba8, (uint)width, (uint)height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        }
    }

    private static void Set(GL gl, TextureParameterName name, int value) => gl.TexParameter(TextureTarget.Texture2D, name, value);

    private sealed class GraphicsTexture
    {
        public readonly uint Handle = Graphics.Gl.GenTexture();
        public readonly int Context = Graphics.Context;

        ~GraphicsTexture()
        {
            var handle = Handle;
            Graphics.Retire(Context, gl => gl.DeleteTexture(handle));
        }
    }
}
