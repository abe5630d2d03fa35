using SkiaSharp;

namespace Zumel.Engine;

/// <summary>Picture files as textures.</summary>
internal static class Pictures
{
    public static Texture Read(string file)
    {
        using var data = SKData.Create(file);
        using var codec = SKCodec.Create(data) ?? throw new InvalidDataException("This is no picture.");
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var bitmap = SKBitmap.Decode(codec, info) ?? throw new InvalidDataException("The picture is damaged.");

        var pixels = new byte[info.BytesSize];
        for (var row = 0; row < info.Height; row++)         // ours begin with the lowest row
            bitmap.GetPixelSpan().Slice(row * info.RowBytes, info.RowBytes).CopyTo(pixels.AsSpan((info.Height - 1 - row) * info.RowBytes));
        return new(info.Width, info.Height, true) { Name = Path.GetFileNameWithoutExtension(file), Pixels = pixels };
    }
}
