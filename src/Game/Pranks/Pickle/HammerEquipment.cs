namespace Zumel.Pranks;

/// <summary>The hammer in his hand: it swings at what can be struck, and strikes it if he still aims at it when it comes down.</summary>
public class HammerEquipment : HeldItemAction
{
    public const float Range = 3;               // m

    // Seconds.
    private const float WindUpSeconds = 0.19f;
    private const float HoldSeconds = 0.035f;
    private const float StrikeSeconds = 0.075f;
    private const float ReboundSeconds = 0.06f;
    private const float ReturnSeconds = 0.2f;

    // Metres in the eye's frame, and degrees about its right axis.
    private static readonly Vector4 windUp = new(0, 0.055f, -0.09f, -42);
    private static readonly Vector4 contact = new(0, -0.07f, 0.18f, 48);
    private static readonly Vector4 rebound = new(0, -0.05f, 0.14f, 38);

    public float cooldown = 0.6f;               // s from one swing's start to the next

    private bool swinging;
    private double readyAt;
    private SceneObject? hand;
    private Vector3 restPosition;
    private Quaternion restRotation;

    public bool IsSwinging => swinging;
    public override bool HandlesSelection => inventory.Alive && Held == ItemIds.Hammer;
    public override bool CanUse => HandlesSelection && HasHands && !swinging && AimedTarget() != null;
    public override string ButtonLabel => "";

    public override void Use() => StartStrike(AimedTarget());

    public bool Strike(BreakablePreserveJar jar) => StartStrike(jar);
    public bool StrikeRepair(AtticLadderRepair repair) => StartStrike(repair);

    public BreakablePreserveJar? AimedJar() => AimedTarget() as BreakablePreserveJar;

    public InventoryUseTarget? AimedTarget()
    {
        if (inventory.View is not { Alive: true } view) return null;
        if (AtticLadderFocus.TryGetRepairTarget(view.Above<Controller>(), view, out var repair) && repair!.ReadyForHammer) return repair;
        foreach (var hit in Physics.CastRay(Eye.Position, Eye.Forward, Range))
        {
            if (hit.Shape.Object.IsBelow(Actor) || InteractionRayPassthrough.Ignores(hit.Shape)) continue;
            if (hit.Shape.Above<BreakablePreserveJar>() is { Available: true } jar) return jar;
            return hit.Shape.Above<AtticLadderRepair>() is { ReadyForHammer: true } rungs ? rungs : null;
        }
        return null;
    }

    public bool StartStrike(InventoryUseTarget? target)
    {
        if (!CanUse || target != AimedTarget()) return false;
        swinging = true;
        readyAt = Time.Now + cooldown;
        hand = inventory.HeldVisual;
        restPosition = hand?.LocalPosition ?? default;
        restRotation = hand?.LocalRotation ?? Quaternion.Identity;
        Run(Swing(target!, inventory.SelectedItem!));
        return true;
    }

    private Steps Swing(InventoryUseTarget target, InventoryItem hammer)
    {
        bool Holds() => IsHeld(hammer);
        try
        {
            yield return Phase(WindUpSeconds, t => Pose(default, windUp, Maths.Smooth(t)), Holds);
            if (WasStopped) yield break;
            yield return Phase(HoldSeconds, _ => Pose(windUp, windUp, 0), Holds);
            if (WasStopped) yield break;
            yield return Phase(StrikeSeconds, t => Pose(windUp, contact, t * t), Holds);
            if (WasStopped) yield break;

            if (Holds() && AimedTarget() == target) Land(target);
            yield return Phase(ReboundSeconds, t => Pose(contact, rebound, Maths.Smooth(t)));
            yield return Phase(ReturnSeconds, t => Pose(rebound, default, Maths.Smooth(t)));
            while (Time.Now < readyAt) yield return Wait.Frame;         // at rest for a blink before it obeys again
        }
        finally
        {
            Pose(default, default, 0);
            swinging = false;
        }
    }

    private void Land(InventoryUseTarget target)
    {
        inventory.LastPress.TakesEffect();
        if (target is BreakablePreserveJar jar) jar.Shatter(inventory);
        else if (target is AtticLadderRepair repair) repair.ReceiveHammer(inventory);
    }

    private void Pose(Vector4 from, Vector4 to, float share)
    {
        if (hand is not { Alive: true, Parent: { } parent } || !inventory.View.Alive) return;
        var pose = Vector4.Lerp(from, to, share);
        hand.LocalRotation = Rotation.About(parent.DirectionToLocal(Eye.Right), pose.W) * restRotation;
        hand.LocalPosition = restPosition + parent.VectorToLocal(Eye.DirectionToWorld(pose.AsVector3()));
    }

    protected override void Disabled() => StopRoutines();
}
