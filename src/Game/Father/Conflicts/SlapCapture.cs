/*
 * Plays the capture as a fixed sequence and ties the loss of a life to a single moment in it.
 * Capture claims a ticket from the run, takes over the boy's camera through SlapView, and hands
 * the ticket back at the end. Inside it, Slap goes through stepping up, grabbing, holding,
 * striking and getting up. The stages pass on the boy's eye in held: Grab chooses it, Hold
 * corrects it, KeepAtArmsLength pushes it forward and Tumble starts from it. Most stages check
 * view.IsAlive, because the view can go while they wait.
 */
namespace Zumel.Leisure;

/// <summary>
/// The end of every capture: he takes the boy by the collar, says what he thinks, and strikes. The life is lost as the palm
/// lands, at no other moment; broken off before, it costs nothing.
/// </summary>
internal sealed class SlapCapture(DadLeisureAI dad)
{
    private const float StandAt = 1.15f, HoldAt = 0.82f, HoldHeight = 2.4f;     // metres before him, above his feet
    private const float LeastBeforeFace = 0.95f;
    private const float GrabSeconds = 1.5f, SwingSeconds = 1.5f, LongestPhrase = 6, BeforeSwing = 0.1f;
    /// <summary>
    /// The quick stretch of the swing; Impact has to lie inside it for the blow to look fast.
    /// </summary>
    private const float StrikeFrom = 0.34f, StrikeTo = 0.67f, StrikeTempo = 3.2f;
    private const float Impact = 0.52f;                                         // share of the swing
    private const float KnockBack = 3, TumbleSeconds = 0.85f, Sharpness = 3.5f, LyingEye = 0.38f;
    private const float LieSeconds = 0.35f, GetUpSeconds = 1.15f;

    private readonly SlapPose pose = new(dad);
    private Speaker? smack;
    private SlapView view = null!;
    private GameRunState? run;
    private CaptureTicket ticket;
    private Vector3 held, root, landing;            // his eye before the blow; his body before and after it
    private float fallen;                           // seconds since the blow

    /// <summary>The palm has landed.</summary>
    public bool HasStruck { get; private set; }

    public Steps Capture(Controller boy)
    {
        // Without leave to threaten, or without a camera, he does nothing at all and no ticket is
        // asked for.
        if (!dad.Anger.MayThreaten || (boy.Get<PlayerInventory>()?.view ?? boy.Below<Camera>(inactiveToo: true)) is not { } camera) yield break;
        run = GameRunState.Active;
        ticket = default;
        // A refusal leaves before the try, so a ticket that was not granted is not finished.
        // Without a living run the scene still plays, with an empty ticket.
        if (run.Alive && !run.TryBeginCapture(out ticket, dad)) yield break;
        try
        {
            var lying = boy.Get<PlayerBootKnockdown>();
            var (eye, look) = (camera.Object.Position, camera.Object.Rotation);
            // A boy on the ground gives his eye and look from the knockdown, replacing those just
            // read from the camera.
            if (lying is { IsDown: true }) lying.ReleaseForCapture(out eye, out look);
            using (view = new SlapView(boy, camera, dad.Object))
            {
                // Set after the view has taken over, so that the scene opens from the eye he had.
                camera.Object.Place(eye, look);
                yield return Wait.For(Slap(boy));
            }
        }
        finally
        {
            // Finishing is not committing: only Land commits, so an early end closes the ticket
            // without a blow.
            run.IfAlive?.FinishCapture(ticket);
        }
    }

    private Steps Slap(Controller boy)
    {
        (HasStruck, fallen) = (false, 0);
        try
        {
            dad.Now(DadPhase.Slapping, "Догнал: даёт пощёчину");
            yield return Wait.For(StepUpTo(boy));
            yield return Wait.For(Grab());
            yield return Wait.For(Hold());
            yield return Wait.For(Strike(boy));
            // Asked while the boy still lies there, and only after a blow that has landed; getting
            // up waits for the answer.
            if (ticket.IsFinal && HasStruck && run.Alive) yield return Wait.For(OfferLastChance(run));
            dad.Body.Trigger("Locomotion");
            // The phase stays Slapping until he is up, which keeps slapSequenceActive true.
            dad.Now(DadPhase.Slapping, "После пощёчины: игрок поднимается");
            yield return Wait.Seconds(LieSeconds);
            yield return Wait.For(GetUp());
        }
        finally
        {
            // Pose, voice and animation are released here, so a sequence broken off in any stage
            // does not leave him with a raised arm.
            pose.End();
            dad.Voice.Stop();
            dad.Voice.nextSpeech = Time.Now + 1;
            dad.Body.GarageBlend("Locomotion", 0.12f);
        }
    }

