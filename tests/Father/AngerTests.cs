using Zumel.World;

namespace Zumel.Tests;

public sealed class AngerTests : FatherTests
{
    private static readonly Vector3 onPath = new(-10.5f, 0, 10);

    /// <summary>Both on open snow, out of each other's reach.</summary>
    private void Meet(float distance)
    {
        PutFatherInTheYard(onPath);
        PutBoy(onPath + new Vector3(0, 0.1f, distance));
    }

    [Fact]
    public void A_snowball_costs_four_pays_fifteen_and_starts_a_chase()
    {
        Begin();
        Meet(14);
        Dad.ReceiveSnowball(Boy.Object);
        Assert.Equal(36, Mood.Mood, 0.01f);
        Assert.Equal(15, Run.CoinsEarned);
        Game.Until(() => Dad.IsPursuingPlayer, within: 1);
        Game.Frames(1);
        Assert.Equal(21.3f, Dad.AggressionSecondsLeft, 0.1f);

        var left = Dad.AggressionSecondsLeft;
        Dad.ReceiveSnowball(Boy.Object);
        Game.Frames(1);
        Assert.Equal(left + 2.75f, Dad.AggressionSecondsLeft, 0.2f);
    }

    [Fact]
    public void Three_hits_in_ten_make_him_flinch()
    {
        Begin();
        Meet(14);
        var flinches = 0;
        for (var i = 0; i < 200; i++)
        {
            Game.Seconds(1.6f);
            Mood.SetMood(60);
            Meet(14);
            Dad.ReceiveSnowball(Boy.Object);
            if (Dad.LastImpactStaggered) flinches++;
        }
        Assert.InRange(flinches, 35, 85);
    }

    [Fact]
    public void He_gives_up_on_a_boy_who_stays_out_of_sight_and_goes_back_to_what_he_did()
    {
        Begin();
        RestAt(DadActivityKind.LaptopTanks);
        Dad.ReceiveSnowball(Boy.Object);
        PutBoy(new(-20, 0.1f, -60));
        Game.Until(() => Dad.aggressive, within: 5);
        Game.Until(() => Dad.State == "Переводит дух после погони", within: 40);
        Game.Until(() => !Dad.aggressionBusy, within: 4);
        Assert.Equal(3, Run.RemainingLives);
        Game.Until(() => Dad.CurrentActivity == DadActivityKind.LaptopTanks && Dad.Phase == DadPhase.Resting, within: 60);
    }

    [Fact]
    public void A_complaint_is_short_and_over_when_the_errand_is_done()
    {
        Begin();
        Mood.SetMood(60);
        Meet(14);
        Assert.True(Dad.StartCareComplaint(Boy.Object.Position, declined: false));
        Game.Until(() => Dad.IsPursuingPlayer, within: 1);
        Assert.InRange(Dad.AggressionSecondsLeft, 11, 12);
        Dad.SootheCareComplaint();
        Assert.False(Dad.aggressive);

        Game.Seconds(2);
        Meet(14);
        Assert.True(Dad.StartCareComplaint(Boy.Object.Position, declined: true));
        Dad.ReceiveSnowball(Boy.Object);
        Game.Seconds(0.2f);
        Dad.SootheCareComplaint();
        Assert.True(Dad.aggressive);
    }

    [Fact]
    public void On_Ghost_he_only_complains_but_a_heavy_hit_fells_him()
    {
        Begin(GameDifficulty.Ghost);
        Meet(5);
        Dad.ReceiveSnowball(Boy.Object);
        Game.Seconds(0.1f);
        Assert.False(Dad.aggressionBusy);
        Assert.True(Dad.Voice.IsSpeaking);

        Game.Seconds(2);
        Assert.True(Dad.ReceiveThrownImpact(1, 1, knockDown: true, 0.65f, 3, Vector3.Forward, Boy.Object));
        Assert.Equal("Сбит капустой с ног", Dad.State);
        Game.Until(() => Dad.Phase == DadPhase.Walking, within: 8);
        Assert.False(Dad.aggressive);
    }

    [Fact]
    public void In_the_first_minute_a_boy_in_the_house_is_sent_out_once_and_then_chased()
    {
        Begin(isPeaceful: true);
        RestAt(DadActivityKind.Television);
        PutBoy(Dad.Body.Position + Dad.Body.Forward * 5 + Dad.Body.Right * 2);
        Game.Seconds(2.8f);
        Assert.False(Dad.aggressive);
        Game.Until(() => Dad.aggressive, within: 0.5f);
    }

    [Fact]
    public void He_comes_for_a_boy_who_rolls_snow_instead_of_clearing_it()
    {
        Begin();
        Mood.SetMood(80);
        Assert.True(Boy.Need<PlayerInventory>().TryGrantStack(ItemObjects.Template("snowball"), 4, 7));
        Meet(12);
        Game.MoveMouse(new(0, -175));
        Game.Frames(3);
        Game.Press(Key.R);
        Game.Frames(2);
        Game.Press(Key.E);
        Assert.Equal(SnowmanActivity.ActivityMode.Rolling, Boy.Need<SnowmanActivity>().Mode);

        Dad.Object.Rotation = Rotation.Look((Boy.Object.Position - Dad.Body.Position).Flat);
        Game.Until(() => Dad.aggressive, within: 1);
        Assert.StartsWith("rolling", Dad.Voice.speechSource.Clip!.Name);
    }
}
