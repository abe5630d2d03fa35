namespace Zumel.Winter;

/// <summary>
/// A stroke of the shovel: asked for, aimed, and applied once. Aimed at near snow it hits by the clock, otherwise where
/// the blade meets snow.
/// </summary>
internal sealed class ShovelStroke(DaruzSnow snow)
{
    private const float ImpactShare = 0.48f;    // of the swing, when a timed stroke hits
    private const float PauseAfterRestore = 0.1f;               // s
    private const float BelowGround = 0.15f;    // m: deeper the blade meets no snow
    private const float AboveSnow = 0.05f;      // m: nor higher

    private GateSnowPile? gatePile;             // aimed at when the stroke began
    private Vector3 strokeTarget;
    private Quaternion strokeAim = Quaternion.Identity;
    private Material? iceShardMaterial;
    private bool animatorDigging;
    private bool pendingImpact;
    private bool assisted;
    private bool isButtonDown;
    private bool isAsked;                       // by a click for which he was not yet ready again
    private double gateImpactAt;
    private double nextStroke;
    private double swingUntil;
    private double contactUntil;

    /// <summary>How far the shovel turns from its usual stroke.</summary>
    public Quaternion Aim => strokeAim;

    /// <summary>Share of the swing, 1 at rest.</summary>
    public float Progress => Time.Now > swingUntil ? 1 : 1 - Math.Clamp((float)(swingUntil - Time.Now) / snow.strokeDuration, 0, 1);

    public bool CanBegin => snow.Hand.CanWork && Time.Now >= nextStroke && !animatorDigging;
    public bool IsBladeContactActive => pendingImpact && snow.IsActive && snow.Hand.CanWork;
    public bool SweepBlade => IsBladeContactActive && !assisted;

    public void Tick()
    {
        if (!snow.Hand.CanWork)
        {
            Stop();
            isButtonDown = false;
            isAsked = false;
            return;
        }
        if (snow.shovelAnimator.Alive && !snow.impactFromAnimationEvent && Time.Now >= swingUntil) animatorDigging = false;
        ReadMouse();
        if (pendingImpact && Time.Now >= gateImpactAt) HitByTheClock();
    }

    // Only a press that was meant for the shovel repeats: not the click that took the mouse back or closed a menu.
    private void ReadMouse()
    {
        var hasMouse = snow.Hand.Boy is not { UsesTouchControls: true } && App.IsFocused && Input.IsMouseLocked;
        var isPressed = hasMouse && Input.Take(Key.MouseLeft);
        isButtonDown = isPressed || isButtonDown && hasMouse && Input.IsHeld(Key.MouseLeft);
        isAsked |= isPressed && Progress >= 1;                  // during the swing it still means this one
        if (isPressed || isAsked || isButtonDown && snow.holdToRepeat) Shovel();
    }

    private void Stop()
    {
        pendingImpact = false;
        animatorDigging = false;
    }

    /// <summary>As if he had never struck.</summary>
    public void Reset()
    {
        Stop();
        swingUntil = 0;
        contactUntil = 0;
        nextStroke = Time.Now + PauseAfterRestore;
        snow.shovelAnimator.IfAlive?.ResetTriggers();
        snow.blockFracture.IfAlive?.ClearFragments();
    }

    public void Shovel()
    {
        if (!CanBegin) return;
        isAsked = false;
        var view = snow.Hand.View!;
        gatePile = GateSnowPile.Aimed(view, snow.shovelRange);
        assisted = gatePile == null && snow.Aim.FindNearSnow(out strokeTarget);
        if (!snow.HasShovelTarget) snow.Hand.TellWhereToLook();
        strokeAim = assisted ? snow.Hand.TurnToCrosshair() : Quaternion.Identity;
        gateImpactAt = Time.Now + ImpactShare * snow.strokeDuration;
        nextStroke = Time.Now + MathF.Max(snow.useCooldown, 0);
        swingUntil = Time.Now + snow.strokeDuration;
        contactUntil = Time.Now + MathF.Max(snow.strokeDuration, snow.useCooldown);
        pendingImpact = true;
        snow.Hand.BeginSwing(isAimed: assisted);
        if (!snow.shovelAnimator.Alive) return;
        animatorDigging = true;
        snow.shovelAnimator.Fire(snow.digTrigger);
    }

