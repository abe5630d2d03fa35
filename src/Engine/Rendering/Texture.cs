using Silk.NET.OpenGL;

namespace Zumel.Engine;

/// <summary>A picture of RGBA bytes, the lowest row first. Call <see cref="Changed()"/> after writing into its pixels.</summary>
public class Texture : Asset
{
    private const int FewPixels = 256 * 256;    // a file with no more is unpacked within the frame

    private readonly bool hasMipmaps;
    private byte[]? pixels;
    private Task<TextureLevels>? unpacking;
    private GraphicsTexture? there;
    private bool areSettingsStale;
    private (int X, int Y, int EndX, int EndY) changed;
    private int limit;                          // how often its size was halved

    public Texture(int width, int height, bool mipmaps = false)
    {
        if (width <= 0 || height <= 0) throw new ArgumentException($"A texture cannot measure {width} x {height}.");
        Width = width;
        Height = height;
        hasMipmaps = mipmaps;
    }

    internal static Texture Nothing { get; } = new(1, 1) { Name = "nothing" };
    internal static Texture White { get; } = new(1, 1) { Name = "white", Pixels = [255, 255, 255, 255] };

    public int Width { get; }
    public int Height { get; }

    /// <summary>Those of a file are kept in memory only once somebody has asked for them here.</summary>
    public byte[] Pixels
    {
        get
        {
            if (pixels != null) return pixels;
            var made = new byte[Width * Height * 4];
            if (File != null) Pictures.Unpack(File, Width, Height, made);
            return pixels = made;
        }
        set => pixels = value;
    }

    public bool Repeats { get; set { field = value; areSettingsStale = true; } }
    public bool IsSmooth { get; set { field = value; areSettingsStale = true; } } = true;

    /// <summary>Whether its smaller levels pass into each other without a step. That takes twice the reading, and a faint pattern has no step to be seen.</summary>
    internal bool BlendsLevels { get; init; } = true;

    /// <summary>Lets another core unpack its file before it is first shown.</summary>
    public void UnpackAhead()
    {
        if (File != null && pixels == null && there == null) unpacking ??= Task.Run(MakeLevels);
    }

    /// <summary>Where its pixels come from when it is first shown.</summary>
    internal string? File { get; init; }

    public void Changed() => Changed(0, 0, Width, Height);

    /// <summary>Only a part of it, for an atlas that grows.</summary>
    internal void Changed(int x, int y, int width, int height) => changed = changed.EndX == 0
        ? (x, y, x + width, y + height)
        : (Math.Min(changed.X, x), Math.Min(changed.Y, y), Math.Max(changed.EndX, x + width), Math.Max(changed.EndY, y + height));

    internal unsafe void Bind(int unit)
    {
        var gl = Graphics.Gl;
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        if (there?.Context == Graphics.Context)
        {
            gl.BindTexture(TextureTarget.Texture2D, there.Handle);
            if (changed.EndX > 0) Update(gl);
        }
        else if (pixels != null && !hasMipmaps)
        {
            BeginOnGraphicsSide(gl);
            TextureLevels.Announce(gl, 1);
            fixed (byte* at = pixels) TextureLevels.Send(gl, 0, Width, Height, at);
        }
        else if (TakeLevels() is { } levels)
        {
            BeginOnGraphicsSide(gl);
            using (levels) levels.Send(gl);
        }
        else
        {
            Nothing.Bind(unit);
            return;
        }
        changed = default;
        if (areSettingsStale || hasMipmaps && limit != Quality.Current.TextureLimit) SendSettings(gl);
    }

    private void BeginOnGraphicsSide(GL gl)
    {
        there = new();
        areSettingsStale = true;
        gl.BindTexture(TextureTarget.Texture2D, there.Handle);
    }

    /// <summary>For a camera that draws into it: the picture lives on the graphics side only.</summary>
    internal uint AsTarget()
    {
        Bind(ShaderProgram.Picture);
        return there!.Handle;
    }

    /// <summary>Null while another thread is still unpacking its file. A driven game waits for that.</summary>
    private TextureLevels? TakeLevels()
    {
        var isQuick = File == null || pixels != null || Width * Height <= FewPixels;
        if (unpacking == null && (isQuick || GameLoop.IsDriven)) return MakeLevels();

        unpacking ??= Task.Run(MakeLevels);
        if (!unpacking.IsCompleted && !GameLoop.IsDriven) return null;
        var levels = unpacking.Result;
        unpacking = null;
        return levels;
    }

    private TextureLevels MakeLevels()
    {
        var levels = new TextureLevels(Width, Height, hasMipmaps);
        if (pixels != null) pixels.CopyTo(levels.Whole);
        else if (File != null) Pictures.Unpack(File, Width, Height, levels.Whole);
        levels.Shrink();
        return levels;
    }

    private unsafe void Update(GL gl)
    {
        if (hasMipmaps)
        {
            using var levels = MakeLevels();
            levels.Send(gl);
            return;
        }
        var (x, y, endX, endY) = changed;
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, Width);
        fixed (byte* at = &Pixels[(y * Width + x) * 4])
            gl.TexSubImage2D(TextureTarget.Texture2D, 0, x, y, (uint)(endX - x), (uint)(endY - y), PixelFormat.Rgba, PixelType.UnsignedByte, at);
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
    }

    private void SendSettings(GL gl)
    {
        areSettingsStale = false;
        limit = Quality.Current.TextureLimit;
        var betweenLevels = BlendsLevels && Quality.Current.SharpTextures ? TextureMinFilter.LinearMipmapLinear : TextureMinFilter.LinearMipmapNearest;
        var smooth = hasMipmaps ? betweenLevels : TextureMinFilter.Linear;
        var edge = (int)(Repeats ? TextureWrapMode.Repeat : TextureWrapMode.ClampToEdge);
        Set(gl, TextureParameterName.TextureMinFilter, (int)(IsSmooth ? smooth : TextureMinFilter.Nearest));
        Set(gl, TextureParameterName.TextureMagFilter, (int)(IsSmooth ? TextureMagFilter.Linear : TextureMagFilter.Nearest));
        Set(gl, TextureParameterName.TextureWrapS, edge);
        Set(gl, TextureParameterName.TextureWrapT, edge);
        Set(gl, TextureParameterName.TextureBaseLevel, hasMipmaps ? Math.Min(limit, (int)MathF.Log2(Math.Min(Width, Height))) : 0);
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
