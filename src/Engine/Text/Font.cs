using System.Reflection;
using System.Text;
using SkiaSharp;

namespace Zumel.Engine;

/// <summary>A typeface in one weight.</summary>
public class Font : Asset
{
    private const string Folder = "fonts/";
    private static readonly string[] weights = ["Inter-Thin", "Inter-Light", "Inter-Regular", "Inter-Medium", "Inter-SemiBold", "Inter-Bold"];

    private static readonly Lazy<Dictionary<string, Font>> all = new(ReadAll);

    private readonly SKTypeface face;
    private readonly SKFont whole;              // one unit high, to measure
    private readonly Dictionary<int, (ushort Glyph, float Advance)> letters = [];

    private Font(string name, SKTypeface face)
    {
        Name = name;
        this.face = face;
        whole = new(face, 1000) { Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true };
        Ascent = -whole.Metrics.Ascent / 1000;
        Descent = whole.Metrics.Descent / 1000;
    }

    public static Font Regular => All["Inter-Regular"];
    public static Font Bold => All["Inter-Bold"];
    private static Dictionary<string, Font> All => all.Value;

    /// <summary>Above and below the line the letters stand on, for a size of 1.</summary>
    internal float Ascent { get; }
    internal float Descent { get; }
    internal SKTypeface Face => face;

    internal (ushort Glyph, float Advance) Letter(Rune letter)
    {
        if (letters.TryGetValue(letter.Value, out var known)) return known;
        var glyph = whole.GetGlyph(letter.Value);
        Span<float> widths = stackalloc float[1];
        whole.GetGlyphWidths([glyph], widths, []);
        return letters[letter.Value] = (glyph, widths[0] / 1000);
    }

    internal bool Has(Rune letter) => Letter(letter).Glyph != 0;

    /// <summary>Lets another core read them while the window opens. However soon the program ends, it waits for that: Skia would crash.</summary>
    internal static void ReadAhead()
    {
        var reading = Task.Run(() => all.Value);
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Task.WaitAny(reading);
    }

    /// <summary>Makes them known as resources.</summary>
    internal static void Define()
    {
        foreach (var weight in weights) Resources.Define(Folder + weight, () => All[weight]);
    }

    /// <summary>Inter, out of the package it comes in.</summary>
    private static Dictionary<string, Font> ReadAll()
    {
        using var package = Assembly.GetExecutingAssembly().GetManifestResourceStream("Fonts")!;
        var bytes = new byte[package.Length];
        package.ReadExactly(bytes);
        using var assets = Assembly.Load(bytes).GetManifestResourceStream("!AvaloniaResources")!;
        using var reader = new BinaryReader(assets);

        // First an index: its length, a version, the number of files, then path, place and size of each.
        var index = reader.ReadInt32() + sizeof(int);
        reader.ReadInt32();
        var files = new (string Path, int Place, int Size)[reader.ReadInt32()];
        for (var i = 0; i < files.Length; i++) files[i] = (reader.ReadString(), reader.ReadInt32(), reader.ReadInt32());

        var fonts = new Dictionary<string, Font>();
        foreach (var (path, place, size) in files)
        {
            if (!path.EndsWith(".ttf")) continue;
            assets.Position = index + place;
            var name = Path.GetFileNameWithoutExtension(path);
            fonts[name] = new(name, SKTypeface.FromData(SKData.CreateCopy(reader.ReadBytes(size))));
        }
        return fonts;
    }
}
