namespace Zumel.Tests;

public sealed class SceneTests : IDisposable
{
    private readonly TestGame game = new(new() { Draws = false });
    private readonly List<string> calls = [];

    public void Dispose() => game.Dispose();

    private sealed class Inhabitant : Component
    {
        public List<string> Calls = [];
        protected override void Created() => Calls.Add($"{Name} created");
        protected override void FirstFrame() => Calls.Add($"{Name} first");
        protected override void Disabled()
        {
            Calls.Add($"{Name} disabled {Scenes.IsUnloading}");
            Scenes.Active.Create("too late").Add(new Inhabitant { Calls = Calls });
        }
        protected override void Destroyed() => Calls.Add($"{Name} destroyed");
    }

    private void Define(string name, int pieces = 1) => Scenes.Define(name, scene => Build(scene, name, pieces));

    private IEnumerable<float> Build(Scene scene, string name, int pieces)
    {
        for (var i = 1; i <= pieces; i++)
        {
            scene.Create(name).Add(new Inhabitant { Calls = calls });
            yield return (float)i / pieces;
        }
    }

    private void Expect(string expected)
    {
        Assert.Equal(expected, string.Join(", ", calls));
        calls.Clear();
    }

    [Fact]
    public void The_old_one_goes_before_the_new_one_wakes_and_what_is_kept_goes_over()
    {
        Scenes.Loaded.Add(scene => calls.Add($"loaded {scene.Name}"));
        Define("yard");
        Define("hill");
        Assert.True(Scenes.Load("yard"));
        Expect("");
        game.Frames(2);
        Expect("yard created, loaded yard, yard first");

        var kept = Scenes.Active.Create("kept");
        kept.Add(new Inhabitant { Calls = calls });
        Scenes.Keep(kept);
        Scenes.Load("hill");
        game.Frames(2);
        Expect("kept created, kept first, yard disabled True, yard destroyed, hill created, loaded hill, hill first");
        Assert.True(kept.IsActive && Scenes.FindObject("kept") == kept && Scenes.FindObject("yard") == null);
    }

    [Fact]
    public void A_slow_load_grows_while_the_old_scene_goes_on_and_waits_for_leave()
    {
        Define("yard", pieces: 5);
        var load = Scenes.LoadSlowly("yard")!;
        load.MaySwitch = false;
        game.Frames(3);
        Assert.InRange(load.Progress, 0.4f, 0.6f);
        game.Frames(9);
        Assert.Equal((1f, false, ""), (load.Progress, load.IsDone, Scenes.Active.Name));
        Expect("");
        load.MaySwitch = true;
        game.Frames();
        Assert.Equal((true, "yard"), (load.IsDone, Scenes.Active.Name));
    }

    [Fact]
    public void One_that_cannot_be_built_leaves_the_player_where_he_was()
    {
        game.ExpectError("no wood");
        Define("yard");
        Scenes.Define("broken", _ => throw new("no wood"));
        Scenes.Load("yard");
        game.Frames();
        Scenes.Load("broken");
        game.Frames(2);
        Assert.Equal("yard", Scenes.Active.Name);
        Assert.False(Scenes.Load("nowhere"));
        Assert.Null(Scenes.LoadSlowly("nowhere"));
    }

    [Fact]
    public void Things_are_found_by_path_tag_and_type()
    {
        var house = Scenes.Active.Create("House");
        var leaf = new SceneObject("Leaf", new SceneObject("Door", house) { IsEnabled = false });
        leaf.AddTag("wood");
        var who = leaf.Add<Inhabitant>();
        Assert.Equal([leaf, leaf, leaf], [Scenes.FindObject("House/Door/Leaf"), Scenes.FindObject("Door/Leaf"), Scenes.FindObject("Leaf")]);
        Assert.Null(Scenes.FindObject("House/Leaf"));
        Assert.Equal([leaf], Scenes.Tagged("wood"));
        Assert.Null(Scenes.Find<Inhabitant>());
        Assert.Same(who, Scenes.Find<Inhabitant>(inactiveToo: true));
    }
}
