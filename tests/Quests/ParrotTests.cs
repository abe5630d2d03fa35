using static Zumel.Quests.ParrotSpell.ParrotRescueQuest;
using static Zumel.Tests.FireChores;

namespace Zumel.Tests;

public sealed class ParrotTests : HouseworkTests
{
    internal static readonly Vector3 AtCage = new(6.7f, 5.5f, -13.4f);
    internal static readonly Vector3 CageLock = new(8.4f, 7.3f, -12.5f);
    private static readonly Vector3 middle = new(4.4f, 7.8f, -12.5f);

    internal static ParrotRescueQuest Quest => Scenes.Find<ParrotRescueQuest>()!;

    private void Unlock()
    {
        Chores.Give(KeyId);
        Chores.Face(AtCage, CageLock);
        Chores.Use();
        Assert.Equal(Stage.Opening, Quest.State);
    }

    /// <summary>The parrot hovers before him with the scroll, and he has no room for it.</summary>
    private void KeepItWaiting()
    {
        Unlock();
        FillPockets();
        Game.Until(() => Quest.State == Stage.AwaitingSpace, within: 12);
    }

    [Fact]
    public void The_key_lies_behind_another_door_of_the_sideboard_from_run_to_run()
    {
        HashSet<string> found = [];
        for (var seed = 0; found.Count < 4; seed++)
        {
            Assert.True(seed < 20, "The key is never in some compartment.");
            if (seed > 0) Game.Dispose();
            Begin(seed: seed, isPeaceful: true);
            Chores = new(Game);
            var key = Quest.SpawnedKey!.Object;
            if (!found.Add(key.Parent!.Name)) continue;
            Chores.Face(key.Position with { Y = 0.8f } + Vector3.Forward * 1.7f, key.Position);
            Chores.Use();
            Assert.Null(Chores.Held);
            Game.Seconds(0.6f);
            Chores.Use();
            Assert.Equal(KeyId, Chores.Held);
        }
    }

    [Theory]
    [InlineData("nothing"), InlineData("pause"), InlineData("long frames"), InlineData("capture")]
    public void The_freed_parrot_brings_the_scroll_and_lands_on_its_cage(string interruption)
    {
        BeginWork();
        var scroll = Quest.Scroll!;
        Chores.Face(AtCage, CageLock);
        Chores.Use();
        Assert.Equal(("Нужен золотой ключ от клетки", Stage.Locked), (Pockets.Prompt, Quest.State));
        Assert.False(Pockets.TryPickup(scroll, select: true));

        Unlock();
        Assert.Null(Chores.Held);
        Assert.Equal((true, false), (HasFlag("parrot_free"), HasFlag("spell_received")));
        Game.Until(() => !Quest.hanger!.IsEnabled, within: 6);
        Assert.InRange(Vector3.Distance(scroll.Object.Position, Quest.hanger!.Position), 0, 0.08f);
        Interrupt(interruption);
        Game.Until(() => Chores.Held == SpellId, within: 6);
        Assert.True(HasFlag("spell_received"));

        Game.Seconds(3.5f);
        Assert.False(Quest.pose.Flying);
        Assert.InRange(Vector3.Distance(Quest.pose.Feet, Quest.cageRoofPerch!.Position), 0, 0.02f);
    }

    [Fact]
    public void With_full_pockets_it_hovers_and_asks_every_five_seconds()
    {
        BeginWork();
        KeepItWaiting();
        Game.Frames();
        for (var i = 0; i < 2; i++)
        {
            var asked = Time.RealNow;
            Game.Until(() => Pockets.Prompt != "Освободи ячейку для заклинания", within: 2);
            Game.Until(() => Pockets.Prompt == "Освободи ячейку для заклинания", within: 5);
            Assert.InRange(Time.RealSince(asked), 4.9f, 6);
        }
        Pockets.RemoveAllItems("stick");
        Game.Until(() => Chores.Held == SpellId, within: 1.1f);
    }

    [Fact]
    public void It_reaches_him_wherever_he_can_stand_in_the_attic()
    {
        BeginWork();
        KeepItWaiting();
        var attic = Plan.Estate.Room("attic").Area;
        List<Vector3> missed = [];
        var tried = 0;
        for (var x = attic.Left + 0.6f; x < attic.Right; x += 1.24f)
            for (var z = attic.Near + 0.6f; z < attic.Far; z += 1.2f)
            {
                var place = new Vector3(x, AtCage.Y, z);
                if (Physics.OverlapCapsule(place + Vector3.Up * 0.5f, place + Vector3.Up * 2.1f, 0.42f).Length > 0) continue;
                tried++;
                Chores.Face(place, middle);
                var giveUp = Time.Now + 5;
                Game.Until(() => IsBeforeHisEyes() || Time.Now > giveUp, within: 6);
                if (!IsBeforeHisEyes()) missed.Add(place);
            }
        Assert.True(missed.Count == 0, string.Join(' ', missed));
        Assert.True(tried > 40);

        bool IsBeforeHisEyes() => Vector3.Distance(Quest.Scroll!.Object.Position, Pockets.View!.Object.Position) < 1.3f;
    }

    [Fact]
    public void It_waits_before_what_bars_its_way_but_not_for_ever()
    {
        BeginWork();
        Solids.Box(Scenes.Active.Create("Plank"), "Plank", new(5, 6, -13), new(5.2f, 9, -12));
        Unlock();
        Game.Seconds(4.5f);
        var barred = Quest.Bird.Position;
        Game.Seconds(2);
        Assert.Equal(barred, Quest.Bird.Position);
        Game.Until(() => !Quest.hanger!.IsEnabled, within: 4);
    }

    [Fact]
    public void It_talks_only_to_a_boy_whom_it_sees_upstairs_and_never_repeats_itself()
    {
        BeginWork();
        var voice = Quest.Bird.AllBelow<Speaker>().Single(speaker => speaker != Quest.pose.wings);
        Chores.MendLadder(Game);
        Chores.Use();
        Game.Until(() => !Ladder.IsOccupied, within: 15);
        Assert.Null(voice.Clip);

        Chores.Face(AtCage, CageLock);
        Game.Until(() => voice.IsPlaying, within: 1);
        for (var i = 0; i < 8; i++)
        {
            var said = voice.Clip;
            Game.Seconds(8.5f);
            Assert.Same(said, voice.Clip);
            Game.Until(() => voice.Clip != said, within: 2.1f);
        }

        var last = voice.Clip;
        Solids.Box(Scenes.Active.Create("Screen"), "Screen", new(7.5f, 5.5f, -15), new(7.7f, 9, -10));
        Game.Seconds(12);
        Assert.Same(last, voice.Clip);
    }
}
