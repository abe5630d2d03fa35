namespace Zumel.Tests;

public sealed class CushionTests : FoodPrankTests
{
    private static WhoopeeCushionSeat Seat => Scenes.Find<WhoopeeCushionSeat>()!;

    private WhoopeeCushion LayIt()
    {
        RestAt(DadActivityKind.LaptopTanks);
        Hands.FaceSofa();
        Assert.Equal("Можно что-то подложить", Chores.Prompt);
        Hands.Give(WhoopeeCushionSeat.ItemId);
        Game.Frames(2);
        Assert.Contains("Положить", Chores.Prompt);
        Hands.Use();
        return Seat.Placed!;
    }

    [Fact]
    public void It_sounds_once_under_him_goes_flat_and_comes_back_inflated_when_he_has_left()
    {
        Begin();
        var cushion = LayIt();
        var full = cushion.visual!.LocalScale;
        Dad.TestTV();
        CostsAndPays(() => cushion.Spent);
        Assert.True(Seat.audioSource!.IsPlaying);
        Game.Seconds(0.26f);
        Assert.Equal(0.22f * full.Y, cushion.visual.LocalScale.Y, 0.001f);
        Game.Until(() => Dad.Voice.SaysOneOf(Dad.cushionReactions), within: 1);

        Hands.LookAt(FoodPranks.OnSofa + Vector3.Forward * 1.1f);
        Hands.Use();
        Assert.Equal("Диван занят", Chores.Prompt);
        Assert.Same(cushion, Seat.Placed);

        Mood.SetMood(80);
        RestAt(DadActivityKind.LaptopTanks);
        RestAt(DadActivityKind.Television);
        Assert.Equal(80, Mood.Mood);

        RestAt(DadActivityKind.LaptopTanks);
        Hands.FaceSofa();
        Assert.Contains("Взять", Chores.Prompt);
        Hands.Use();
        Assert.Equal((WhoopeeCushionSeat.ItemId, full, false), (Chores.Held, cushion.visual.LocalScale, cushion.Spent));
    }

    [Fact]
    public void With_full_pockets_it_stays_on_the_sofa()
    {
        Begin(GameDifficulty.Ghost);
        var cushion = LayIt();
        foreach (var id in new[] { "hammer", "potato", "cabbage", "firewood", "snow_shovel" }) Hands.Give(id);
        Hands.Use();
        Assert.StartsWith("Нет места в инвентаре", Chores.Prompt);
        Assert.Same(cushion, Seat.Placed);
    }

    [Fact]
    public void Hit_just_as_it_sounds_he_does_not_go_on_minding_it()
    {
        Begin();
        var cushion = LayIt();
        Dad.TestTV();
        Game.Until(() => cushion.Spent, within: 30);
        Dad.ReceiveSnowball(Boy.Object);
        Assert.False(Dad.TelevisionWarningOwnsAttention);
    }
}
