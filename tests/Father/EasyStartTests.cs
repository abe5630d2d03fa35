/*
 * Tests how the father's wishes, lessons and moods depend on the number of path pieces cleared. No
 * snow is shovelled: Clear raises the event of the snow with a piece number, and the tests watch
 * what follows in his state and in the text on the pages. Pieces are cleared in order from 1,
 * since the rules turn on the tenth and on each eighth. The long tests step frames of 0.1 s and
 * gather what they see in lists, which are judged at the end.
 */
namespace Zumel.Tests;

/// <summary>On Easy the boy has his hands free for the first ten pieces of path, and after them one wish of his father's at a time.</summary>
public sealed class EasyStartTests : FatherTests
{
    private const float SlowFrame = 0.1f;           // s
    private const float Breath = 20;                // s, at least, from one wish to the next
    private const int Tenth = 10;

    private protected override GameOptions Options => new() { Draws = false, Language = "ru" };

    /// <summary>
    /// Two frames follow the event, so that whatever answers it a frame later has happened before
    /// the caller looks.
    /// </summary>
    private void Clear(int piece)
    {
        var snow = Scenes.Find<DaruzSnow>()!;
        snow.ShovelBlockCleared.Call((snow, piece, default, Boy));
        Game.Frames(2);
    }

    /// <summary>
    /// A lesson counts as read when some label on the pages shows exactly its line.
    /// </summary>
    private static bool Reads(Lesson lesson) => Interface.Pages.Seen().Any(label => label.Drawn == Lessons.LineFor(lesson));

    /// <param name="over">Seconds into the run, when the boy clears the tenth piece or his father has waited long enough.</param>
    [Theory, InlineData(150, true), InlineData(480, false)]
    public void He_wants_nothing_before_the_tenth_piece_or_the_eighth_minute_and_then_one_thing_after_another(int over, bool clearsTenth)
    {
        Begin(GameDifficulty.Easy, isPeaceful: true, asksForHelp: true);
        PutBoy(new(10, 0.1f, -95));
        for (var piece = 1; piece < Tenth; piece++) Clear(piece);
        var mood = Mood.Mood;
        List<(string What, double From, double To)> wishes = [];
        // Ends with the wish for meat, or 400 s after the start of the wishes; in that case the
        // check of the last wish fails.
        while (!wishes.Exists(wish => wish.What == "meat") && Run.ElapsedSeconds < over + 400)
        {
            Game.Frames(1, SlowFrame);
            // Before the set time his mood may not move at all. After it the tenth piece is
            // cleared once, in the case that wants it; in the other the count stays at nine and
            // time alone must bring the wishes.
            if (Run.ElapsedSeconds < over) Assert.Equal(mood, Mood.Mood);
            else if (clearsTenth && Dad.Mood.Director!.ClearedPathBlockCount < Tenth) Clear(Tenth);
            // The call is read from his state, the other two from what the player sees on the
            // page.
            Note("call", Dad.KeepingCarePromise);
            Note("soup", Reads(Lesson.SoupEaten));
            Note("meat", Reads(Lesson.MeatWanted));
        }
        Assert.Equal("soup", wishes[0].What);
        Assert.InRange(wishes[0].From, over, over + 10);
        Assert.Equal("meat", wishes[^1].What);
        // From the end of one wish to the start of the next. Two at the same time would give a gap
        // near or below zero and fail.
        foreach (var (wish, next) in wishes.Zip(wishes.Skip(1))) Assert.InRange(next.From - wish.To, Breath, 300);

        // Joins sightings into spans: the same wish seen less than 1 s after its last sighting
        // lengthens the entry, anything else starts a new one. Seen at 150.0, 150.1 and 150.2 it
        // is one wish from 150.0 to 150.2; seen again at 160 it is a second.
        void Note(string what, bool isWanted)
        {
            if (!isWanted) return;
            var now = Run.ElapsedSeconds;
            if (wishes.Count > 0 && wishes[^1].What == what && now - wishes[^1].To < 1) wishes[^1] = wishes[^1] with { To = now };
            else wishes.Add((what, now, now));
        }
    }

    [Theory, InlineData(GameDifficulty.Easy), InlineData(GameDifficulty.Normal)]
    public void Soon_after_the_tenth_piece_he_reads_once_what_a_chase_is_about_and_what_the_round_sign_means(GameDifficulty difficulty)
    {
        Begin(difficulty, isPeaceful: true);
        Mood.SetMood(60);
        PutBoy(new(10, 0.1f, -95));
        for (var piece = 1; piece < Tenth; piece++) Clear(piece);
        Game.Seconds(20);
        // Nine pieces and 20 s are not enough, so the lessons below are owed to the tenth.
        Assert.False(Reads(Lesson.WhatAngers));
        Clear(Tenth);
        List<Lesson> read = [];
        // A lesson is noted when it differs from the one noted last, so staying on the page counts
        // once, while coming back after another would show as a repeat.
        for (var end = Time.Now + 60; Time.Now < end; Game.Frames(1, SlowFrame))
            foreach (var lesson in new[] { Lesson.WhatAngers, Lesson.HowToEscape, Lesson.RoundSign })
                if (Reads(lesson) && (read.Count == 0 || read[^1] != lesson)) read.Add(lesson);
        // The two rules of the chase are for Easy; on Normal the round sign must come alone.
        Lesson[] rules = difficulty == GameDifficulty.Easy ? [Lesson.WhatAngers, Lesson.HowToEscape] : [];
        Assert.Equal([.. rules, Lesson.RoundSign], read);
    }

    [Fact]
    public void His_mood_rises_with_every_eighth_piece_and_he_praises_the_tenth()
    {
        Begin(GameDifficulty.Easy);
        Mood.SetMood(60);
        List<int> rewarded = [];
        var piece = 0;
        // Notes which piece was being cleared when the change came, which is why piece is raised
        // before Clear and not after.
        Dad.Mood.Director!.Changed.Add(_ => rewarded.Add(piece));
        while (piece < 16)
        {
            piece++;
            Clear(piece);
            // He must call at the tenth and at none before it; later pieces are not checked, as
            // the call may still be going on.
            if (piece <= Tenth) Assert.Equal(piece == Tenth, Dad.CallingForHelp);
        }
        Assert.Equal([8, 16], rewarded);
    }

    [Theory, InlineData(9), InlineData(10)]
    public void Soup_that_is_gone_when_he_comes_for_it_angers_him_only_after_the_tenth_piece(int pieces)
    {
        Begin(GameDifficulty.Easy, isPeaceful: true);
        PutBoy(new(10, 0.1f, -95));
        for (var piece = 1; piece <= pieces; piece++) Clear(piece);
        // The soup may vanish only when he is already on his way, or he would not set out for it.
        Game.Until(() => Dad.CurrentActivity == DadActivityKind.Borscht && Dad.Phase == DadPhase.Walking, within: 90);
        Dad.CareSoup!.ClearRecipe();
        var isCross = false;
        Game.Until(() =>
        {
            // Kept once true, so that a short fit of stomping counts even if it is over before he
            // turns to something else.
            isCross |= Dad.Stomp.stomping;
            return Dad.CurrentActivity != DadActivityKind.Borscht;
        }, within: 60);
        Assert.Equal(pieces == Tenth, isCross);
    }
}
