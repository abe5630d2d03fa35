/*
 * Runs a shovel stroke from input to cleared snow. Shovel starts one and picks its target: a gate
 * snow pile in view, else near snow found by FindNearSnow, else whatever the blade touches. The
 * first two hit by the clock in HitByTheClock, the last through TryBladeSnowHit; snow blocks end
 * in ApplyStroke, gate snow in GateSnowEffect. All share pendingImpact, which is set when the
 * stroke starts and cleared when it hits, fails, runs out or is stopped, so that one stroke hits
 * at most once. UpdateShovel drives this every frame and first looks for the camera.
 */
using DynamicSnowSystem;
using Zumel.Escape.BackGate;

namespace Zumel.Winter;

// A stroke of the shovel: asked for, aimed, and applied once. Aimed at near snow it hits by the clock, otherwise where the blade meets snow.
public partial class DaruzSnow
{
    private const float ImpactShare = 0.48f;    // of the swing, when a timed stroke hits
    private const float SteepestLook = -0.07f;  // the look must go down at least so far for the aim to help

    public int shovelMask = Physics.Usual;
    public float shovelRange = 4.5f;            // m from the eye
    public float strokeDuration = 0.48f, useCooldown = 1;               // s
    public Motion? shovelAnimator;
    public string digTrigger = "Dig";
    public bool impactFromAnimationEvent, holdToRepeat = true;
    public float bladeContactTolerance = 0.1f, bladeContactRadius = 0.18f;      // m
    public Signal onSnowHit = new();

    private Camera? view;
    private Controller? playerController;
    private PlayerInventory? inventory;
    private ShovelBladeContact? bladeContact;
    private SnowBlockFracture? blockFracture;
    private GateSnowPile? gatePile;             // aimed at when the stroke began
    private Vector3 strokeTarget, candidate;
    private Quaternion strokeAim = Quaternion.Identity;
    private bool animatorDigging, pendingImpact, assisted, candidateFound;
    /// <summary>
    /// gateImpactAt times near snow as well as the gate pile; with a stroke of 0.48 s it lies about
    /// 0.23 s after the start.
    /// </summary>
    private double gateImpactAt, nextStroke, swingUntil, contactUntil;
    private int checkedFrame = -1;
    private readonly Hit[] hudShovelHits = new Hit[16];

    /// <summary>
    /// Without a live inventory the shovel counts as always in hand.
    /// </summary>
    private bool ShovelUnavailable => inventory.Alive && !(inventory.IsActive && inventory.SelectedItem?.itemId == "snow_shovel");
    private bool PlayerIsBusy => playerController is { Alive: true, AcceptsGameplayInput: false };

    public bool IsBladeContactActive => !ShovelUnavailable && pendingImpact && IsActive && Time.Scale > 0 && !PlayerIsBusy;

    /// <summary>The cutting edge looks for snow itself.</summary>
    public bool SweepBlade => IsBladeContactActive && !assisted;

    public bool CanHudShovel => IsActive && !ShovelUnavailable && view.Alive && Time.Scale > 0 && Time.Now >= nextStroke
        && !animatorDigging && !PlayerIsBusy && HasHudShovelTarget();

    private void UpdateShovel()
    {
        if (!view.Alive) BindCamera();
        if (!view.Alive) return;
        BindTouchButton();
        if (Time.Scale == 0 || PlayerIsBusy || ShovelUnavailable)
        {
            StopStroke();
            HideShovel();
            return;
        }
        ShowShovel();
        // An animator that sends no events can't report its end, so the clock ends the dig here;
        // otherwise AnimationFinishDig does.
        if (shovelAnimator.Alive && !impactFromAnimationEvent && Time.Now >= swingUntil) animatorDigging = false;
        ReadyTouchButton();
        if (playerController is not { Alive: true, UsesTouchControls: true } && App.IsFocused && Input.IsMouseLocked
            && (Input.WasPressed(Key.MouseLeft) || holdToRepeat && Input.IsHeld(Key.MouseLeft))) Shovel();
        // The order matters: a stroke begun just above already turns and moves in this frame, and
        // its hit is tested before the shovel is moved.
        TurnToTarget();
        HitByTheClock();
        Swing();
    }

