using SkiaSharp;

namespace Zumel.Tests.Pictures;

/// <summary>Photographs things on nothing, in the light of a shop window.</summary>
internal sealed class Studio
{
    public const int Shot = 640;                // pixels: the game's window must be such a square
    private const int Haze = 12;                // of 255: as good as clear

    private readonly TestGame game;
    private readonly Camera camera;

    public Studio(TestGame game)
    {
        this.game = game;
        Sky.Mood = Sky.Mood with
        {
            Sun = Mood.Light("FFF1DC", 3.2f),
            SunTowards = Vector4.Normalize(new(-0.5f, 0.8f, -0.75f, 0)),
            Fill = Mood.Light("BFD4FF", 1, 0.4f),
            FillTowards = new(0.8f, 0.1f, -0.6f, 0.6f),
            Rim = default,
        };
        Sky.FogDensity = 0;
        Surround(isSnow: false);
        camera = Scenes.Active.Create("Eye").Add(new Camera { FieldOfView = 12, HasEffects = false, Order = 1000 });
    }

    /// <summary>It sees 12 degrees; the light comes from behind it when it looks along z.</summary>
    public SceneObject Eye => camera.Object;

    /// <summary>The light from all sides. For snow it is blue: in the other one a ball of it looks like a flat disc.</summary>
    public static void Surround(bool isSnow)
    {
        Sky.Above = Color.Hex(isSnow ? "c4d2f0" : "e8ecf5");
        Sky.Horizon = Color.Hex(isSnow ? "8fa0c8" : "c8c4cc");
        Sky.Below = Color.Hex(isSnow ? "6878a8" : "a89a98");
    }

    /// <summary>What a thing hides of white as well as of black is its own.</summary>
    public SKBitmap CutOut(out SKRectI filled)
    {
        var onBlack = Take(Color.Black);
        var onWhite = Take(Color.White);
        var cut = new SKBitmap(new SKImageInfo(Shot, Shot, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        var pixels = cut.GetPixelSpan();
        var empty = onWhite[1] - onBlack[1];        // in a corner, where nothing stands before the ground
        var (left, top, right, bottom) = (Shot, Shot, 0, 0);
        for (var y = 0; y < Shot; y++)
            for (var x = 0; x < Shot; x++)
            {
                var (from, to) = (((Shot - 1 - y) * Shot + x) * 4, (y * Shot + x) * 4);
                var alpha = 255 - Math.Clamp((onWhite[from + 1] - onBlack[from + 1]) * 255 / empty, 0, 255);
                if (alpha < Haze) continue;
                for (var c = 0; c < 3; c++) pixels[to + c] = (byte)Math.Min(255, onBlack[from + c] * 255 / alpha);
                pixels[to + 3] = (byte)alpha;
                (left, top, right, bottom) = (Math.Min(left, x), Math.Min(top, y), Math.Max(right, x), Math.Max(bottom, y));
            }
        filled = new(left, top, right, bottom);
        return cut;
    }

    private byte[] Take(Color ground)
    {
        camera.Background = ground;
        game.Frames(2);
        return Snapshot.Take();
    }
}
