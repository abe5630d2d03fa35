/*
 * Carries one chase through a chain of awaited steps: leave the interrupted visit, hunt, settle
 * the outcome, capture the boy or give up, dress, and ask for the old activity again. Hunt is the
 * frame loop; it takes the way from PursuitMemory, the ice from PursuitGround and the reach from
 * DadSenses. It reports back through hasCaught, ran and memory.IsLost, so Run resets the first two
 * before it and reads them only afterwards.
 */
namespace Zumel.Leisure;

/// <summary>The whole of his anger: he breaks off, runs after the boy, catches or loses him, and goes back to what he did.</summary>
internal sealed class DadChase(DadLeisureAI dad)
{
    private const float Hurry = 2;                      // against a calm way out of his seat
    private const float Acceleration = 18, FirstCurse = 3;
    private const float RunsAt = 0.2f, Running = 0.8f, StandsAfter = 0.2f;
    private const float PatienceBelow = 0.8f, StompSeconds = 3, StompPause = 0.7f, TurnSpeed = 240;
    private const int ClothesTries = 3;
    private const float ClothesPatience = 20, ClothesPause = 2;

    private readonly PursuitMemory memory = new(dad);
    private bool hasCaught;
    private float ran;                                  // seconds

    public Steps Run(DadVisit? held)
    {
        // Copied before the visit is left and cleaned up, because the last step needs both to ask
        // for the same activity again.
        var (station, interrupted) = (dad.activeStation, dad.currentActivity);
        (hasCaught, ran) = (false, 0);
        try
        {
            if (held != null)
            {
                dad.animator!.Speed = Hurry;
                yield return Wait.For(held.LeaveInterruptedActivity(station!));
            }
            dad.CleanupActivity();

            yield return Wait.For(Hunt());
            // There is a third outcome besides caught and outrun: he was calmed, as by
            // PathWorkTruce, with the trail still warm and time left. That is no escape, and he
            // need not catch his breath.
            var isOutrun = !hasCaught && (memory.IsLost || Time.Now >= dad.Anger.Deadline);
            dad.Son.SonPursuit(begin: false, escaped: isOutrun);
            dad.Anger.CalmDown();
            dad.Body.StopAgent();

            if (hasCaught) yield return Wait.For(dad.Slap.Capture(dad.Anger.Target!));
            else
            {
                // Only real running tires him: with breathAfterRunning at 2, a chase with 1.5
                // seconds of running sends him straight back.
                if (isOutrun && dad.catchBreathSeconds > 0 && ran >= dad.breathAfterRunning) yield return Wait.For(dad.Breath.Catch());
                dad.Now(DadPhase.Returning, "Потерял игрока: возвращается к делам");
            }
            yield return Wait.For(DressAgain());
            // Must follow DressAgain, which puts back a request made in the meantime; such a
            // request wins over the interrupted activity.
            if (station is { IsAvailable: true } && dad.Schedule.requested == null) dad.Schedule.requested = interrupted;
        }
        finally
        {
            // Reached also when the steps are disposed of midway, so a broken-off chase leaves no
            // anger or chase acceleration behind.
            dad.Anger.CalmDown();
            dad.MoodPursuit.Finish(hasCaught);
            dad.Body.agent.Acceleration = dad.settings.acceleration;
        }
    }

    private Steps Hunt()
    {
        dad.Body.agent.Acceleration = Acceleration;
        dad.Anger.BeginClock();
        dad.Son.SonPursuit(begin: true);
        // Only ever brings the next speech forward: one due in 10 seconds comes in 3, one due in 1
        // second stays.
        dad.Voice.nextSpeech = Math.Min(dad.Voice.nextSpeech, Time.Now + FirstCurse);
        dad.Ground.Forget();
        dad.Truce.Forget();
        memory.Begin();
        dad.Now(DadPhase.Chasing, "Злится: преследует игрока");
        var ranAt = Time.Now;
        while (dad.Anger.IsAngry && dad.Anger.MayThreaten && dad.Anger.Target is { Alive: true } boy)
        {
            // A fall goes before a boot, and a boot before ice. StepsOntoIce remembers what it
            // saw, and it is not asked while one of the others applies.
            if (Halt(boy) is { } halt)
            {
                yield return Wait.For(halt);
                dad.Now(DadPhase.Chasing, "Злится: преследует игрока");
                // Time spent held up must not count as standing still, or he would start stamping
                // the moment he is free.
                ranAt = Time.Now;
            }
            if (!memory.Follow(boy)) yield break;

            if (dad.LocomotionMeasuredSpeed > RunsAt) ranAt = Time.Now;
            // Counts faster movement than the line above, so a slow shuffle keeps the running pose
            // but adds nothing to his breathlessness.
            if (dad.LocomotionMeasuredSpeed > Running) ran += Time.Delta;
            if (Time.Since(ranAt) < StandsAfter) dad.Body.Trigger("Run");
            else StandBelow(boy, Time.Since(ranAt) - PatienceBelow);

            if (dad.Senses.CanCatch(boy))
            {
                hasCaught = true;
                yield break;
            }
            yield return Wait.Frame;
        }
    }

    /// <summary>What stops him in the middle of a run.</summary>
    private Steps? Halt(Controller boy) =>
        dad.Hits.IsFelled ? dad.Hits.Fall() : dad.Boots.MayThrow(boy) ? dad.Boots.Throw(boy) : dad.Ground.StepsOntoIce() ? dad.Ground.Slip() : null;

    /// <summary>A boy on the well is out of his reach: he turns to him and stamps his feet, again and again.</summary>
    private void StandBelow(Controller boy, float fuming)
    {
        // Not while searching, since PursuitMemory then turns him itself.
        var isFuming = dad.Phase == DadPhase.Chasing && fuming > 0;
        if (isFuming) dad.Object.Rotation = Rotation.Towards(dad.Object.Rotation, Rotation.Look((boy.Object.Position - dad.Body.Position).Flat), TurnSpeed * Time.Delta);
        // The cycle lasts 3.7 seconds. Standing for 1.8 seconds gives fuming 1.0, so he stamps;
        // 4.0 gives 3.2, a pause; 5.0 gives 4.2, which wraps to 0.5, and he stamps again.
        dad.Body.Trigger(isFuming && fuming % (StompSeconds + StompPause) < StompSeconds ? "AngryStomp" : "Locomotion");
    }

    /// <summary>Nobody runs about in a towel: he fetches his coat, and if he can't get there he has it on all the same.</summary>
    private Steps DressAgain()
    {
        if (dad.CurrentOutfit != DadOutfit.Bath) yield break;
        var asked = dad.Schedule.requested;             // waits until he is decent
        var began = Time.Now;
        for (var i = 0; i < ClothesTries && Time.Since(began) < ClothesPatience && dad.CurrentOutfit != DadOutfit.Winter; i++)
        {
            dad.Schedule.requested = null;
            dad.Now(DadPhase.Returning, "Возвращается за одеждой после погони");
            yield return Wait.For(dad.Wardrobe.ChangeAtWardrobe(house: false, DadOutfit.Winter, ClothesPatience));
            // A request that came up during the walk replaces the one put aside.
            asked = dad.Schedule.requested ?? asked;
            if (dad.Wardrobe.wardrobeReady) break;
            dad.Now(DadPhase.Returning, "Ожидает свободного пути к одежде");
            yield return Wait.Seconds(ClothesPause);
        }
        if (dad.CurrentOutfit != DadOutfit.Winter) dad.Wardrobe.SetOutfit(DadOutfit.Winter);
        dad.Schedule.requested = asked;
    }
}
