using Zumel.Tests.Soak;

namespace Zumel.Tests;

/// <summary>The last steps of the three escapes, by keys and mouse. The answer is the film, which has just begun.</summary>
internal static class Getaways
{
    public static YardEnding ThroughTheGate(TestGame game)
    {
        var boy = new Chores(game);
        boy.SendFatherAway();
        boy.OpenGate(game);
        boy.LookAt(Breakout.Outside + Vector3.Up * 2);
        game.Hold(Key.W);
        game.Until(() => Breakout.Gate.Escaped, within: 5);
        game.Release(Key.W);
        return Scenes.Find<YardEnding>()!;
    }

    public static YardEnding WithTheSnowman(TestGame game)
    {
        var boy = new Chores(game);
        boy.SendFatherAway();
        var snowman = Snowmen.Wake(new(-12, 0, 9)).Object;
        boy.Face(snowman.Position + new Vector3(0, 0.3f, 3), snowman.Position + Vector3.Up * 1.8f);
        boy.Use();
        game.Click(Scenes.FindAll<Button>().Find(button => button.Name == "Escape")!);
        game.Until(() => SnowmanDialogue.OpenDialogue == null, within: 1);
        return Scenes.Find<YardEnding>()!;
    }

    /// <summary>On Ghost, where nobody stops the car.</summary>
    public static ZhiguliRoadCutscene ByCar(TestGame game)
    {
        var boy = new Chores(game);
        boy.Face(Joyride.Beside(CarEntrySide.Driver), Joyride.Theft.doorHandle!.Position);
        boy.Give(CarEscapeDirector.KeyId);
        var pilot = new Pilot(game, () => { });
        pilot.Board();
        pilot.AwaitSeat();
        pilot.TurnKey();
        game.Until(() => Scenes.Find<ZhiguliRoadCutscene>() != null, within: 30);
        return Scenes.Find<ZhiguliRoadCutscene>()!;
    }
}
