/*
 * Smashes a jar for its pickle, then spoils the soup directly and has the father eat it, so the
 * second half does not depend on the first. The later shots wait for his states, which are matched
 * by their exact text.
 */
namespace Zumel.Tests.Pictures;

/// <summary>A jar is smashed and gives a pickle. With that in his soup he grips his belly and dashes to the outhouse.</summary>
internal sealed class PickleStrip : Strip
{
    protected override void Play()
    {
        Begin(GameDifficulty.Ghost);
        // A chance of 1 makes the drop certain.
        ProxyScriptsManager.Active!.rottenPickleDropChance = 1;
        var chores = new Chores(Game);
        // The second jar found is used, so the scene must hold at least two.
        var jar = Scenes.FindAll<BreakablePreserveJar>()[1];
        chores.Give("hammer");
        chores.FaceJar(jar);
        Shoot();
        chores.Use();
        Game.Until(() => !jar.Alive);
        Game.Seconds(0.12f);
        Shoot(2, apart: 1.5f);

        chores.SpoilSoup("rotten_pickle");
        PutBoy(Yard.Meadow);
        Dad.TestSoup();
        Watch(new(11.8f, 3, -6), new(9.4f, 2.3f, -7.1f));
        ShootIn("Отравился борщом: схватился за живот", 0.5f);
        ShootIn("Спешно встаёт из-за стола", 0.4f);
        Game.Until(() => Dad.IsRushingToToilet);
        // The waits add up: the frames come about 0.7, 4.7 and 5.9 seconds into the dash.
        foreach (var seconds in new[] { 0.7f, 4, 1.2f })
        {
            Game.Seconds(seconds);
            WatchFather(ahead: 3.5f, aside: -1.5f);
            Shoot();
        }
        Game.Until(() => !Dad.IsRushingToToilet, within: 30);
        Game.Until(() => Dad.State == "Идёт за одеждой к вешалке", within: 60);
        Game.Seconds(3);
        WatchFather(ahead: 4, aside: 2);
        Shoot();
    }
}
