namespace Zumel.Tests.Soak;

/// <summary>One cell of the tables that ./soak people fills.</summary>
public sealed class PeopleTests
{
    [Fact]
    public void A_person_brings_the_remote_later_than_a_script_and_a_newcomer_last()
    {
        var times = CalledBoy.Measure(nameof(CareTaskKind.Remote), "porch", GameDifficulty.Normal);
        Assert.InRange(times.Person - times.Script, 2, 6);
        Assert.InRange(times.Newcomer - times.Person, 7, 12);
        Assert.True(times.Newcomer < times.Limit);
    }

    [Fact]
    public void Who_does_everything_right_gets_away_even_in_the_steam_room() =>
        Assert.All(Enumerable.Range(0, 3), seed => Assert.True(RoomChase.Play("steamRoom", "SteamDoor", RoomChase.Inside, GameDifficulty.Normal, seed).GotAway));
}
