using Zumel.Tests.Interface;
using Zumel.Tests.Soak;
using static Zumel.Tests.Interface.Visitor;
using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Roads;

/// <summary>
/// A boy who wants one of the endings. He begins at the main menu with nothing stored and gets to the result sheet by
/// keys and mouse alone: nothing is put, granted or set.
/// </summary>
internal abstract class Road
{
    private const float LongestRun = 30 * 60;       // s
    private const float HuntedWithin = 22;          // m
    private const float OddFrame = 0.013f;          // s: no player's run keeps to whole fiftieths of a second

    protected TestGame Game { get; private set; } = null!;
    protected Pilot Pilot { get; private set; } = null!;

    public abstract EndingId Ending { get; }

    protected static GameRunState Run => GameRunState.Active!;
    protected static float Mood => Dad.Mood.State!.Mood;

    /// <summary>His father is after him, and near.</summary>
    protected static bool IsHunted => Dad.IsAggressive && (Dad.Body.Position - Place).Flat.Length() < HuntedWithin;

    /// <summary>His father waits for him to bring something.</summary>
    protected static bool IsCalled => Dad.Need<DadCareDirector>().Pending || Dad.GarageToolQuest!.IsPending;

    public static GameOptions Options(int seed, string language = "ru") =>
        new() { Scene = "MainMenu", Language = language, Draws = false, Seed = seed };

    /// <summary>He may act for the first time.</summary>
    protected virtual void SetOut() { }

    /// <summary>
    /// One thing, which takes from a frame to half a minute. Anything can have happened since the last one: he may lie in
    /// the snow, have lost what he held, or be hunted. So each step looks at the world anew.
    /// </summary>
    protected abstract void Step();

    /// <summary>He has all that he came for, and leaves the game as it is.</summary>
    protected virtual bool HasEnough => false;

    /// <summary>A whole run. Returns null when it was lost.</summary>
    public RunEndingResult? Travel(TestGame game, GameDifficulty difficulty, Action afterFrame)
    {
        Intros.Allow();
        Game = game;
        Pilot = new(game, afterFrame);
        BeginRun(difficulty);
        SetOut();
        while (!Run.IsFinished && !HasEnough && Run.ElapsedSeconds < LongestRun)
        {
            if (Reads("Последний шанс")) Pilot.Click("Продолжить");
            if (IsFree)
            {
                Pilot.TakeHeart();
                if (IsHunted || !Pilot.DropLateThing()) Step();
            }
            Pilot.Frame();
        }
        if (Run.Result == null) return null;
        game.Until(() => Reads(EndingCatalog.FormatTime(Run.ElapsedSeconds)), within: 120, what: "the result sheet");
        return Run.Result;
    }

    private void BeginRun(GameDifficulty difficulty)
    {
        Game.Frames(2);
        Game.Click("Играть");
        Game.Choose(EndingCatalog.DifficultyName(difficulty));
        Game.Click("Начать");
        Game.Until(() => Scenes.Find<DaruzIntro>() is { IsPlaying: true }, within: 30);
        Pilot.Wait(2);
        Pilot.Press(Key.Escape);
        Game.Until(() => IsFree, within: 30);
        Game.Frames(1, OddFrame);
    }
}