    private Steps StepUpTo(Controller boy)
    {
        var toward = (boy.Object.Position - dad.Body.Position).Flat;
        // Standing almost on top of the boy gives no usable direction, so his own facing serves.
        toward = toward.Length() < 0.1f ? dad.Body.Forward : toward.Normalized;
        var stand = boy.Object.Position - toward * StandAt;
        // The free ground must lie within 0.35 metres of the wanted spot; otherwise he only turns
        // where he stands. From 1.8 metres away he steps 0.65 forward, from 0.5 he steps 0.65
        // back.
        var isFree = Walking.Nearest(stand, 2, out var ground, dad.Body.agent.Areas) && (ground - stand).Flat.Length() < 0.35f;
        dad.Body.Trigger("Locomotion");
        yield return Wait.For(dad.Body.Align(isFree ? ground : dad.Body.Position, Rotation.Look(toward), 0.32f));
    }

    private Steps Grab()
    {
        var (eye, look) = (view.Eye, view.Look);
        held = dad.Body.Position + dad.Body.Forward * HoldAt + Vector3.Up * HoldHeight;
        pose.BeginGrab(eye, held);
        dad.Voice.Stop();
        dad.Voice.Shout(dad.Voice.PickPhrase(dad.slapPhrases));
        dad.Now(DadPhase.Slapping, "Догнал: хватает и подтягивает игрока");
        yield return Wait.For(dad.Body.HomeMotion("AggressiveGrab", GrabSeconds, share =>
        {
            pose.Grab = share;
            if (!view.IsAlive) return;
            // The look turns over the first 0.4 of the motion, 0.6 seconds, while the pull is
            // measured from 0.32 to 0.90, so the boy is already turning to the face when he is
            // drawn in.
            view.Place(Vector3.Lerp(eye, held, Maths.Smooth((share - 0.32f) / 0.58f)), Quaternion.Slerp(look, LookAtFace(view.Eye), Maths.Smooth(share / 0.4f)));
        }, fade: 0.12f));
    }

    private Steps Hold()
    {
        pose.Grab = 1;
        // The pull may have ended short of the planned point, so the hold goes on from where the
        // eye really is.
        if (view.IsAlive) held = view.Eye;
        pose.HoldAt(held);
        dad.Now(DadPhase.Slapping, dad.Voice.IsSpeaking ? "Догнал: держит и произносит фразу" : "Догнал: держит перед ударом");
        var began = Time.Now;
        // A phrase longer than 6 seconds is cut off, and silence goes straight to the swing.
        while (dad.Voice.IsSpeaking && Time.Since(began) < LongestPhrase && view.IsAlive)
        {
            KeepAtArmsLength();
            yield return Wait.Frame;
        }
        dad.Voice.Stop();
        yield return Wait.Seconds(BeforeSwing);
    }

    private Steps Strike(Controller boy)
    {
        if (!view.IsAlive) yield break;
        dad.Now(DadPhase.Slapping, "Догнал: замахивается и даёт пощёчину");
        // Both ends of the flight are fixed before the swing, so that Tumble can blend between
        // steady points.
        root = boy.Object.Position;
        var away = (root - dad.Body.Position).Flat;
        landing = view.LandingPlace(away.Length() < 0.1f ? dad.Body.Forward : away.Normalized, KnockBack);
        pose.BeginSwing();
        yield return Wait.For(dad.Body.HomeMotion("AggressiveSlap", SwingSeconds, share =>
        {
            dad.animator!.Speed = share is >= StrikeFrom and < StrikeTo ? StrikeTempo : 1;
            pose.Swing = share;
            // Frames seldom hit 0.52 exactly: with shares of 0.50 and then 0.55 the blow lands on
            // the second, and HasStruck keeps it from landing twice. It comes before the view
            // check, so the life counts even if the view is gone.
            if (share >= Impact && !HasStruck) Land();
            if (!view.IsAlive) return;
            if (HasStruck) Tumble();
            else KeepAtArmsLength();
        }, fade: 0.12f));
        // If the share runs evenly, the blow falls at 0.78 of 1.5 seconds and leaves 0.72 for the
        // motion, so this loop plays the rest of the 0.85 second tumble.
        while (HasStruck && fallen < TumbleSeconds && view.IsAlive)
        {
            Tumble();
            yield return Wait.Frame;
        }
    }

