namespace Zumel.Tests.Pictures;

/// <summary>The cushion is laid, he sits down on it and scolds, and it is found flat.</summary>
internal sealed class CushionStrip : Strip
{
    protected override void Play()
    {
        Begin(GameDifficulty.Ghost);
        RestAt(DadActivityKind.LaptopTanks);
        var chores = new Chores(Game);
        chores.Give("whoopee_cushion");
        chores.FaceSofa();
        Shoot();
        chores.Use();
        Shoot();
        chores.Face(new(0.5f, 0.8f, -6.2f), FoodPranks.OnSofa + Vector3.Up * 0.6f);
        Dad.TestTV();
        ShootAt("HouseTVSit", 0.5f);
        Game.Until(() => Dad.IsWatchingTelevision);
        Game.Seconds(0.4f);
        Shoot(2, apart: 0.9f);
        RestAt(DadActivityKind.LaptopTanks);
        chores.FaceSofa();
        Shoot();
    }
}