    private void HitByTheClock()
    {
        AssistImpact();
        if (gatePile.Alive && gatePile.TryDig(snow.Hand.View!, snow.shovelRange, out var dug)) GateSnowEffect(dug);
        gatePile = null;
    }

    /// <summary>Hits what the stroke was aimed at.</summary>
    public void AssistImpact()
    {
        if (!assisted || !IsBladeContactActive) return;
        pendingImpact = false;
        if (snow.Aim.Reachable(strokeTarget)) ApplyStroke();
    }

    public void AnimationFinishDig()
    {
        if (snow.shovelAnimator.Alive && snow.impactFromAnimationEvent) Stop();
    }

    public void FinishBladeContactFrame()
    {
        if (Time.Now >= contactUntil) pendingImpact = false;
    }

    /// <summary>A point of the cutting edge may have met snow. True: this stroke has hit.</summary>
    public bool TryBladeSnowHit(Vector3 point)
    {
        if (!SweepBlade || !snow.Cover.IsLaid) return false;
        if (GateSnowPile.TryBladeHit(snow.Hand.View, point, out var dug))
        {
            gatePile = null;
            GateSnowEffect(dug);
            return true;
        }
        if (gatePile != null) return false;
        var height = point.Y - snow.Grid.GroundHeight(point);
        if (height < -BelowGround || height > snow.fullSnowHeight + snow.bladeContactTolerance + AboveSnow) return false;

        var radius = snow.bladeContactRadius;
        var (left, near, right, far) = snow.Grid.PixelsOver(point.X - radius, point.Z - radius, point.X + radius, point.Z + radius);
        for (var row = near; row <= far; row++)
            for (var column = left; column <= right; column++)
            {
                var pixel = row * PathSnowGrid.Size + column;
                if (!snow.Cover.IsFull(pixel) || !snow.Aim.MeetsBlade(pixel, point)) continue;
                strokeTarget = snow.Grid.PixelCenter(pixel) with { Y = snow.Visible.TopOf(pixel) };
                if (!ApplyStroke()) continue;
                pendingImpact = false;
                return true;
            }
        return false;
    }

    private void GateSnowEffect(Vector3 point)
    {
        pendingImpact = false;
        MeetSnow(point);
        snow.HitEffect.PuffAtGate(point);
    }

    /// <summary>Breaks and clears the block under the target.</summary>
    private bool ApplyStroke()
    {
        if (!snow.HasSnowBlockAt(strokeTarget) || snow.Blocks.At(strokeTarget) is not { } block) return false;
        var isIce = snow.IsFrozen(strokeTarget);
        if (!Burst(isIce) || !snow.Stamp(strokeTarget, snow.blockSize, SnowStampMode.Remove)) return false;

        if (snow.ClearedPathFraction >= 1) AchievementProgressManager.RecordFlag("snow_cleaner");
        snow.ShovelBlockCleared.Call((snow, block, snow.BlockCenter(strokeTarget), snow.Hand.Boy));
        MeetSnow(strokeTarget, isIce);
        snow.HitEffect.PuffOnPath(strokeTarget, isIce);
        return true;
    }

    /// <summary>Lets the pieces of the block fly, if the yard has any. False: the block must stay.</summary>
    private bool Burst(bool isIce)
    {
        if (isIce)
        {
            snow.blockFracture ??= snow.Object.GetOrAdd<SnowBlockFracture>();
            iceShardMaterial ??= new() { Name = "Fractured ice", Color = new(0.58f, 0.88f, 1), Glow = new(0.04f, 0.13f, 0.18f), Smoothness = 0.85f };
        }
        if (snow.blockFracture is not { Alive: true, IsActive: true } fracture) return true;
        var cells = snow.Cover.CaptureSnowBlock(strokeTarget);
        if (cells.Count == 0) return false;
        var own = snow.Hand.Boy?.AllBelow<Shape>(inactiveToo: true);
        if (fracture.Burst(cells, snow.Grid.PixelSize, snow.Grid.Terrain, strokeTarget, own, isIce ? iceShardMaterial : null) > 0) return true;
        Log.Warn("Snow block retained: fracture could not be prepared.", snow);
        return false;
    }

    private void MeetSnow(Vector3 point, bool isIce = false)
    {
        snow.HitEffect.PlaySnowHit(point, isIce);
        snow.Hand.MeetSnow();
        snow.onSnowHit.Call();
    }
}
