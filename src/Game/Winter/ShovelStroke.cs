using DynamicSnowSystem;
using Zumel.Escape.BackGate;

namespace Zumel.Winter;

/// <summary>
/// A stroke of the shovel: asked for, aimed, and applied once. Aimed at near snow it hits by the clock, otherwise where
/// the blade meets snow.
/// </summary>
internal sealed class ShovelStroke(DaruzSnow snow)
{
    private const float ImpactShare = 0.48f;    // of the swing, when a timed stroke hits
    private const float PauseAfterRestore = 0.1f;               // s

    private GateSnowPile? gatePile;             // aimed at when the stroke began
    private Vector3 target;
    private bool isAnimating, isPending, isAssisted;
    private double impactAt, nextStroke, swingUntil, contactUntil;

    /// <summary>How far the shovel turns from its usual stroke.</summary>
    public Quaternion Aim { get; private set; } = Quaternion.Identity;

    /// <summary>Share of the swing, 1 at rest.</summary>
    public float Progress => Time.Now > swingUntil ? 1 : 1 - Math.Clamp((float)(swingUntil - Time.Now) / snow.strokeDuration, 0, 1);

    public bool CanBegin => snow.Hand.CanWork && Time.Now >= nextStroke && !isAnimating;
    public bool CanHit => isPending && snow.IsActive && snow.Hand.CanWork;
    public bool SweepsBlade => CanHit && !isAssisted;

    private Material IceShards => field ??= new() { Name = "Fractured ice", Color = new(0.48f, 0.7f, 0.8f), Smoothness = 0.85f };

    public void Tick()
    {
        if (!snow.Hand.CanWork)
        {
            Stop();
            return;
        }
        if (snow.shovelAnimator.Alive && !snow.impactFromAnimationEvent && Time.Now >= swingUntil) isAnimating = false;
        if (snow.Hand.Boy is not { Alive: true, UsesTouchControls: true } && App.IsFocused && Input.IsMouseLocked
            && (Input.WasPressed(Key.MouseLeft) || snow.holdToRepeat && Input.IsHeld(Key.MouseLeft))) Begin();
        if (isPending && Time.Now >= impactAt) HitByTheClock();
    }

    public void Stop() => (isPending, isAnimating) = (false, false);

    /// <summary>As if he had never struck.</summary>
    public void Reset()
    {
        Stop();
        (swingUntil, contactUntil, nextStroke) = (0, 0, Time.Now + PauseAfterRestore);
        snow.Get<SnowBlockFracture>()?.ClearFragments();
    }

    public void Begin()
    {
        if (!CanBegin) return;
        var view = snow.Hand.View!;
        gatePile = GateSnowPile.Aimed(view, snow.shovelRange);
        isAssisted = gatePile == null && snow.Aim.TryNear(out target);
        Aim = isAssisted ? AimAt(view.Object.PointToLocal(target)) : Quaternion.Identity;
        impactAt = Time.Now + ImpactShare * snow.strokeDuration;
        nextStroke = Time.Now + MathF.Max(snow.useCooldown, 0);
        swingUntil = Time.Now + snow.strokeDuration;
        contactUntil = Time.Now + MathF.Max(snow.strokeDuration, snow.useCooldown);
        isPending = true;
        snow.Hand.BeginSwing();
        if (!isAssisted) snow.Hand.Blade.IfAlive?.BeginStroke();
        if (!snow.shovelAnimator.Alive) return;
        isAnimating = true;
        snow.shovelAnimator.Fire(snow.digTrigger);
    }

    /// <summary>The turn to a point before the eye.</summary>
    private static Quaternion AimAt(Vector3 point)
    {
        const float Degrees = 180 / MathF.PI;
        var ahead = MathF.Max(point.Z, 0.1f);
        var (yaw, pitch) = (MathF.Atan2(point.X, ahead) * Degrees, MathF.Atan2(-point.Y, ahead) * Degrees);
        return Rotation.Euler(Math.Clamp(pitch - 32, -9, 22), Math.Clamp(yaw - 4, -15, 15), 0);
    }

