namespace Zumel.Tests;

public sealed class OuthouseTests : FatherTests
{
    private VillageDoor Door => Dad.toiletDoor!;

    private void SitDown(GameDifficulty difficulty = GameDifficulty.Normal)
    {
        Begin(difficulty);
        Mood.SetMood(70);
        PutFatherInTheYard(Dad.toiletStation!.approach!.Position);
        RestAt(DadActivityKind.Toilet);
        PutBoy(Dad.toiletStation.approach.Position + new Vector3(1, 0.1f, 0));
    }

    [Fact]
    public void He_closes_the_door_reads_and_comes_out_again()
    {
        SitDown();
        Assert.True(Door.OpenFraction < 0.02f && !Door.InteractionManagedExternally);
        Assert.True(Dad.Object.Below<DadToiletNewspaper>().Alive);
        Game.Until(() => Dad.Phase == DadPhase.Walking && Dad.CurrentActivity != DadActivityKind.Toilet, within: 40);
        Assert.True(Door.OpenFraction < 0.02f && !Door.InteractionManagedExternally);
        Assert.False(Dad.Object.Below<DadToiletNewspaper>().Alive);
    }

    [Fact]
    public void A_door_opened_on_him_is_forgiven_for_five_seconds()
    {
        SitDown();
        Door.Open();
        Game.Seconds(0.2f);
        Assert.True(Dad.Voice.IsSpeaking);
        Game.Seconds(4);
        Door.Close();
        Game.Seconds(3);
        Assert.False(Dad.aggressive);

        Door.Open();
        Game.Seconds(4.8f);
        Assert.False(Dad.aggressive);
        Game.Until(() => Dad.aggressive, within: 0.5f);
        Game.Until(() => Dad.slapSequenceActive, within: 10);
        Assert.True(Dad.Body.Position.X > Dad.toiletEntry!.Position.X);
    }

    [Fact]
    public void On_Ghost_he_reads_on_with_the_door_open()
    {
        SitDown(GameDifficulty.Ghost);
        Door.Open();
        Game.Until(() => Dad.CurrentActivity != DadActivityKind.Toilet, within: 60);
        Assert.False(Dad.aggressive);
    }
}
