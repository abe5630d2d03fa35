namespace Zumel.Tests;

/// <summary>Brings the father to the moment in which he calls for the boy. For tests, pages and pictures alike.</summary>
internal static class Calls
{
    private static DadLeisureAI Dad => Scenes.Find<DadLeisureAI>()!;

    /// <summary>He sits down where he needs this, and calls for it.</summary>
    public static void Await(TestGame game, CareTaskKind kind)
    {
        var dad = Dad;
        var care = dad.Need<DadCareDirector>();
        care.IsEnabled = false;
        dad.testActivity = DadCareDirector.ActivityFor(kind);
        dad.RunTestActivity();
        game.Until(() => !care.InStartupGrace && dad.CanOfferCareTaskFor(dad.testActivity), within: 240);
        dad.forceTestActivity = false;
        care.IsEnabled = true;
        dad.GarageToolQuest!.IsEnabled = true;
        Assert.True(care.Offer(kind));
        game.Frames();
    }
}
