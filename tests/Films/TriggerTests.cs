using Zumel.Tests.Interface;
using static Zumel.Tests.Interface.Visitor;

namespace Zumel.Tests;

/// <summary>The lane of the scene triggers, walked with the keys.</summary>
public sealed class TriggerTests : IDisposable
{
    private const string Line = "That's my boy! Just like me, only small.";

    private readonly TestGame game = new(new() { Scene = TriggersScene.Name, Language = "en", Draws = false });

    private static LoadingScreenManager Gears => LoadingScreenManager.instance!;

    public void Dispose() => game.Dispose();

    private void WalkUntil(Func<bool> condition, Key key = Key.W)
    {
        game.Hold(key);
        game.Until(condition, within: 20);
        game.Release(key);
    }

    private void StepInto(Component trigger)
    {
        foreach (var aside in (float[])[-2, 0])
        {
            Controller.instance!.Object.Position = trigger.Object.Position + new Vector3(0, 0.1f, aside);
            game.Frames(3);
        }
    }

    [Fact]
    public void The_walk_sets_off_every_trigger_and_ends_in_the_menu()
    {
        var opened = new List<string>();
        ExternalLinks.Browser = opened.Add;
        var sled = Scenes.Find<MoveAlongX>(inactiveToo: true)!.Object;
        var start = sled.Position;
        WalkUntil(() => sled.IsActive);
        game.Seconds(1);
        Assert.Equal(start.X + 2, sled.Position.X, 0.1f);
        WalkUntil(() => !sled.IsActive);
        WalkUntil(() => sled.IsActive, Key.S);
        Assert.Equal(start.X, sled.Position.X, 0.1f);

        var music = Scenes.Find<AudioPitchTrigger>()!.audioSource!;
        WalkUntil(() => music.Pitch > 1);
        game.Seconds(1);
        Assert.Equal(1.1f, music.Pitch, 0.01f);
        WalkUntil(() => Reads(Line));
        Assert.Equal(subTrigger.Talk, Scenes.Find<subTrigger>()!.anim!.State);
        game.Until(() => !Reads(Line));
        Assert.Equal(1.2f, music.Pitch);

        WalkUntil(() => Reads("Cabbage Racing"));
        game.Click("Cabbage Racing");
        game.Click("example.org");
        Assert.Equal(["https://example.org/cabbage", "https://example.org/"], opened);
        game.Click("Continue");
        StepInto(Scenes.Find<otcrPlayer>()!);   // it fires only once

        WalkUntil(() => Gears.IsLoading());
        var began = Time.RealNow;
        var left = Gears.gearLeft!.Object.LocalRotation;
        game.Until(() => !Gears.IsLoading());
        Assert.True(Time.RealSince(began) > 0.45f && Gears.gearLeft.Object.LocalRotation != left);
        Assert.True(Reads("Play") && !Reads("Loading") && !Input.IsMouseLocked);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_line_comes_again_unless_it_is_timed_and_only_for_the_boy(bool isTimed)
    {
        var speech = Scenes.Find<subTrigger>()!;
        speech.timeAnim = isTimed;
        speech.timer = 0.5f;
        ItemObjects.Template("cabbage").Object.Spawn(speech.Object.Position + Vector3.Up, Quaternion.Identity);
        game.Seconds(0.5f);
        Assert.False(Reads(Line));

        StepInto(speech);
        game.Seconds(0.6f);
        Assert.Equal(!isTimed, Reads(Line));
        game.Until(() => !Reads(Line) && speech.anim!.State == subTrigger.Idle);
        StepInto(speech);
        Assert.Equal(!isTimed, Reads(Line));
    }

    [Fact]
    public void The_gears_go_when_a_scene_cannot_be_loaded_and_the_first_manager_stays()
    {
        var first = Gears;
        game.ExpectError("could not be");
        Scenes.Define("Broken", _ => throw new InvalidDataException("No ground."));
        foreach (var load in (Action[])[() => first.LoadScene(99), () => first.LoadScene("Broken"), () => first.LoadScene(TriggersScene.Name)])
        {
            load();
            first.LoadScene(MainMenuScene.Name);        // too late
            game.Until(() => !first.loadingCanvas!.IsActive);
            Assert.Equal(TriggersScene.Name, Scenes.Active.Name);
        }
        Assert.Same(first, Assert.Single(Scenes.FindAll<LoadingScreenManager>()));
    }
}