    private void HitByTheClock()
    {
        if (pendingImpact && assisted && Time.Now >= gateImpactAt) AssistImpact();
        // The gate pile gets one try by the clock. If that fails, gatePile is dropped but
        // pendingImpact stays, so the blade may still hit ordinary snow until contactUntil.
        if (!pendingImpact || gatePile == null || Time.Now < gateImpactAt) return;
        if (gatePile.Alive && gatePile.TryDig(view, shovelRange, out var dug))
        {
            pendingImpact = false;
            GateSnowEffect(dug);
        }
        gatePile = null;
    }

    private void StopStroke() => (pendingImpact, animatorDigging) = (false, false);

    /// <summary>Asks for a stroke.</summary>
    public void Shovel()
    {
        if (ShovelUnavailable || !view.Alive || Time.Scale == 0 || Time.Now < nextStroke || animatorDigging || PlayerIsBusy) return;
        // The gate pile goes first, and near snow is searched only when no pile is aimed at. If
        // neither is found, assisted is false and SweepBlade lets the blade look for itself.
        gatePile = GateSnowPile.Aimed(view, shovelRange);
        gateImpactAt = Time.Now + ImpactShare * strokeDuration;
        assisted = gatePile == null && FindNearSnow();
        strokeAim = Quaternion.Identity;
        if (assisted)
        {
            strokeTarget = candidate;
            strokeAim = AimAt(view.Object.PointToLocal(candidate));
        }
        inventory.IfAlive?.PlayHeldItemAction(inventory!.SelectedItem);
        nextStroke = Time.Now + MathF.Max(useCooldown, 0);
        swingUntil = Time.Now + strokeDuration;
        // Contact may outlast the swing: with the default times the swing ends after 0.48 s, but
        // the blade can hit for a full second.
        contactUntil = Time.Now + MathF.Max(strokeDuration, useCooldown);
        pendingImpact = true;
        if (!assisted) bladeContact.IfAlive?.BeginStroke();
        if (shovelAnimator.Alive)
        {
            animatorDigging = true;
            shovelAnimator.Fire(digTrigger);
        }
        BeginSwing();
    }

    /// <summary>How far the shovel turns from its usual stroke to a point before the eye.</summary>
    private static Quaternion AimAt(Vector3 target)
    {
        const float Degrees = 180 / MathF.PI;
        // At least 0.1 ahead keeps both angles below 90 degrees for a point beside or behind the
        // eye. The usual stroke is taken as 32 degrees down and 4 to the right: a target at (0.3,
        // -1, 1.2) lies about 39.8 down and 14 right, so the shovel turns 7.8 and 10.
        var ahead = MathF.Max(target.Z, 0.1f);
        var (yaw, pitch) = (MathF.Atan2(target.X, ahead) * Degrees, MathF.Atan2(-target.Y, ahead) * Degrees);
        return Rotation.Euler(Math.Clamp(pitch - 32, -9, 22), Math.Clamp(yaw - 4, -15, 15), 0);
    }

    /// <summary>The nearest full block before the boy's feet, looked for once a frame.</summary>
    private bool FindNearSnow()
    {
        // CanHudShovel and Shovel may both ask in one frame; the second gets the stored answer,
        // with candidate still set from the first.
        if (checkedFrame == Time.Frame) return candidateFound;
        (checkedFrame, candidateFound) = (Time.Frame, false);
        if (!ground.Alive || visibleSnowSurfaceY == null || !view.Alive || view.Object.Forward.Y > SteepestLook) return false;
        var (eye, ahead) = (view.Object.Position, view.Object.Forward.Flat.Normalized);
        // A look straight down has no direction along the ground to search in.
        if (ahead == default) return false;
        var right = Vector3.Cross(Vector3.Up, ahead);
        for (var i = 0; i <= 10; i++)
        {
            // Eleven steps from 0.32 to 2.32 m ahead, each trying the middle, then right, then
            // left, so the nearest row wins. The sides spread from 0.15 m and stop at 0.34 m from
            // the third step on.
            var away = 0.32f + 0.2f * i;
            var aside = MathF.Min(0.48f * away, 0.34f);
            for (var side = 0; side < 3; side++)
            {
                var probe = eye + ahead * away + right * (side == 0 ? 0 : side == 1 ? aside : -aside);
                if (!HasSnowBlockAt(probe)) continue;
                candidate = probe with { Y = visibleSnowSurfaceY[PixelIndex(probe)] };
                if (Reachable(candidate)) return candidateFound = true;
            }
        }
        return false;
    }

