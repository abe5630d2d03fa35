namespace Zumel.Tests;

/// <summary>Brings the father to the moment in which he calls for the boy. For tests, pages and pictures alike.</summary>
internal static class Calls
{
    private static DadLeisureAI Dad => Scenes.Find<DadLeisureAI>()!;

    /// <summary>Where a boy stands who holds out a tool.</summary>
    public static Vector3 BesideTheBonnet => Dad.Object.PointToWorld(new(1.9f, 0.1f, 0.2f));

    /// <summary>He sits down where he needs this, and calls for it.</summary>
    public static void Await(TestGame game, CareTaskKind kind)
    {
        var dad = Dad;
        var care = dad.Need<DadCareDirector>();
        care.IsEnabled = false;
        if (kind == CareTaskKind.Towel) FatherTests.WarmTheBath();
        dad.testActivity = DadCareDirector.ActivityFor(kind);
        dad.RunTestActivity();
        game.Until(() => !care.InStartupGrace && dad.CanOfferCareTaskFor(dad.testActivity), within: 240);
        dad.forceTestActivity = false;
        care.IsEnabled = true;
        dad.GarageToolQuest!.IsEnabled = true;
        Assert.True(care.Offer(kind));
        AwaitCard(game);
    }

    /// <summary>He opens the bonnet and calls for the tool of this name.</summary>
    public static void AwaitTool(TestGame game, string name)
    {
        var dad = Dad;
        var help = dad.GarageToolQuest!;
        var all = help.tools;
        help.tools = all.FindAll(tool => tool.ItemId.EndsWith(name));
        help.IsEnabled = true;
        help.Care.IsEnabled = false;
        dad.testActivity = DadActivityKind.GarageRepair;
        dad.garageTestTask = DadGarageTask.Engine;
        dad.RunTestActivity();
        game.Until(() => help.IsPending, within: 240);
        dad.forceTestActivity = false;
        help.Care.IsEnabled = true;
        help.tools = all;
        AwaitCard(game);
    }

    /// <summary>The card with his wish never lies over his mood.</summary>
    public static void AwaitCard(TestGame game)
    {
        for (var frame = 0; frame < 20; frame++)
        {
            game.Frames();
            Assert.DoesNotContain(Interface.Pages.Faults(LangController.Language.Rus), fault => fault.EndsWith("overlap"));
        }
    }
}
