/*
 * Renders pages into PNG sheets, with a column for each language and a row for each window size.
 * Make opens one game for each scene that has a wanted page, and Pages.Visit calls back for each
 * combination, where Draw copies the screen into its cell and the faults are printed. Make returns
 * 2 for an unknown word, 1 if there were faults and 0 if there were none.
 */
using SkiaSharp;
using Zumel.Tests.Run;

namespace Zumel.Tests.Interface;

/// <summary>Draws every page in every language and window: one sheet a page, to look at.</summary>
internal static class Sheets
{
    private const int CellWidth = 480, Gap = 6;

    /// <summary>Into a folder: all, or those whose names contain one of the words. With "--touch" they are a phone's.</summary>
    public static int Make(string folder, string[] options)
    {
        var byTouch = options.Contains("--touch");
        var words = options.Where(option => option != "--touch").ToArray();
        // Checked before the folder is made or a game is started, so a mistyped word leaves
        // nothing behind.
        if (Names.HaveUnknown(words, Pages.All.SelectMany(scene => scene.Pages).Select(page => page.Name), inPart: true)) return 2;
        Directory.CreateDirectory(folder);
        var faults = 0;
        foreach (var (scene, pages) in Pages.All)
        {
            if (!pages.Any(IsWanted)) continue;
            using var game = new TestGame(new() { Scene = scene, Touch = byTouch });
            Quality.Current = Quality.Current with { RenderScale = 0.3f, ShadowEvery = 0 };     // it is about the pages
            foreach (var page in pages)
            {
                if (!IsWanted(page)) continue;
                var languages = Enum.GetValues<LangController.Language>().Length;
                using var sheet = new SKBitmap(languages * (CellWidth + Gap), Pages.Sizes.Sum(size => CellHeight(size) + Gap));
                using var canvas = new SKCanvas(sheet);
                Pages.Visit(game, [page], (name, language, size) =>
                {
                    // Rows differ in height with the shape of the window, so the top is the sum of
                    // the rows above and their gaps. It has to agree with the sum that gave the
                    // sheet its height.
                    var top = Pages.Sizes.Take(size).Sum(s => CellHeight(s) + Gap);
                    // The enum value serves as the column, which needs languages numbered from 0
                    // without gaps.
                    Draw(canvas, (int)language * (CellWidth + Gap), top, Pages.Sizes[size]);
                    foreach (var fault in Pages.Faults(language))
                    {
                        faults++;
                        Console.WriteLine($"{name}, {language}, {Pages.Sizes[size]}: {fault}");
                    }
                });
                using var file = File.Create(Path.Combine(folder, page.Name + ".png"));
                sheet.Encode(file, SKEncodedImageFormat.Png, 90);
            }
        }
        Console.WriteLine($"{faults} faults; the sheets are in {Path.GetFullPath(folder)}");
        return faults > 0 ? 1 : 0;

        bool IsWanted((string Name, Action<TestGame>) page) => words.Length == 0 || words.Any(page.Name.Contains);
    }

    /// <summary>
    /// Keeps the shape of the window, in whole pixels: 1280 by 720 becomes 480 by 270, 1024 by 768
    /// becomes 480 by 360.
    /// </summary>
    private static int CellHeight((int Width, int Height) size) => CellWidth * size.Height / size.Width;

    private static void Draw(SKCanvas sheet, int x, int y, (int Width, int Height) size)
    {
        // The snapshot is copied in as raw bytes, so size and colour type must match what it
        // delivers; CopyTo throws if the bitmap is too small for it.
        using var picture = new SKBitmap(new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        Snapshot.Take().CopyTo(picture.GetPixelSpan());
        using var image = SKImage.FromBitmap(picture);
        sheet.Save();
        // The origin moves to the bottom of the cell before the flip, so the picture grows upwards
        // into its own cell. Save and Restore keep the flip from the next one.
        sheet.Translate(x, y + CellHeight(size));
        sheet.Scale(1, -1);                             // the lowest row comes first
        sheet.DrawImage(image, new SKRect(0, 0, CellWidth, CellHeight(size)), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        sheet.Restore();
    }
}