    /// <summary>However close he leans, the boy must see more than his nose.</summary>
    private void KeepAtArmsLength()
    {
        var before = Vector3.Dot(held - dad.Senses.Eye, dad.Body.Forward);
        // An eye 0.70 metres before his face moves out by 0.25; one already beyond 0.95 stays. It
        // is never drawn back in.
        held += dad.Body.Forward * MathF.Max(0, LeastBeforeFace - before);
        pose.HoldAt(held);
        view.Place(held, LookAtFace(held));
    }

    private void Land()
    {
        HasStruck = true;
        run.IfAlive?.CommitCapture(ticket);
        // Made at the first blow and kept for later captures.
        smack ??= dad.Object.Add(new Speaker { Space = 0, Clip = dad.slapImpactSound, Volume = 0.65f });
        smack.Play();
        dad.Son.OfferSon(SonCue.Slap);
    }

    /// <summary>Over backwards once, and down on the snow.</summary>
    private void Tumble()
    {
        fallen += Time.Delta;
        pose.Release = Maths.Smooth(fallen / 0.2f);
        pose.Calm = Maths.Smooth(fallen / 0.65f);
        var share = Math.Clamp(fallen / TumbleSeconds, 0, 1);
        // The flight is quick at first: halfway through the time, 0.91 of the way is done.
        var (flown, turned) = (1 - MathF.Pow(1 - share, Sharpness), Maths.Smooth(share));
        view.PutBody(Vector3.Lerp(root, landing, flown));
        // Starts at the held eye and ends just above the landing place, with an arc 0.38 metres
        // higher at half time.
        var eye = Vector3.Lerp(held, landing + Vector3.Up * LyingEye, flown) + Vector3.Up * (MathF.Sin(MathF.PI * share) * 0.38f);
        view.Place(eye, LookAtFace(eye) * Rotation.Euler(-360 * turned, 0, -18 * MathF.Sin(MathF.PI * turned) - 12 * flown));
    }

    private Steps GetUp()
    {
        var (eye, look) = (view.Eye, view.Look);
        for (var passed = 0f; passed < GetUpSeconds && view.IsAlive; passed += Time.Delta)
        {
            var share = Maths.Smooth(passed / GetUpSeconds);
            // Blends from the lying view, read once at the start, to the standing eye, which is
            // read anew in each frame.
            view.Place(Vector3.Lerp(eye, view.StandingEye, share), Quaternion.Slerp(look, LookAtFace(view.StandingEye), share));
            yield return Wait.Frame;
        }
    }

    /// <summary>Everything goes dark; then it is up to the player.</summary>
    private static Steps OfferLastChance(GameRunState run, CaptureTicket ticket)
    {
        var night = Scenes.Active.Create("Belt blackout");
        try
        {
            var canvas = night.Add(new Canvas { Order = 32750 });
            var group = night.Add(new UiGroup { Alpha = 0 });
            var cover = Ui.Create<Picture>(night, "Cover");
            cover.Color = Color.Black;
            cover.Rect.Fill();
            // Fades to black in half a second before the offer appears.
            for (; group.Alpha < 1; group.Alpha = Maths.Towards(group.Alpha, 1, 2 * Time.Delta)) yield return Wait.Frame;
            yield return Wait.For(RunPresentation.OfferLife(run, ticket, canvas));
        }
        finally
        {
            // The cover goes away whether the offer was answered or the steps were broken off.
            night.Destroy();
        }
    }

    private Steps OfferLastChance(GameRunState on) => OfferLastChance(on, ticket);

    private Quaternion LookAtFace(Vector3 eye)
    {
        var face = dad.Senses.Eye + dad.Body.Forward * 0.12f - Vector3.Up * 0.04f;
        return Rotation.Look(face - eye);
    }

    /// <summary>
    /// The stages only set values on the pose; within this class they are applied nowhere else.
    /// </summary>
    public void Pose() => pose.Apply();
}
