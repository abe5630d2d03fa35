namespace Zumel.Leisure;

/// <summary>He throws the wardrobe open, reaches in, and walks backwards with the boy in both fists.</summary>
internal sealed class WardrobePull(DadLeisureAI dad)
{
    private const float TurnSeconds = 0.22f;
    private const float StepUpSeconds = 0.4f;
    private const float DoorPatience = 0.6f;        // seconds
    private const float WideEnough = 0.6f;          // share of a leaf's swing
    private const float GrabSeconds = 0.9f;
    private const float PullSeconds = 0.95f;
    private const float LongestStretch = 1.4f;      // of both, for a long line
    private const float LoosenSeconds = 0.1f;
    private const float Loosened = 0.15f;           // share of letting go

    private const float ArmsLength = 1.2f;          // m from the boy to where he holds him without effort
    private const float NearestToOpening = 0.3f;    // m
    private const float StepToKnobs = 0.25f;        // m
    private const float StepBack = 0.45f;           // m
    private const float Lift = 0.045f;              // m
    private const float Roll = 2;                   // degrees
    private const float AtExit = 0.3f;              // m

    /// <summary>The boy stands before the wardrobe. If he got stuck on the way there is no slap.</summary>
    public bool wardrobePullSucceeded { get; private set; }

    public Steps PullFromWardrobe(WardrobeHideSpot spot, Controller player, SlapView shot)
    {
        wardrobePullSucceeded = false;
        dad.Body.StopAgent();
        if (!spot.Alive || !spot.Contains(player) || !dad.HideSearch.TryWardrobeLayout(spot, player, out var stand, out var exit)) yield break;
        try
        {
            yield return Wait.For(ThrowOpen(spot, stand));
            var toward = (player.Object.Position - dad.Body.Position).Flat;
            if (toward.LengthSquared() > 0.001f) yield return Wait.For(dad.Body.TurnTo(Rotation.Look(toward), TurnSeconds));
            if (!shot.IsAlive) yield break;

            dad.Yank.BeginCarYank(shot.Look * -Vector3.Right, movement: 1, carLine: false);
            dad.Now(DadPhase.Slapping, "Нашёл в шкафу: берётся двумя руками за воротник");
            var line = dad.Voice.EventLine(dad.eventsVoice.wardrobe) ? dad.Voice.lastSpoken : null;
            var stretch = line == null ? 1 : Math.Clamp(dad.Voice.SecondsFor(line) / (GrabSeconds + PullSeconds), 1, LongestStretch);
            yield return Wait.For(Grab(WithinReach(spot, player), shot, GrabSeconds * stretch));

            if (!shot.IsAlive) yield break;
            dad.Now(DadPhase.Slapping, "Вытягивает игрока из шкафа двумя руками");
            yield return Wait.For(Pull(player, exit, stand + spot.Outward * StepBack, shot, PullSeconds * stretch));
            while (shot.IsAlive && dad.Voice.Says(line))
            {
                shot.FaceFather();
                yield return Wait.Frame;
            }

            wardrobePullSucceeded = shot.IsAlive && !spot.Contains(player) && (player.Object.Position - exit).Flat.Length() < AtExit;
            if (!wardrobePullSucceeded) yield break;
            shot.PositionBody(player.Object.Position with { Y = exit.Y });
            shot.FaceFather();
            yield return Wait.For(DadBody.Ease(LoosenSeconds, share => dad.Yank.Hold(shot.Eye, reach: 1, pull: 1, Loosened * share)));
        }
        finally
        {
            dad.HandsOnKnobs.LetGo();
            dad.Yank.EndCarYank();
        }
    }

    /// <summary>He steps up to the knobs, and back again as the leaves swing past his belly.</summary>
    private Steps ThrowOpen(WardrobeHideSpot spot, Vector3 stand)
    {
        var shut = spot.AllBelow<SearchableFurniturePart>().FindAll(leaf => !leaf.IsOpen);
        if (shut.Count == 0) yield break;
        var facing = Rotation.Look(-spot.Outward);
        dad.HandsOnKnobs.Take(shut, stand, facing);
        yield return Wait.For(dad.Body.Align(stand - spot.Outward * StepToKnobs, facing, StepUpSeconds));

        foreach (var leaf in shut) leaf.SetOpen(true);
        var began = Time.Now;
        yield return Wait.For(dad.Body.Align(stand, facing, TurnSeconds));
        while (Time.Since(began) < DoorPatience && shut.Exists(leaf => leaf.OpenFraction < WideEnough)) yield return Wait.Frame;
        dad.HandsOnKnobs.LetGo();
    }

    /// <summary>Where he must stand to get at the boy: the wardrobe is deeper than his arms are long.</summary>
    private Vector3 WithinReach(WardrobeHideSpot spot, Controller player)
    {
        var lacking = (player.Object.Position - dad.Body.Position).Flat.Length() - ArmsLength;
        var room = Vector3.Dot(dad.Body.Position - spot.OpeningFloor, spot.Outward) - NearestToOpening;
        return dad.Body.Position + dad.Body.Forward * MathF.Max(0, MathF.Min(lacking, room));
    }

    private Steps Grab(Vector3 stand, SlapView shot, float seconds)
    {
        var start = dad.Body.Position;
        var look = shot.Look;
        return DadBody.Ease(seconds, share =>
        {
            if (!shot.IsAlive) return;
            dad.Object.Position = Vector3.Lerp(start, stand, share);
            shot.Place(shot.Eye, Quaternion.Slerp(look, shot.SlapLook(shot.Eye), share));
            dad.Yank.Hold(shot.Eye, reach: share, pull: 0, release: 0);
        });
    }

    private Steps Pull(Controller player, Vector3 exit, Vector3 back, SlapView shot, float seconds)
    {
        var stand = dad.Body.Position;
        var hidden = player.Object.Position;
        var eyeOffset = shot.Eye - hidden;
        return DadBody.Ease(seconds, share =>
        {
            if (!shot.IsAlive) return;
            var wanted = Vector3.Lerp(hidden, exit, share);
            var body = shot.SafeWardrobeBody(wanted with { Y = hidden.Y });     // level, or his feet would catch on its floor
            shot.PositionBody(body);
            var place = Vector3.Lerp(stand, back, share);
            dad.Object.Place(place, Rotation.Look((body - place).Flat));

            var bob = MathF.Sin(MathF.PI * share);
            var eye = shot.SafeSlapEye(body with { Y = wanted.Y } + eyeOffset + Vector3.Up * (Lift * bob));
            shot.Place(eye, shot.SlapLook(eye, Roll * bob));
            dad.Yank.Hold(eye, reach: 1, pull: share, release: 0);
        });
    }
}