    /// <summary>
    /// Snow counts as reachable when it lies within range of the eye, has land close below it, and
    /// nothing but the boy himself stands in the line of sight.
    /// </summary>
    private bool Reachable(Vector3 target)
    {
        var eye = view!.Object.Position;
        if (!HasSnowBlockAt(target) || Vector3.Distance(eye, target) > shovelRange) return false;
        if (TerrainSurface.Find(target, terrain)?.Get<TerrainShape>() is not { } land) return false;
        if (!land.CastRay(target + Vector3.Up, -Vector3.Up, 2, out var under) || MathF.Abs(under.Point.Y - target.Y) > fullSnowHeight + 0.25f) return false;

        var aim = target + Vector3.Up * 0.035f - eye;
        var distance = aim.Length();
        // The ray ends 6 cm short of a point just above the snow, so that the target doesn't block
        // itself. Land may be hit in the last 22 cm: at 2 m, a land hit at 1.9 m passes and one at
        // 1.7 m blocks.
        var count = Physics.CastRay(eye, aim, distance - 0.06f, hudShovelHits, shovelMask);
        // A full array may have left hits out, so the sight can't be judged and the target is
        // refused.
        if (count == hudShovelHits.Length) return false;
        foreach (var hit in hudShovelHits.AsSpan(0, count))
            if (!IsOwn(hit.Shape) && (hit.Shape != land || hit.Distance <= distance - 0.22f)) return false;
        return true;
    }

    private bool IsOwn(Shape shape) => playerController.Alive && shape.Object.IsBelow(playerController.Object);

    private bool HasHudShovelTarget()
    {
        var eye = view!.Object;
        var count = Physics.CastRay(eye.Position, eye.Forward, shovelRange, hudShovelHits, shovelMask);
        for (var i = 0; i < count; i++)
        {
            if (IsOwn(hudShovelHits[i].Shape)) continue;
            // Copied out before FindNearSnow runs, because Reachable fills the same array again.
            // The loop doesn't go on after that either.
            var point = hudShovelHits[i].Point;
            if (GateSnowPile.Aimed(view, shovelRange) != null || FindNearSnow()) return true;
            return IsPath(point) && MathF.Abs(point.Y - GroundHeight(point)) <= fullSnowHeight + 0.15f && HasSnowBlockAt(point);
        }
        return FindNearSnow();
    }

    private void AssistImpact()
    {
        if (!assisted || !IsBladeContactActive) return;
        // Cleared before the target is tested, so the stroke is spent even if the snow has gone
        // out of reach since it began. It also stops the clock and the animation event from both
        // hitting.
        pendingImpact = false;
        if (Reachable(strokeTarget)) ApplyStroke();
    }

    public void AnimationHitSnow() => AssistImpact();

    public void AnimationFinishDig()
    {
        if (shovelAnimator.Alive && impactFromAnimationEvent) StopStroke();
    }

    public void FinishBladeContactFrame()
    {
        if (Time.Now >= contactUntil) pendingImpact = false;
    }

    /// <summary>A point of the cutting edge may have met snow. True: this stroke has hit.</summary>
    public bool TryBladeSnowHit(Vector3 point)
    {
        if (assisted || !IsBladeContactActive || !ground.Alive || preciseDepth == null) return false;
        if (GateSnowPile.TryBladeHit(view, point, out var dug))
        {
            pendingImpact = false;
            gatePile = null;
            GateSnowEffect(dug);
            return true;
        }
        // While a gate pile is aimed at, the blade cuts no ordinary snow; HitByTheClock ends this
        // by clearing gatePile.
        if (gatePile != null) return false;
        var height = GroundHeight(point);
        if (point.Y < height - 0.15f || point.Y > height + fullSnowHeight + bladeContactTolerance + 0.05f) return false;

        var radius = bladeContactRadius;
        var (left, near, right, far) = PixelsOver(point.X - radius, point.Z - radius, point.X + radius, point.Z + radius);
        for (var row = near; row <= far; row++)
            for (var column = left; column <= right; column++)
            {
                var pixel = row * MaskSize + column;
                if (!IsVisibleSnowPixel(pixel) || coverage![pixel] != 255 || !MeetsBlade(pixel, point)) continue;
                strokeTarget = PixelCenter(pixel) with { Y = visibleSnowSurfaceY![pixel] };
                // A block that can't be cleared doesn't use up the stroke; the search goes on with
                // the next pixel.
                if (!ApplyStroke()) continue;
                pendingImpact = false;
                return true;
            }
        return false;
    }

