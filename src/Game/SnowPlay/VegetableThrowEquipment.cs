using Zumel.Inventory;
using Zumel.Quests.Firework;
using Zumel.Snowballs;
using Zumel.Snowman;

namespace Zumel.Throwing;

/// <summary>Throws vegetables and worse.</summary>
public class VegetableThrowEquipment : HeldItemAction
{
    private const float FarTarget = 60, Clearance = 0.8f;       // m

    private static readonly string[] supported = ["potato", "beetroot", "cabbage", "grown_onion", "toilet_poop", "firework_rocket"];
    private static readonly Vector3 woundBack = new(0.05f, -0.06f, -0.13f);

    public float fallbackSpeed = 18, cooldown = 0.4f;
    public float windupSeconds = 0.13f, swingSeconds = 0.11f, recoverySeconds = 0.2f;

    private SnowballEquipment? snowballs;
    private Routine? routine;
    private double nextThrow;
    private bool throwing;

    public bool IsThrowing => throwing;
    public float LaunchSpeed => snowballs.IfAlive?.ThrowSpeed ?? fallbackSpeed;

    public static bool Supported(string? id) => supported.Contains(id);
    public static bool IsThrowable(string? id) => Supported(id) || id is "snowball" or "snow_boulder";

    private string? Held => inventory.SelectedItem?.ItemId;
    private bool IsReady => HasHands && !inventory.IsInVehicleSeat && !throwing && Time.Now >= nextThrow;

    public bool CanThrowSelected => IsThrowable(Held) && IsReady;
    public override bool HandlesSelection => Supported(Held);
    public override bool CanUse => HandlesSelection && IsReady;
    public override string ButtonLabel => "Бросить";

    protected override void Created()
    {
        base.Created();
        snowballs = Get<SnowballEquipment>();
    }

    protected override void Disabled() => routine?.Stop();

    public override void Use()
    {
        if (CanUse) ThrowSelected();
    }

    /// <summary>Throws whatever can be thrown, each in its own way.</summary>
    public bool ThrowSelected()
    {
        if (!CanThrowSelected) return false;
        switch (Held)
        {
            case "firework_rocket": return FireworkRocketQuest.LaunchSelected(inventory);
            case "snow_boulder": return Get<SnowmanActivity>()?.ThrowBall() ?? false;
            case "snowball" when snowballs.Alive:
                var canThrow = snowballs.CanUse;
                if (canThrow) snowballs.Use();
                return canThrow;
        }
        nextThrow = Time.Now + cooldown;
        routine = Run(Throw(inventory.SelectedItem!));
        return true;
    }

    private Steps Throw(InventoryItem stack)
    {
        var hand = inventory.View!.AllBelow<InventoryHeldView>(inactiveToo: true).Find(v => v.Matches(stack))?.Object;
        var (rest, turned) = (hand?.LocalPosition ?? default, hand?.LocalRotation ?? Quaternion.Identity);
        throwing = true;
        try
        {
            yield return Phase(windupSeconds, p => Pose(woundBack * Maths.Smooth(p), new Vector3(-18, 10, -8) * Maths.Smooth(p)), () => IsHeld(stack));
            if (WasStopped) yield break;
            snowballs.IfAlive?.PlayThrow();
            yield return Phase(swingSeconds, p => Pose(woundBack + new Vector3(-0.13f, 0.15f, 0.32f) * Maths.Smooth(p),
                new(48 * Maths.Smooth(p) - 18, 0, 0)), () => IsHeld(stack));
            if (WasStopped || !IsHeld(stack) || !Release(stack.ItemId)) yield break;
            yield return Phase(recoverySeconds, p => hand.IfAlive?.LocalPosition = rest - Vector3.Up * (0.25f * (1 - Maths.Smooth(p))));
        }
        finally
        {
            Pose(default, default);
            throwing = false;
        }

        void Pose(Vector3 offset, Vector3 angles)
        {
            if (!hand.Alive) return;
            hand.LocalPosition = rest + offset;
            hand.LocalRotation = turned * Rotation.Euler(angles.X, angles.Y, angles.Z);
        }
    }

    private bool Release(string id)
    {
        var (eye, forward) = (Eye.Position, Eye.Forward);
        var radius = id == "cabbage" ? 0.23f : 0.1f;
        var isNear = Aim(Clearance, radius, out var wall);
        if (isNear && wall.Distance < radius + 0.06f)
        {
            inventory.ShowNotice("Нет места для броска", 1.8f);
            return false;
        }
        var from = eye + forward * (isNear ? MathF.Max(radius + 0.02f, wall.Distance - 0.04f) : 0.7f);
        var target = Aim(FarTarget, 0, out var hit) ? hit.Point : eye + forward * FarTarget;
        if (inventory.TakeSelectedForUse(null) is not { } item) return false;

        item.DropFromUse(from, Dice.Game.Rotation());
        var velocity = ThrownItemFlight.AimVelocity(from, target, LaunchSpeed, hit.Shape);
        Shape[] own = [.. Actor.AllBelow<Shape>(inactiveToo: true)];
        if (item.Get<SnowballProjectile>() is { } ball) ball.Launch(velocity, own, null, null, 1);
        else item.Object.GetOrAdd<VegetableProjectile>().Launch(velocity, own, Actor);
        return true;
    }
}