    private void HitByTheClock()
    {
        HitTarget();
        if (gatePile.Alive && gatePile.TryDig(snow.Hand.View!, snow.shovelRange, out var dug)) HitGate(dug);
        gatePile = null;
    }

    /// <summary>Hits what the stroke was aimed at.</summary>
    public void HitTarget()
    {
        if (!isAssisted || !CanHit) return;
        isPending = false;
        if (snow.Aim.Reaches(target)) BreakBlock();
    }

    public void EndAnimation()
    {
        if (snow.shovelAnimator.Alive && snow.impactFromAnimationEvent) Stop();
    }

    public void EndBladeFrame()
    {
        if (Time.Now >= contactUntil) isPending = false;
    }

    /// <summary>A point of the cutting edge may have met snow. True: this stroke has hit.</summary>
    public bool TryBlade(Vector3 point)
    {
        if (!SweepsBlade || !snow.Cover.IsLaid) return false;
        if (GateSnowPile.TryBladeHit(snow.Hand.View, point, out var dug))
        {
            gatePile = null;
            HitGate(dug);
            return true;
        }
        if (gatePile != null) return false;
        var height = snow.Grid.GroundHeight(point);
        if (point.Y < height - 0.15f || point.Y > height + snow.fullSnowHeight + snow.bladeContactTolerance + 0.05f) return false;

        var radius = snow.bladeContactRadius;
        var (left, near, right, far) = snow.Grid.PixelsOver(point.X - radius, point.Z - radius, point.X + radius, point.Z + radius);
        for (var row = near; row <= far; row++)
            for (var column = left; column <= right; column++)
            {
                var pixel = row * PathSnowGrid.Size + column;
                if (!snow.Cover.IsFull(pixel) || !snow.Aim.MeetsBlade(pixel, point)) continue;
                target = snow.Grid.PixelCenter(pixel) with { Y = snow.Visible.TopOf(pixel) };
                if (!BreakBlock()) continue;
                isPending = false;
                return true;
            }
        return false;
    }

    private void HitGate(Vector3 point)
    {
        isPending = false;
        snow.HitEffect.ShowAtGate(point);
        MeetSnow();
    }

    /// <summary>Breaks and clears the block under the target.</summary>
    private bool BreakBlock()
    {
        if (!snow.HasSnowBlockAt(target) || snow.Blocks.At(target) is not { } block) return false;
        var isIce = snow.IsFrozen(target);
        if (!Burst(block, isIce) || !snow.Stamp(target, snow.blockSize, SnowStampMode.Remove)) return false;

        if (snow.ClearedPathFraction >= 1) AchievementProgressManager.RecordFlag("snow_cleaner");
        snow.ShovelBlockCleared.Call((snow, block.Id, block.Center, snow.Hand.Boy.IfAlive));
        snow.HitEffect.ShowOnPath(target, isIce);
        MeetSnow();
        return true;
    }

    /// <summary>Lets the pieces of a block fly, if the yard has any.</summary>
    private bool Burst(SnowBlock block, bool isIce)
    {
        var fracture = isIce ? snow.Object.GetOrAdd<SnowBlockFracture>() : snow.Get<SnowBlockFracture>();
        if (fracture is not { Alive: true, IsActive: true }) return true;
        var cells = new List<SnowBlockFracture.Cell>();
        foreach (var pixel in block.Pixels)
        {
            if (!snow.Cover.IsFull(pixel) || isIce && !snow.Ice.Covers(pixel)) continue;
            var center = snow.Grid.PixelCenter(pixel);
            cells.Add(new(new(center.X, center.Z), Math.Clamp(snow.Visible.TopOf(pixel) - snow.Grid.GroundHeight(center), 0.015f, 0.45f)));
        }
        if (cells.Count == 0) return false;
        var own = snow.Hand.Boy.IfAlive?.AllBelow<Shape>(inactiveToo: true);
        if (fracture.Burst(cells, snow.Grid.PixelSize, snow.Grid.Terrain, target, own, isIce ? IceShards : null) > 0) return true;
        Log.Warn("Snow block retained: fracture could not be prepared.", snow);
        return false;
    }

    private void MeetSnow()
    {
        snow.Hand.MeetSnow();
        snow.onSnowHit.Call();
    }
}
