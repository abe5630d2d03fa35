namespace Zumel.Tests.Pictures;

/// <summary>He spits, sweeps the bowl off the table, pours the pot out and throws it down.</summary>
internal sealed class SpoiledSoupStrip : Strip
{
    protected override void Play()
    {
        Begin(GameDifficulty.Ghost);
        new Chores(Game).SpoilSoup("toilet_poop");
        PutBoy(Yard.Meadow);
        Dad.TestSoup();
        Watch(new(11.9f, 2.9f, -5.5f), new(9.2f, 2.4f, -6.5f));
        ShootIn("Пробует испорченный борщ и плюётся", 0.42f);
        Watch(new(6.1f, 3, -8.6f), new(8.4f, 1.9f, -6.3f), 62);
        ShootIn("Смахивает тарелку на пол", 0.5f);
        ShootIn("Резко встаёт из-за стола", 0.15f);
        Watch(new(11.2f, 3, -8.3f), new(11.2f, 2.5f, -11.1f), 56);
        ShootIn("Хватает кастрюлю с испорченным борщом", 0.4f);
        ShootIn("Отводит кастрюлю от печи", 0.5f);
        Watch(new(6.4f, 3, -11.2f), new(9.4f, 2, -10.3f), 62);
        ShootIn("Выливает борщ на пол", 0.65f);
        Game.Seconds(0.4f);
        Shoot();
        ShootIn("Бросает пустую кастрюлю на пол", 0.3f);
        Game.Seconds(2);
        Shoot();
    }
}
