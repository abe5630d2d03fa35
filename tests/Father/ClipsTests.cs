using System.Text.RegularExpressions;

namespace Zumel.Tests;

/// <summary>The moves on file are those that were ordered, and those that the game asks for.</summary>
public partial class ClipsTests
{
    private static readonly string root = Path.GetDirectoryName(Resources.Folder)!;

    [GeneratedRegex("""\b(?:Play|PlayState|FadeTo|Trigger|Fire)\("([A-Z][\w/]+)"[,)]""")]
    private static partial Regex Asked();

    [Theory]
    [InlineData("father"), InlineData("boy"), InlineData("santa"), InlineData("dog"), InlineData("parrot"), InlineData("snowman")]
    public void Every_ordered_clip_has_its_length_and_marks(string who)
    {
        var clips = Resources.LoadAll<MotionClip>("motion/" + who).ToDictionary(c => c.Name);
        foreach (var line in File.ReadLines(Path.Combine(root, "art/motion", who, "clips.csv")).Skip(1))
        {
            var row = line.Split(';');
            Assert.True(clips.TryGetValue(row[0], out var clip), $"{row[0]} is missing");
            var length = row[1].Split('-').Select(float.Parse).ToArray();
            Assert.InRange(clip.Length, length[0] - 0.001f, length[1] + 0.001f);
            Assert.Equal(row[2] == "yes", clip.Loops);
            foreach (var mark in row[3].Split(',', StringSplitOptions.RemoveEmptyEntries))
            {
                var cut = mark.LastIndexOf(' ');
                var span = mark[(cut + 1)..].Split('-').Select(float.Parse).ToArray();
                var found = clip.Marks.Find(m => m.Name == mark[..cut].Trim());
                Assert.True(found.Name != null, $"{row[0]}: no mark \"{mark[..cut]}\"");
                Assert.InRange(found.Time / clip.Length * 100, span[0] - 0.1f, span[1] + 0.1f);
            }
        }
    }

    [Fact]
    public void The_father_knows_every_move_his_code_names()
    {
        var known = Resources.LoadAll<MotionClip>("motion/father").Select(c => c.Name).Append("Locomotion").ToHashSet();
        var asked = Directory.EnumerateFiles(Path.Combine(root, "src/Game"), "*.cs", SearchOption.AllDirectories)
            .SelectMany(file => Asked().Matches(File.ReadAllText(file)).Select(m => m.Groups[1].Value).Except(ClipsOfOthers(file)))
            .Distinct().ToList();
        Assert.NotEmpty(asked);
        Assert.Equal([], asked.Except(known));
    }

    /// <summary>The code in a folder named after another figure may name that figure's clips too.</summary>
    private static IEnumerable<string> ClipsOfOthers(string file) => new[] { "Snowman", "Dog", "Parrot", "Santa" }
        .Where(Path.GetRelativePath(root, file).Contains)
        .SelectMany(figure => Resources.LoadAll<MotionClip>("motion/" + figure.ToLowerInvariant())).Select(clip => clip.Name);
}
