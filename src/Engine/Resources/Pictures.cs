using SkiaSharp;

namespace Zumel.Engine;

/// <summary>Picture files as textures. At first only their size is read.</summary>
internal static class Pictures
{
    public static Texture Open(string file)
    {
        using var codec = CodecOf(file);
        return new(codec.Info.Width, codec.Info.Height, mipmaps: true) { Name = Path.GetFileNameWithoutExtension(file), File = file };
    }

    /// <summary>On any thread. Nothing shows of a picture that is damaged.</summary>
    public static void Unpack(string file, int width, int height, Span<byte> pixels)
    {
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        try
        {
            using var codec = CodecOf(file);
            using var bitmap = new SKBitmap(info);
            if (codec.GetPixels(info, bitmap.GetPixels()) != SKCodecResult.Success) throw new InvalidDataException("The picture is damaged.");
            for (var row = 0; row < height; row++)          // ours begin with the lowest row
                bitmap.GetPixelSpan().Slice(row * info.RowBytes, info.RowBytes).CopyTo(pixels[((height - 1 - row) * info.RowBytes)..]);
        }
        catch (InvalidDataException e) { App.Post(() => Log.Error($"{file} cannot be read: {e.Message}")); }
    }

    private static SKCodec CodecOf(string file) => SKCodec.Create(file) ?? throw new InvalidDataException("This is no picture.");
}
