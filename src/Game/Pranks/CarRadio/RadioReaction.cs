namespace Zumel.Leisure;

/// <summary>Strange music in his car: it takes him a while to notice, then he shouts, looks for the boy, and goes to switch it off.</summary>
internal sealed class RadioReaction(DadLeisureAI dad)
{
    private const float NoticeSeconds = 15;
    private const float RetrySeconds = 1;
    private const float LineSlack = 1;                  // s more than his shout should take
    private const float MapReach = 4;                   // m
    private const float DoorDegrees = 65;
    private const float DoorSeconds = 0.55f;
    private const float BlowSeconds = 0.35f;            // from the open door until his fist meets the roof
    private const float SilenceSeconds = 0.3f;

    private static readonly Vector3 beforeTheGates = new(0, 0.05f, -6);         // in the car's measure

    private CarRadioPrank? prankRadio;
    private bool radioReactionQueued;
    private bool radioAnnounced;
    private SoundClip? radioLine;
    private double radioLineTimeout;
    private double nextRadioReaction;

    public bool radioSearchActive { get; private set; }
    public bool RadioSabotagePlaying => prankRadio is { Alive: true, IsPlaying: true };
    public bool RadioNeedsReturn => radioAnnounced && !radioReactionQueued && RadioSabotagePlaying;

    /// <summary>The music has his attention, or soon will: he does not hunt meanwhile.</summary>
    public bool RadioReactionPending => dad.Is(DadBusy.RadioReturn) || RadioNeedsReturn
        || IsDue && (Time.Now < nextRadioReaction || radioLine != null);

    /// <summary>Where he looks first for the boy.</summary>
    public Vector3 RadioPrankSearchPoint
    {
        get
        {
            var point = dad.garageCar.IfAlive?.Object.PointToWorld(beforeTheGates) ?? prankRadio.IfAlive?.Object.Position ?? dad.Body.Position;
            return Walking.Nearest(point, MapReach, out var ground) ? ground : point;
        }
    }

    private bool IsDue => radioReactionQueued && RadioSabotagePlaying && DifficultyManager.PlayerThreatsAllowed;

    private bool HasNoEars => dad.TooBusy.ForCarMusic
        || dad.Inspection.computerRageQueued || dad.MoodPursuit.IsAtPeaceAfterCatch || !dad.Anger.MayThreaten;

    public void QueueRadioPrank(CarRadioPrank? source, Controller? culprit)
    {
        if (!source.Alive) return;
        prankRadio = source;
        radioReactionQueued = true;
        radioAnnounced = false;
        radioLine = null;
        nextRadioReaction = Time.Now + NoticeSeconds;
        if (culprit.Alive) dad.reactionPlayer = culprit.Object;
        if (!DifficultyManager.PlayerThreatsAllowed) dad.ReportMood(MoodEventKind.CarMusicReplaced);
    }

    public void UpdateRadioPrank()
    {
        if (!IsDue || radioSearchActive || Time.Now < nextRadioReaction) return;
        if (dad.Anger.chasing)                          // he is after the boy already
        {
            Announce();
            radioReactionQueued = false;
            radioLine = null;
            return;
        }
        if (HasNoEars) return;
        if (!radioAnnounced)
        {
            Announce();
            Shout();
        }
        if (radioLine != null && dad.Voice.Says(radioLine) && Time.Now < radioLineTimeout) return;

        radioLine = null;
        radioSearchActive = true;                       // before the chase begins, which asks for it
        radioSearchActive = dad.ReceiveProvocation(dad.reactionPlayer, playResponse: false);
        if (radioSearchActive) radioReactionQueued = false;
        else nextRadioReaction = Time.Now + RetrySeconds;
    }

    private void Announce()
    {
        if (!radioAnnounced) dad.ReportMood(MoodEventKind.CarMusicReplaced);
        radioAnnounced = true;
    }

    private void Shout()
    {
        if (!dad.Voice.React(dad.eventsVoice.music)) return;
        radioLine = dad.Voice.lastSpoken!;
        radioLineTimeout = Time.Now + dad.Voice.SecondsFor(radioLine) + LineSlack;
    }

    public void FinishRadioPrankReaction() => radioSearchActive = false;

    /// <summary>One try; his day sends him again as long as the music plays. A request waits until he is back.</summary>
    public Steps ReturnToSilenceRadio()
    {
        if (dad.Choice.CareStation(DadActivityKind.GarageRepair) is not { } garage || !dad.Garage.CanStartOpeningGarage())
        {
            dad.Now(DadPhase.Choosing, "Ждёт доступа к машине");
            yield return Wait.Seconds(RetrySeconds);
            yield break;
        }
        yield return Wait.For(dad.Meanwhile(DadBusy.RadioReturn, WalkToTheCar(garage)));
        dad.CleanupActivity();
    }

    private Steps WalkToTheCar(DadActivityStation garage)
    {
        var options = dad.settings.Get(garage.activity)!;
        dad.Schedule.HeadFor(garage);
        yield return Wait.For(dad.Wardrobe.EnsureWardrobeFor(garage, options.travelTimeoutSeconds));
        if (dad.Wardrobe.wardrobeReady && RadioNeedsReturn)
        {
            var work = SilenceAtDriverDoor(options.travelTimeoutSeconds);
            var visit = dad.Garage.RunGarageVisit(garage, options, work, "Идёт выключить музыку");
            yield return Wait.For(dad.Meanwhile(DadBusy.Garage, visit));
        }
        if (!RadioNeedsReturn) yield break;
        dad.Now(DadPhase.Choosing, "Повторяет путь к машине");
        yield return Wait.Seconds(RetrySeconds);
    }

    private Steps SilenceAtDriverDoor(float timeout)
    {
        if (!RadioNeedsReturn) yield break;
        var garage = dad.Garage;
        yield return Wait.For(garage.Motions.GarageApproach(garage.Motions.HandlePlace, timeout));
        if (!dad.Walk.arrived || !RadioNeedsReturn) yield break;

        dad.Now(DadPhase.Preparing, "Выключает музыку в машине");
        yield return Wait.For(garage.Handling.OpenDoor(DoorDegrees, DoorSeconds));
        dad.Body.FadeTo("GarageRadioOff", BlowSeconds / 2);
        yield return Wait.Seconds(BlowSeconds);
        prankRadio.IfAlive?.StopPrankMusic();
        dad.Foley.Play("bonk");
        yield return Wait.Seconds(SilenceSeconds);
        yield return Wait.For(garage.Handling.ShutDoor(DoorSeconds));
    }
}
