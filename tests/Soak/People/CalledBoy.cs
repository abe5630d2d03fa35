/*
 * Times the boy's errands, each in a fresh game from Begin, after Await has brought the call and
 * set him down at the chosen place. Measure lifts the limit before the call and plays the errand
 * once for each kind of person, so that their times can be compared. ComeLate leaves the limit
 * alone and plays on after it has passed, to see whether the errand still counts as completed and
 * whether he is caught.
 */
using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Soak;

/// <summary>His father calls while he is at one of the places where a boy usually works or plays. The snow lies as it fell.</summary>
internal static class CalledBoy
{
    /// <summary>
    /// No care task, so LiftLimit and Await look for it before they parse the name as a
    /// CareTaskKind.
    /// </summary>
    public const string Tool = "Tool";

    /// <summary>
    /// Both the limit that LiftLimit sets and the time that Measure notes for someone who still
    /// isn't done after the last try.
    /// </summary>
    private const float LongestErrand = 300;        // s
    private const float LongestLate = 60;           // s
    private const int Tries = 12;
    private const float SlapSeconds = 4;

    private static readonly (string Name, Vector3 Place)[] places =
    [
        ("porch", new(-7.4f, 0.9f, -10.6f)),
        ("start", new(-11, 0.3f, 1)),
        ("kitchen", new(10.4f, 0.9f, -9.5f)),
        ("meadow", new(-14, 0.3f, 9)),
        ("chopping", new(-29.5f, 0.3f, -21)),
        ("bath", new(-32.5f, 0.4f, 7.6f)),
        ("garden", new(8.3f, 0.3f, 7.8f)),
        ("brazier", new(33, 0.3f, -18.5f)),
        ("garage", new(46.5f, 0.2f, -2)),
        ("kennel", new(35, 0.3f, -43)),
        ("back gate", new(9, 0.3f, -60)),
    ];

    public static readonly string[] Errands = [.. Errand.All.Select(errand => errand.Kind.ToString()), Tool];

    public static IEnumerable<string> Places => places.Select(place => place.Name);

    /// <summary>How long a script, a person who knows the place and a newcomer need when nobody hurries them.</summary>
    public static ErrandTimes Measure(string errand, string from, GameDifficulty difficulty)
    {
        var limit = 0f;
        var seconds = new float[3];
        // 0 is the script, whose pilot gets an empty action instead of the human's, 1 knows the
        // place and 2 is the newcomer.
        for (var who = 0; who < seconds.Length; who++)
        {
            using var game = Begin(difficulty);
            limit = LiftLimit(errand);
            Await(game, errand, from);
            var human = new Human(game, () => { }) { KnowsThePlace = who == 1 };
            var pilot = new Pilot(game, who == 0 ? () => { } : human.Live) { KeepsToPaths = true };
            var began = Time.Now;
            // RunErrand may come back with the call still open, and then it is tried again. An
            // empty call counts as done.
            for (var tries = 0; tries < Tries && Human.Call != ""; tries++)
            {
                pilot.RunErrand();
                pilot.Frame();
            }
            seconds[who] = Human.Call == "" ? Time.Since(began) : LongestErrand;
        }
        return new(errand, from, limit, seconds[0], seconds[1], seconds[2]);
    }

    /// <summary>With the real limit. A person who knows the place goes on when it is over: he still holds the thing out.</summary>
    public static LateErrand ComeLate(string errand, string from, GameDifficulty difficulty)
    {
        using var game = Begin(difficulty);
        Await(game, errand, from);
        var care = Dad.Need<DadCareDirector>();
        var run = GameRunState.Active!;
        var captures = run.Captures;
        var human = new Human(game, () => { }) { KnowsThePlace = true };
        var pilot = new Pilot(game, human.Live) { KeepsToPaths = true, IsStartled = () => !care.Pending };
        var began = Time.Now;
        while (care.CanHandOver && run.Captures == captures && Time.Since(began) < LongestLate)
        {
            if (IsFree) pilot.TakeHeart();
            if (care.Pending) pilot.RunErrand();
            else if (pilot.Take(care.RequestedItem)) pilot.HandOver();
            pilot.Frame();
        }
        var took = Time.Since(began);
        // The time is already taken, so these 4 s don't count in it, but a capture that falls into
        // them still does.
        game.Seconds(SlapSeconds);
        return new(errand, from, care.State == CareTaskState.Completed, run.Captures > captures, took);
    }

    private static TestGame Begin(GameDifficulty difficulty)
    {
        // Seed and mood are fixed, so games with the same arguments start alike. The caller has to
        // dispose the game.
        var game = new TestGame(new() { Draws = false, Seed = 3 });
        GameRunContext.BeginNew(difficulty, false);
        Scenes.Load("Daruz");
        game.Until(() => GameRunState.Active != null);
        game.Frames(3);
        Dad.Opening.openingProvoked = true;
        Dad.Opening.StopWaitingForMeal();
        Dad.CareSoup!.ClearRecipe();
        Dad.Get<DadMoodState>()!.SetMood(60);
        return game;
    }

    /// <summary>Returns what it was.</summary>
    private static float LiftLimit(string errand)
    {
        // A ref, so the assignment below writes into the game itself: a limit of 90 would be
        // returned, and 300 would stand in its place.
        ref var limit = ref Dad.GarageToolQuest!.deadlineSeconds;
        if (errand != Tool) limit = ref Errand.Of(Enum.Parse<CareTaskKind>(errand)).Limit(Dad.Need<DadCareDirector>());
        var was = limit;
        limit = LongestErrand;
        return was;
    }

    private static void Await(TestGame game, string errand, string from)
    {
        if (errand == Tool) Calls.AwaitTool(game, "drill");
        else Calls.Await(game, Enum.Parse<CareTaskKind>(errand));
        // An unknown name raises no error here: Find then gives the default, which is the origin.
        var place = Array.Find(places, place => place.Name == from).Place;
        Boy.Body.Position = Walking.Nearest(place, 3, out var ground) ? ground + Vector3.Up * 0.1f : place;
        Boy.Body.Velocity = default;
    }
}
