/*
 * Reads framebuffer 0 back into memory and, through Save, writes it as a PNG. Needs the OpenGL
 * context that Window opens, current on the calling thread.
 */
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Zumel.Engine;

/// <summary>What the last frame showed.</summary>
internal static unsafe class Snapshot
{
    /// <summary>RGBA, lowest row first.</summary>
    public static byte[] Take()
    {
        var gl = Window.Gl ?? throw new InvalidOperationException("This game does not draw.");
        var pixels = new byte[Screen.Width * Screen.Height * 4];
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, 0);
        // Rows follow each other without padding, as the array's size and the offsets in Save
        // expect.
        gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        fixed (byte* to = pixels) gl.ReadPixels(0, 0, (uint)Screen.Width, (uint)Screen.Height, PixelFormat.Rgba, PixelType.UnsignedByte, to);
        return pixels;
    }

    public static void Save(string file)
    {
        var pixels = Take();
        var width = Screen.Width;
        var height = Screen.Height;
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        // A bitmap begins with the top row, so the order is reversed: at height 720, row 0 comes
        // from row 719.
        for (var row = 0; row < height; row++)
            pixels.AsSpan((height - 1 - row) * width * 4, width * 4).CopyTo(bitmap.GetPixelSpan()[(row * width * 4)..]);
        // File.Create does not make missing folders.
        if (Path.GetDirectoryName(Path.GetFullPath(file)) is { } folder) Directory.CreateDirectory(folder);
        using var stream = File.Create(file);
        bitmap.Encode(stream, SKEncodedImageFormat.Png, 100);
    }
}
