using static Zumel.Leisure.SlapPose;

namespace Zumel.Leisure;

/// <summary>
/// The end of every capture: he takes the boy by the collar, says what he thinks, and strikes. The life is lost as the palm
/// lands, at no other moment; broken off before, it costs nothing.
/// </summary>
internal sealed class SlapCapture(DadLeisureAI dad)
{
    private const float SnowmanPatience = 4;        // seconds
    private const float StepUpSeconds = 0.32f;
    private const float TurnSeconds = 0.25f;
    private const float FadeSeconds = 0.12f;
    private const float LongestGrab = 1.8f;         // seconds
    private const float BeforeSwing = 0.1f;         // seconds
    private const float SwingSeconds = 1.5f;
    private const float SwingPatience = 2.5f;       // seconds more than the tumble takes
    private const float LetGoSeconds = 0.2f;
    private const float CoolSeconds = 0.65f;
    private const float LieSeconds = 0.35f;
    private const float SilenceAfter = 1;           // seconds
    private const float ShortestPhrase = 0.5f;      // seconds
    private const float ShortestTumble = 0.4f;      // seconds
    private const float ShortestRecovery = 0.3f;    // seconds

    private const float NearestStand = 0.65f;       // m
    private const float NearestFace = 0.5f;         // m
    private const float MapReach = 2;               // m
    private const float LargestMiss = 0.35f;        // m
    private const float LyingEye = 0.38f;           // m above the ground
    private const float ArcHeight = 0.38f;          // m
    private const float DoorsNear = 4.5f;           // m within which doors stand still meanwhile

    private const float LooksUpBy = 0.4f;       // share of the grab
    private const float WrathFrom = 0.08f;      // share of the grab
    private const float WrathTo = 0.9f;         // share of the grab
    private const float HeldWrath = 0.65f;      // share of his angry face before the swing
    private const float JustPast = 0.002f;      // share of the swing
    private const float Somersault = -360;      // degrees
    private const float Sway = -18;             // degrees
    private const float LyingRoll = -12;        // degrees

    private readonly SlapSounds sounds = new(dad);
    private SlapView view = null!;
    private GameRunState? run;
    private CaptureTicket ticket;
    private Vector3 root;           // the boy's body before the blow
    private Vector3 destination;    // and after it
    private float fallTime;         // seconds since the blow

    public SlapPose Pose { get; } = new(dad);

    /// <summary>The palm has landed.</summary>
    public bool HasStruck { get; private set; }

    /// <summary>A snowman is on his way to help the boy, and the slap waits for what comes of it.</summary>
    public bool waitingForSnowman { get; private set; }

    private float TumbleSeconds => MathF.Max(dad.slapTumbleSeconds, ShortestTumble);

    /// <summary>With <paramref name="allowCinematic"/> he also takes a boy whom something else holds; the view may begin elsewhere then.</summary>
    public Steps SlapPlayer(bool allowCinematic = false, Vector3? startingEye = null, Quaternion? startingView = null)
    {
        dad.Body.Trigger("Locomotion");
        if (!DifficultyManager.PlayerThreatsAllowed || dad.PursuitPlayer is not { IsAutomaticTraversal: false } player) yield break;
        if (player.IsInCinematic && !allowCinematic && !PlayerBootKnockdown.Down(player)) yield break;
        if (!player.IsInCinematic) yield return Wait.For(WaitForSnowman(player));
        if (!player.Alive || (SlapView.FindPlayerInventory(player)?.View ?? player.Below<Camera>()) is not { } camera) yield break;

        run = GameRunState.Active;
        ticket = default;
        if (run != null && !run.TryBeginCapture(out ticket, dad)) yield break;
        try
        {
            if (player.Get<PlayerBootKnockdown>() is { IsDown: true } fall)
            {
                fall.ReleaseForCapture(out var fallenEye, out var fallenView);
                startingEye = fallenEye;
                startingView = fallenView;
            }
            using (view = new SlapView(dad, player, camera))
            {
                view.Place(startingEye ?? view.Eye, startingView ?? view.Look);
                yield return Wait.For(Slap(player));
            }
        }
        finally
        {
            run.IfAlive?.FinishCapture(ticket);
        }
    }

