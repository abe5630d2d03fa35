using System.Reflection;

namespace Zumel.Tests;

/// <summary>What tests rely on: each game begins as if it were the first.</summary>
public class TestGameTests
{
    private static IEnumerable<PropertyInfo> Settings => typeof(Component).Assembly.GetExportedTypes()
        .Where(t => t is { IsAbstract: true, IsSealed: true })
        .SelectMany(t => t.GetProperties(BindingFlags.Static | BindingFlags.Public))
        .Where(p => p.SetMethod is { IsPublic: true });

    [Fact]
    public void No_setting_of_the_engine_reaches_into_the_next_game()
    {
        string[] Read() => [.. Settings.Select(p => $"{p.DeclaringType!.Name}.{p.Name} = {p.GetValue(null)}")];

        string[] first;
        using (new TestGame(new() { Draws = false }))
        {
            first = Read();
            foreach (var setting in Settings) setting.SetValue(null, Other(setting.GetValue(null), setting.PropertyType));
            Assert.All(first.Zip(Read()), pair => Assert.NotEqual(pair.First, pair.Second));
        }
        using (new TestGame(new() { Draws = false })) Assert.Equal(first, Read());
    }

    [Fact]
    public void Nobody_goes_on_listening_in_the_next_game()
    {
        static void Listen<T>(T value) => throw new("still here");
        using (new TestGame(new() { Draws = false }))
        {
            Scenes.Loaded.Add(Listen);
            Log.Written.Add(Listen);
            Label.TextChanged.Add(Listen);
            Screen.Resized.Add(() => Listen(0));
            Scenes.Active.Create("worker").Add<Canvas>().Run(Endless(), Listen);
        }
        using var game = new TestGame(new() { Draws = false });
        Scenes.Define("next", _ => []);
        Scenes.Load("next");
        game.Resize(50, 50);
        game.Frames();
        Ui.Create<Label>(Scenes.Active.Create("canvas").Add<Canvas>().Object, "label").Text = "new";
        Log.Info("nobody hears this");
        game.Frames();
    }

    private static Steps Endless()
    {
        while (true) yield return Wait.Frame;
    }

    private static object? Other(object? value, Type type) => value switch
    {
        bool on => !on,
        float number => number + 0.25f,
        Vector3 vector => vector + Vector3.One,
        Color color => color with { R = color.R + 0.25f },
        QualitySettings quality => quality with { Samples = quality.Samples + 1 },
        Mood mood => mood with { Rim = mood.Rim + Vector4.One },
        null when type == typeof(UiComponent) => Ui.Create<Picture>(Scenes.Active.Create("canvas"), "picture"),
        _ => throw new NotSupportedException($"Say here what else a {type.Name} may be."),
    };

    [Fact]
    public void Static_fields_get_their_first_values_back_in_place()
    {
        var state = new StaticState(typeof(Changeable).Assembly);
        var names = Changeable.Names;
        Changeable.Count = 9;
        Changeable.Names["x"] = [2];
        Changeable.Names["a"].Add(3);
        Changeable.Places.Add(4);
        Changeable.Buffer[0] = "old";
        Changeable.Heard.Add(() => { });
        Changeable.Lazy = [1];
        var thrown = Changeable.Chance.Range(0, 1000);
        state.Restore();

        Assert.Equal((3, 1, 0, null, null), (Changeable.Count, names.Count, Changeable.Places.Count, Changeable.Buffer[0], Changeable.Lazy));
        Assert.Equal([1], Changeable.Names["a"]);
        Assert.False(Changeable.Names.ContainsKey("x"));
        Assert.Equal(thrown, Changeable.Chance.Range(0, 1000));
    }

    private static class Changeable
    {
        public static readonly Dictionary<string, List<int>> Names = new() { ["a"] = [1] };
        public static readonly HashSet<int> Places = [];
        public static readonly string?[] Buffer = new string?[4];
        public static readonly Signal Heard = new();
        public static readonly Dice Chance = new(1);
        public static int Count = 3;
        public static int[]? Lazy;
    }
}