    private bool MeetsBlade(int pixel, Vector3 point)
    {
        var (center, half) = (PixelCenter(pixel), PixelSize / 2);
        // Distance from the blade point to the edge of the pixel's rectangle, 0 on an axis where
        // the point is over it. With half a width of 0.05, a point 0.2 from the center is 0.15
        // away and within the radius of 0.18.
        var (asideX, asideZ) = (MathF.Max(0, MathF.Abs(point.X - center.X) - half.X), MathF.Max(0, MathF.Abs(point.Z - center.Z) - half.Y));
        if (asideX * asideX + asideZ * asideZ > bladeContactRadius * bladeContactRadius || !InYard(center) || InCellarEntrance(center)) return false;

        var top = center with { Y = visibleSnowSurfaceY![pixel] };
        if (point.Y > top.Y + bladeContactTolerance || point.Y < GroundHeight(center) - 0.12f) return false;
        if (TerrainSurface.Find(top, terrain)?.Get<TerrainShape>() is not { } land || !land.CastRay(top + Vector3.Up, -Vector3.Up, 2, out _)) return false;
        if (!view.Alive) return true;

        var eye = view.Object.Position;
        // Something in the way is accepted if it is land, the boy himself, or close to the snow:
        // with a radius of 0.18 and snow 2 m off, a hit from 1.74 m on passes.
        var sight = top + Vector3.Up * 0.03f - eye;
        return !Physics.CastRay(eye, sight, sight.Length(), out var hit, shovelMask) || hit.Shape == land || IsOwn(hit.Shape)
            || hit.Distance >= Vector3.Distance(eye, top) - bladeContactRadius - 0.08f;
    }

    /// <summary>Breaks and clears the block under the target.</summary>
    private bool ApplyStroke()
    {
        if (!HasSnowBlockAt(strokeTarget)) return false;
        var frozen = IsFrozen(strokeTarget);
        if (frozen)
        {
            if (!blockFracture.Alive) blockFracture = Object.GetOrAdd<SnowBlockFracture>();
            iceShardMaterial ??= new() { Name = "Fractured ice", Color = new(0.48f, 0.7f, 0.8f), Smoothness = 0.85f };
        }
        if (blockFracture is { Alive: true, IsActive: true })
        {
            // The cells are taken while the snow still lies there, since Stamp below removes it.
            // If no pieces can be made the block stays whole, so snow doesn't vanish without
            // breaking.
            var cells = CaptureSnowBlock(strokeTarget);
            if (cells.Count == 0) return false;
            var own = playerController.IfAlive?.AllBelow<Shape>(inactiveToo: true);
            if (blockFracture.Burst(cells, PixelSize, terrain, strokeTarget, own, frozen ? iceShardMaterial : null) == 0)
            {
                Log.Warn("Snow block retained: fracture could not be prepared.", this);
                return false;
            }
        }
        if (!Stamp(strokeTarget, blockSize, SnowStampMode.Remove)) return false;

        // Sound, puffs and the signal come only after Stamp has succeeded, so a false result means
        // that nothing was cleared and nobody was told.
        if (ClearedPathFraction >= 1) AchievementProgressManager.RecordFlag("snow_cleaner");
        ShovelBlockCleared.Call((this, pathBlockIds[PixelIndex(strokeTarget)], BlockCenter(strokeTarget), playerController.IfAlive));
        PlaySnowHit(strokeTarget);
        MeetSnow();
        PuffAt(strokeTarget, frozen);
        return true;
    }

    private void GateSnowEffect(Vector3 point)
    {
        PlaySnowHit(point);
        MeetSnow();
        PuffAtGate(point);
    }
}
