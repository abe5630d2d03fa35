namespace Zumel.Tests.Pictures;

/// <summary>His borscht from the pot to the spoon and back, as a boy in the kitchen sees it.</summary>
internal sealed class SoupMealStrip : Strip
{
    protected override void Play()
    {
        Begin(GameDifficulty.Ghost);
        Meals.CookBorscht();
        Dad.TestSoup();
        Watch(new(11.4f, 3.1f, -8.6f), new(11.4f, 2.6f, -11.1f), 56);
        ShootAt("HouseSoupTakeBowl", 0.54f);
        ShootAt("HouseSoupServe", 0.34f);
        ShootAt("HouseSoupServe", 0.74f);
        Watch(new(12, 3, -6), new(9.2f, 2.3f, -7), 56);
        ShootIn("Отодвигает стул", 0.7f);
        ShootAt("HouseSoupPutBowl", 0.63f);
        ShootAt("HouseSoupEat", 0.14f);
        Watch(new(8.4f, 3, -4.9f), new(9.4f, 2.7f, -6.7f));
        ShootAt("HouseSoupEat", 0.52f);
        ShootAt("HouseSoupEat", 0.82f);
        ShootAt("HouseSoupTakeEmptyBowl", 0.8f);
    }
}
