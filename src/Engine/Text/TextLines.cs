using System.Text;

namespace Zumel.Engine;

/// <summary>A text broken into lines, for a font size of 1.</summary>
internal sealed class TextLines
{
    private const string Dots = "…";

    public readonly record struct Line(int Start, int End, float Width);

    private readonly List<Line> lines = [];

    public IReadOnlyList<Line> All => lines;
    public float Width { get; private set; }

    /// <summary>Breaks at line ends and, when it is wider than allowed, between words; a word too long for a line within itself.</summary>
    public void Break(Font font, string text, float width)
    {
        lines.Clear();
        Width = 0;
        var start = 0;
        var x = 0f;
        // where a break would fall, and how wide the line is without its last blank
        var wordStart = 0;
        var beforeWord = 0f;
        var lineEnd = 0f;
        for (var i = 0; i < text.Length;)
        {
            Rune.DecodeFromUtf16(text.AsSpan(i), out var letter, out var length);
            if (letter.Value == '\n')
            {
                Add(start, i, x);
                start = i + 1;
                wordStart = i + 1;
                x = 0;
                beforeWord = 0;
                i++;
                continue;
            }
            var advance = font.Letter(letter).Advance;
            if (letter.Value == ' ')
            {
                lineEnd = x;
                x += advance;
                i++;
                wordStart = i;
                beforeWord = x;
                continue;
            }
            if (x + advance > width && i > start)
            {
                if (wordStart > start)
                {
                    Add(start, wordStart - 1, lineEnd);
                    start = wordStart;
                    x -= beforeWord;
                }
                else
                {
                    Add(start, i, x);
                    start = i;
                    wordStart = i;
                    x = 0;
                }
                beforeWord = 0;
            }
            x += advance;
            i += length;
        }
        Add(start, text.Length, x);
    }

    private void Add(int start, int end, float width)
    {
        lines.Add(new(start, end, width));
        Width = MathF.Max(Width, width);
    }

    /// <summary>The part of a line that fits, ending in dots.</summary>
    public static string Shorten(Font font, ReadOnlySpan<char> line, float width)
    {
        var left = width - font.Letter(new('…')).Advance;
        var end = 0;
        foreach (var letter in line.EnumerateRunes())
        {
            left -= font.Letter(letter).Advance;
            if (left < 0) break;
            end += letter.Utf16SequenceLength;
        }
        return string.Concat(line[..end].TrimEnd(), Dots);
    }
}