    private Steps WaitForSnowman(Controller player)
    {
        if (!LivingSnowmanCompanion.TryProtectPlayer(dad, player, out var protector)) yield break;
        waitingForSnowman = true;
        try
        {
            var began = Time.Now;
            while (protector is { Alive: true, attackRequested: true } && Time.Since(began) < SnowmanPatience) yield return Wait.Frame;
        }
        finally
        {
            waitingForSnowman = false;
        }
    }

    private Steps Slap(Controller player)
    {
        HasStruck = false;
        fallTime = 0;
        var savedSpeed = dad.animator!.Speed;
        dad.Now(DadPhase.Slapping, dad.State);

        // A door that still swings would come between their faces.
        var doors = Scenes.FindAll<VillageDoor>().FindAll(door => (door.Object.Position - player.Object.Position).Flat.Length() < DoorsNear);
        foreach (var door in doors) door.IsHeld = true;
        try
        {
            yield return Wait.For(StepUpTo(player));
            var phrase = sounds.StartSlapPhrase();
            var phraseEnds = Time.Now + PhraseSeconds(phrase);
            yield return Wait.For(Grab());
            yield return Wait.For(Hold(phrase != null, phraseEnds));
            if (!view.IsAlive) yield break;
            yield return Wait.For(Swing(player, savedSpeed));

            Pose.Clear();
            dad.Body.Trigger("Gloat");
            dad.Now(DadPhase.Slapping, "После пощёчины: игрок поднимается");
            yield return Wait.Seconds(LieSeconds);
            if (ticket.IsFinal && run.Alive) yield return Wait.For(RunPresentation.OfferLife(run, ticket, null));
            if (run is not { RemainingLives: 0 }) yield return Wait.For(GetUp());
        }
        finally
        {
            foreach (var door in doors) door.IsHeld = false;
            Pose.Clear();
            dad.animator.IfAlive?.Speed = savedSpeed;
            dad.Voice.Stop();
            dad.Voice.ChatAgainIn(SilenceAfter);
            dad.Body.Trigger("Locomotion");
            if (dad.slapSequenceActive) dad.Now(DadPhase.Returning, dad.State);
        }
    }

    /// <summary>To arm's length; where he has no room for that he only turns.</summary>
    private Steps StepUpTo(Controller player)
    {
        var toward = Toward(player);
        var stand = player.Object.Position - toward * MathF.Max(dad.slapDistance, NearestStand);
        return Walking.Nearest(stand, MapReach, out var ground, dad.Body.agent.Areas) && (ground - stand).Flat.Length() < LargestMiss
            ? dad.Body.Align(ground, Rotation.Look(toward), StepUpSeconds)
            : dad.Body.FaceSeat(Rotation.Look(toward), TurnSeconds);
    }

    private Vector3 Toward(Controller player)
    {
        var way = (player.Object.Position - dad.Body.Position).Flat;
        return way.LengthSquared() < 0.01f ? dad.Body.Forward : way.Normalized;
    }

    private float PhraseSeconds(SoundClip? phrase)
    {
        if (phrase == null) return 0;
        var spoken = phrase.Length / MathF.Max(MathF.Abs(dad.Voice.speechSource.Pitch), 0.1f);
        return MathF.Min(spoken, MathF.Max(dad.slapPhraseMaximumSeconds, ShortestPhrase));
    }

    private Steps Grab()
    {
        if (!view.IsAlive) yield break;
        var oldEye = view.Eye;
        var oldRotation = view.Look;
        var height = dad.slapViewHeight > 0 ? dad.slapViewHeight : SlapPlacement.Read()?.eyeHeight ?? oldEye.Y - dad.Body.Position.Y;
        var strikeEye = dad.Body.Position + dad.Body.Forward * MathF.Max(dad.slapFaceDistance, NearestFace) + Vector3.Up * height;
        Pose.BeginGrab(oldEye, strikeEye);

        dad.Now(DadPhase.Slapping, "Догнал: хватает и подтягивает игрока");
        dad.Body.GarageBlend("AggressiveGrab", FadeSeconds);
        yield return Wait.For(dad.Body.Follow("AggressiveGrab", LongestGrab, share =>
        {
            Pose.FollowGrab(share);
            Pose.ShowWrath(HeldWrath * Between(WrathFrom, WrathTo, share));
            if (!view.IsAlive) return;
            var eye = view.SafeSlapEye(Vector3.Lerp(oldEye, strikeEye, Pose.Lift));
            view.Place(eye, Quaternion.Slerp(oldRotation, view.SlapLook(eye), Between(0, LooksUpBy, share)));
        }));
    }

