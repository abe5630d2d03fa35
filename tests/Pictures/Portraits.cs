using SkiaSharp;

namespace Zumel.Tests.Pictures;

/// <summary>Photographs the father in all that he can wear, from the hips up, for the cards of the wardrobe.</summary>
internal static class Portraits
{
    private const int Size = 320;               // pixels
    private static readonly Vector3 eye = new(0, 2.36f, -11.4f);
    private static readonly string[] faces = ["Smile", "Angry", "Angry", "Surprised", "Smug", "Furious", "Smug", "Angry", "Smile", "Surprised", "Angry", "Smile"];

    public static int Make(string folder)
    {
        Directory.CreateDirectory(folder);
        using var game = new TestGame(new() { Width = Studio.Shot, Height = Studio.Shot });
        var studio = new Studio(game);
        studio.Eye.Position = eye;
        game.Frames(3);
        foreach (var skin in Enum.GetValues<ZumelSkin>())
        {
            var stage = new Stage();
            CostumeObjects.Dress(stage.Figure("father_winter", "father/Idle", 0, default, 196, faces[(int)skin]).Object).SetSkin(skin);
            using var cut = studio.CutOut(out _);
            using var whole = cut.Resize(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Premul), new SKSamplingOptions(SKFilterMode.Linear));
            using var stream = File.Create(Path.Combine(folder, ZumelSkinCatalog.FileName(skin) + ".png"));
            whole.Encode(stream, SKEncodedImageFormat.Png, 100);
            stage.Clear();
            Console.WriteLine(skin);
        }
        return 0;
    }
}
