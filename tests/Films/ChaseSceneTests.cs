namespace Zumel.Tests;

public sealed class ChaseSceneTests : IDisposable
{
    private readonly TestGame game = new(new() { Scene = ChaseScene.Name, Language = "en", Draws = false });
    private readonly DadChaseAI chaser;
    private readonly CaughtScreen screen;

    public ChaseSceneTests()
    {
        game.Frames(2);
        chaser = Scenes.Find<DadChaseAI>()!;
        screen = chaser.caughtScreen!;
    }

    private float Gap => (chaser.player!.Position - chaser.Object.Position).Flat.Length();

    public void Dispose() => game.Dispose();

    [Fact]
    public void He_runs_catches_and_the_button_begins_it_anew()
    {
        var mood = chaser.Object.Add<DadMoodState>();
        screen.Restart();       // too early
        game.Seconds(1.5f);
        Assert.Equal(5.5f, chaser.Need<Walker>().Velocity.Flat.Length(), 0.2f);
        Assert.True(mood.IsPursuing);

        var lastGap = 0f;
        game.Until(() =>
        {
            if (!chaser.Caught) lastGap = Gap;
            return chaser.Caught;
        }, within: 15);
        Assert.Equal(1.25f, lastGap, 0.2f);
        Assert.Equal((0, false, false, true), (Time.Scale, mood.IsPursuing, chaser.chaseVoice!.IsPlaying, screen.screamAudio!.IsPlaying));

        var caught = Time.RealNow;
        game.Until(() => screen.restartButton!.IsActive, within: 1);
        Assert.Equal(0.65, Time.RealNow - caught, 0.05);
        var face = chaser.ResolveScareFace()!;
        Assert.Equal((75, 0), (face.GetMorph(face.MorphIndex("Furious")), face.GetMorph(face.MorphIndex("Angry"))));
        Assert.InRange(Vector3.Distance(Camera.Main!.Object.Position, face.Skeleton!.Find(Bone.Head)!.Position), 1, 1.7f);

        game.Press(Key.Enter);
        game.Until(() => !chaser.Alive, within: 1);
        game.Frames(2);
        Assert.Equal((1, true), (Time.Scale, Controller.instance!.AcceptsGameplayInput));
        Assert.True(Scenes.Find<DadChaseAI>()!.IsPursuing);
    }

    [Fact]
    public void He_catches_nobody_through_a_wall_or_while_catching_is_off()
    {
        chaser.enableCatch = false;
        game.Until(() => Gap < 1.1f, within: 15);
        var boy = chaser.player!.Position;
        chaser.Need<Walker>().Speed = 0;
        chaser.Need<Walker>().Warp(boy + Vector3.Right * 1.1f);
        var wall = Solids.Box(Scenes.Active.Create("Wall"), "Wall", boy + new Vector3(0.6f, 0, -2), boy + new Vector3(0.65f, 4, 2));
        chaser.enableCatch = true;
        game.Frames(5);
        Assert.False(chaser.Caught);

        wall.Object.Destroy();
        game.Frames(3);
        Assert.True(chaser.Caught);
    }

    [Fact]
    public void He_calls_at_his_interval_and_never_the_same_twice_running()
    {
        chaser.enableCatch = false;
        for (var call = 0; call < 8; call++)
        {
            var last = chaser.chaseVoice!.Clip;
            var began = Time.Now;
            game.Until(() => chaser.chaseVoice.Clip != last, within: MathF.Max(chaser.phraseInterval, last!.Length) + 0.2f);
            Assert.True(Time.Since(began) > chaser.phraseInterval - 0.1f);
        }
    }

    [Fact]
    public void Beside_the_full_father_he_stays_off_and_leaves_him_his_voice()
    {
        DadChaseAI plain = null!;
        Scenes.Define("Both fathers", BuildBoth);
        Scenes.Load("Both fathers");
        game.Frames(3);
        var dad = plain.Need<DadLeisureAI>();
        Assert.Equal((false, false), (plain.IsEnabled, plain.Need<DadMoodState>().IsPursuing));
        Assert.Equal((plain.chaseVoice, plain.player), (dad.Voice.speechSource, dad.reactionPlayer));
        Assert.Equal(plain.chasePhrases, dad.angrySpeech.clips);

        IEnumerable<float> BuildBoth(Scene scene)
        {
            FilmSet.Build(scene);
            scene.Create("Walk ground").Add(WalkGround.OfYard(Plan.Estate));
            var full = FatherObjects.Build(scene, Plan.Estate);
            full.angrySpeech.clips = [];
            plain = full.Object.Add(new DadChaseAI
            {
                player = BoyObjects.Build(scene.Create("Gameplay"), Plan.Estate),
                chaseVoice = full.Object.Add<Speaker>(),
                chasePhrases = [CaughtScreen.CreateStinger()],
            });
            yield return 1;
        }
    }
}