    private Steps Hold(bool speaks, double until)
    {
        Pose.HoldAt(view.Eye);
        dad.Now(DadPhase.Slapping, speaks ? "Догнал: держит и произносит фразу" : "Догнал: держит перед ударом");
        while (Time.Now < until && view.IsAlive)
        {
            FaceFather();
            yield return Wait.Frame;
        }
        dad.Voice.Stop();
        yield return Wait.Seconds(BeforeSwing);
    }

    private void FaceFather() => view.Place(Pose.slapStrikeEye, view.SlapLook(Pose.slapStrikeEye));

    private Steps Swing(Controller player, float usualSpeed)
    {
        dad.Now(DadPhase.Slapping, "Догнал: замахивается и даёт пощёчину");
        root = player.Object.Position;
        destination = view.SafeSlapRecoil(Toward(player));
        Pose.BeginSwing();
        dad.Body.GarageBlend("AggressiveSlap", FadeSeconds);
        yield return Wait.For(dad.Body.Follow("AggressiveSlap", TumbleSeconds + SwingPatience, share =>
        {
            Pace(share, usualSpeed);
            if (!view.IsAlive) return;
            if (share >= Impact && !HasStruck) Strike();
            if (HasStruck) Tumble();
            else
            {
                Pose.ShowWrath(Maths.Lerp(HeldWrath, 1, Between(0, Impact, share)));
                FaceFather();
            }
        }));
        while (HasStruck && fallTime < TumbleSeconds)
        {
            yield return Wait.Frame;
            if (!view.IsAlive) yield break;
            Tumble();
        }
    }

    /// <summary>The strike is fast, but however long a frame takes, one of them shows the palm arriving.</summary>
    private void Pace(float share, float usualSpeed)
    {
        var speed = usualSpeed * (share is >= StrikeFrom and < StrikeTo ? MathF.Max(dad.slapStrikeSpeed, 1) : 1);
        var step = Time.Delta / SwingSeconds;
        if (share < Impact && step > 0) speed = MathF.Min(speed, (Impact + JustPast - share) / step);
        dad.animator!.Speed = speed;
        Pose.FollowSwing(share + speed * step);      // where the clip will be when this frame is drawn
    }

    private void Strike()
    {
        HasStruck = true;
        run.IfAlive?.CommitCapture(ticket);
        sounds.PlaySlapSound();
        dad.Son.OfferSon(SonCue.Slap);
    }

    /// <summary>Over backwards once, and down on the floor.</summary>
    private void Tumble()
    {
        if (fallTime < TumbleSeconds && fallTime + Time.Delta >= TumbleSeconds) Land();
        fallTime += Time.Delta;
        Pose.LetGo(Maths.Smooth(fallTime / LetGoSeconds));
        Pose.ShowWrath(1 - Maths.Smooth(fallTime / CoolSeconds));

        var share = MathF.Min(fallTime / TumbleSeconds, 1);
        var flown = 1 - MathF.Pow(1 - share, dad.slapRecoilSharpness);
        var turned = Maths.Smooth(share);
        var lowEye = destination + Vector3.Up * LyingEye;
        view.PositionBody(Vector3.Lerp(root, destination, flown));
        var rise = Vector3.Up * (MathF.Sin(MathF.PI * share) * ArcHeight);
        var eye = view.SafeSlapEye(Vector3.Lerp(Pose.slapStrikeEye, lowEye, flown) + rise);
        var roll = Sway * MathF.Sin(MathF.PI * turned) + LyingRoll * flown;
        view.Place(eye, view.SlapLook(eye) * Rotation.Euler(Somersault * turned, 0, roll));
    }

    private void Land()
    {
        sounds.PlayLanding();
        view.SeeStars();
    }

    private Steps GetUp()
    {
        if (!view.IsAlive) yield break;
        var lowEye = view.Eye;
        var lowRotation = view.Look;
        var recovery = MathF.Max(dad.slapRecoverySeconds, ShortestRecovery);
        for (var passed = 0f; passed < recovery && view.IsAlive; passed += Time.Delta)
        {
            var risen = Maths.Smooth(passed / recovery);
            var eye = view.SafeSlapEye(Vector3.Lerp(lowEye, view.StandingEye, risen));
            view.Place(eye, Quaternion.Slerp(lowRotation, view.SlapLook(view.StandingEye), risen));
            yield return Wait.Frame;
        }
    }
}
