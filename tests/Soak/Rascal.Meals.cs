using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Soak;

internal sealed partial class Rascal
{
    /// <summary>
    /// Puts a meal before him, so that an hour finds him at the table and in the gazebo, and comes to watch. Now and then there is none.
    /// </summary>
    private void FeedHim()
    {
        var isSoup = dice.Chance(0.5f);
        if (dice.Chance(0.2f)) Dad.CareSoup!.ClearRecipe();
        else if (isSoup) Meals.CookBorscht();
        else Meals.GrillShashlik(burns: dice.Chance(0.25f));
        Dad.RequestActivity(isSoup ? DadActivityKind.Borscht : DadActivityKind.Shashlik);
        Watch();
        TakeHisSeat();
    }
}
