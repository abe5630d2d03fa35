namespace Zumel.Tests;

/// <summary>The boy's cooking, done for him.</summary>
internal static class Meals
{
    /// <summary>A full pot of borscht, ready at once.</summary>
    public static BorschtCooking CookBorscht()
    {
        Chores.CookSoup();
        return Chores.Pot;
    }

    /// <summary>Two skewers, ready at once: doused in time, or black.</summary>
    public static BrazierCooking GrillShashlik(bool burns = false)
    {
        var brazier = Scenes.Find<BrazierCooking>()!;
        for (var i = 0; i < BrazierCooking.MaximumLogs; i++) brazier.AddLog();
        brazier.Simulate(brazier.cookingSeconds);
        if (burns) brazier.Simulate(brazier.SecondsRemaining);
        else brazier.Extinguish();
        return brazier;
    }
}
