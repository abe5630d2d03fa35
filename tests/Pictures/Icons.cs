using SkiaSharp;

namespace Zumel.Tests.Pictures;

/// <summary>Photographs everything that can be carried for the slots of the tray: on nothing, in the light of a shop window.</summary>
internal static class Icons
{
    private const int Size = 160;               // pixels
    private const float Fills = 0.9f;           // of the icon
    private const float OutlinedFills = 0.78f;  // likewise; what the father asks for gets an outline in its slot
    private const float SnowballFills = 0.7f;   // likewise; the large ball must look larger
    private const float Thinnest = 0.11f, MostFattened = 2.4f;   // of the length; times
    private const float FaceUpright = 15;       // degrees; the cushion has one
    private const int Edge = 3;                 // pixels of light around the thing: the slots are dark
    private const string Maker = "snowball_maker", Water = "well_bucket_water";

    private static readonly (string Id, string Model, string? Clip, float Height)[] fighters =
    [
        (SandboxObjects.CloneId, "father_winter", "father/AngryStomp", 3.2f),
        (SandboxObjects.SnowmanId, "living_snowman", null, 2.4f),
    ];

    public static int Make(string folder, string[] words)
    {
        Directory.CreateDirectory(folder);
        using var game = new TestGame(new() { Width = Studio.Shot, Height = Studio.Shot });
        var studio = new Studio(game);
        foreach (var kind in ItemKind.All)
        {
            if (words.Length > 0 && !words.Any(kind.Id.Contains)) continue;
            var stand = Scenes.Active.Create(kind.Id);
            var bounds = ItemObjects.Look(kind, stand);
            Pose(stand, bounds, kind);
            studio.Eye.Place(-Vector3.UnitZ * bounds.Size.Length() * 5.4f, Quaternion.Identity);

            Photograph(kind.Id);
            if (kind.Content != null)
            {
                stand.Find(kind.Content)!.IsEnabled = true;
                Photograph(kind.FilledId!);
                if (kind.FilledId == Water) Photograph(Water + "_hot", steams: true);
            }
            stand.Destroy();
        }

        // The sandbox's fighters lie among the pictures: every run loads all icons.
        foreach (var (id, model, clip, height) in fighters)
        {
            if (words.Length > 0 && !words.Any(id.Contains)) continue;
            var stage = new Stage();
            if (clip == null) stage.Model(model, default, 186);
            else stage.Figure(model, clip, 0.2f, default, 200, "Angry");
            studio.Eye.Place(new(0, height / 2, -height * 6), Quaternion.Identity);
            Photograph("../pictures/" + id);
            stage.Clear();
        }
        return 0;

        void Photograph(string name, bool steams = false)
        {
            Studio.Surround(isSnow: name is ItemIds.Snowball or ItemIds.SnowBoulder);
            using var cut = studio.CutOut(out var filled);
            var isAskedFor = name.StartsWith("care_") || name.StartsWith("garage_help_");
            var fills = name == ItemIds.Snowball ? SnowballFills : isAskedFor ? OutlinedFills : Fills;
            Save(cut, filled, Path.Combine(folder, name + ".png"), steams, fills);
            Console.WriteLine(name);
        }
    }

    /// <summary>Long things lie across the icon, clear of a size in its corner. The others are seen a little from above.</summary>
    private static void Pose(SceneObject stand, Bounds bounds, ItemKind kind)
    {
        var size = bounds.Size;
        var width = MathF.Max(size.X, size.Y);
        if (kind.Id == Maker || size.Z > 1.7f * width)
        {
            stand.Rotation = Rotation.Euler(0, 0, kind.Badge != null ? 42 : -42) * Rotation.Look(Vector3.UnitY, new(0.35f, 0, -1));
            var fatter = Math.Clamp(Thinnest * size.Z / width, 1, MostFattened);
            stand.LocalScale = new(fatter, fatter, 1);
        }
        else if (kind.Id == ItemIds.WhoopeeCushion) stand.Rotation = Rotation.Euler(-55, 0, 0) * Rotation.Euler(0, FaceUpright, 0);
        else stand.Rotation = Rotation.Euler(-28, 0, 0) * Rotation.Euler(0, 215, 0);
        stand.Position = -(stand.Rotation * (bounds.Center * stand.LocalScale));
    }

    private static void Save(SKBitmap cut, SKRectI filled, string file, bool steams, float fills)
    {
        using var icon = new SKBitmap(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(icon);
        var span = Math.Max(filled.Width, filled.Height) / fills;
        var corner = new SKPoint((filled.Left + filled.Right - span) / 2, (filled.Top + filled.Bottom - span) / 2);
        using var image = SKImage.FromBitmap(cut);
        using var light = SKColorFilter.CreateBlendMode(new(255, 244, 224, 150), SKBlendMode.SrcIn);
        using var around = SKImageFilter.CreateColorFilter(light, SKImageFilter.CreateDilate(Edge, Edge));
        using var edge = new SKPaint { ImageFilter = around };
        foreach (var paint in new[] { edge, null })
            canvas.DrawImage(image, SKRect.Create(corner.X, corner.Y, span, span), SKRect.Create(0, 0, Size, Size),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
        if (steams) Steam(canvas);
        using var stream = File.Create(file);
        icon.Encode(stream, SKEncodedImageFormat.Png, 100);
    }

    /// <summary>Three hot curls over the upper half.</summary>
    private static void Steam(SKCanvas canvas)
    {
        const float sway = 22, apart = 30, low = 62, high = 8;      // pixels
        using var pen = new SKPaint { Color = new(255, 112, 64), IsAntialias = true, IsStroke = true, StrokeWidth = 9, StrokeCap = SKStrokeCap.Round };
        for (var x = Size / 2 - apart; x <= Size / 2 + apart; x += apart)
        {
            using var curl = new SKPathBuilder();
            curl.MoveTo(x, low);
            curl.CubicTo(x - sway, low - sway, x + sway, high + sway, x, high);
            using var path = curl.Detach();
            canvas.DrawPath(path, pen);
        }
    }
}
