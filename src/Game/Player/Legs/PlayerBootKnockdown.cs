namespace Zumel;

/// <summary>Three seconds on the floor after a boot or a slap: down, a look at the sky, and up again.</summary>
[Order(FrameOrder.Knockdown)]
public class PlayerBootKnockdown : Component
{
    public const float Seconds = 3;

    private const float FallSeconds = 0.38f;
    private const float RiseFrom = 2.48f;       // s after the hit
    private const float ShakeSeconds = 0.6f;
    private const float LyingEyeHeight = 0.28f;       // m above his feet
    private const float PushDistance = 0.2f;          // m along the way the hit came
    private const float HeadRadius = 0.11f;     // m
    private const float WallGap = 0.025f;       // m

    private readonly PauseHudVisibility hud = new();
    private Controller player = null!;
    private PlayerInventory? inventory;
    private Routine? routine;
    private HeldBoy? held;
    private Vector3 poseEye;
    private Quaternion poseRotation;

    public bool IsDown { get; private set; }
    public double LastRecoveryTime { get; private set; } = double.NegativeInfinity;
    public Camera? View { get; private set; }

    private Vector3 Feet => player.Capsule.Bounds.Center with { Y = player.Capsule.Bounds.Min.Y };

    /// <summary>False when nothing may happen to him now.</summary>
    public static bool TryHit(Controller? player, Vector3 direction)
    {
        if (player is not { Alive: true, AcceptsGameplayInput: true, HasVehicleSeatControls: false }) return false;
        if (WardrobeHideSpot.IsHidden(player)) return false;
        if (GameRunState.Active is { } run && (run.IsFinished || run.CaptureInProgress)) return false;
        return player.Object.GetOrAdd<PlayerBootKnockdown>().Begin(player, direction);
    }

    public static bool Down(Controller? player) => player.Alive && player.Get<PlayerBootKnockdown>() is { IsDown: true };

    private bool Begin(Controller hit, Vector3 direction)
    {
        if (IsDown) return false;
        player = hit;
        inventory = Below<PlayerInventory>(inactiveToo: true);
        View = inventory?.View.IfAlive ?? Below<Camera>();
        if (!View.Alive || inventory != null && !inventory.TryLockInteractions(this)) return false;

        var eye = View.Object;
        poseEye = eye.Position;
        poseRotation = eye.Rotation;
        IsDown = true;
        held = new(player, View);
        hud.Hide(null, null);
        hud.KeepVisible(Scenes.Find<DadLeisureAI>()?.Reproach.Canvas);
        routine = Run(Fall(direction), _ => Recover());
        return true;
    }

    // The pose is kept above his feet: hit in the middle of a jump he still comes down, and a gate that closes pushes all of him aside.
    private Steps Fall(Vector3 direction)
    {
        var eye = poseEye;
        var turn = poseRotation;
        var feet = Feet;
        var low = ClearOfWalls(eye, (eye + direction.Flat.Normalized * PushDistance) with { Y = feet.Y + LyingEyeHeight });
        var lying = turn * Rotation.Euler(-58, 0, 17);
        for (var clock = 0f; clock < Seconds;)
        {
            yield return Wait.Frame;
            if (!player.Alive || !View.Alive) yield break;
            clock += Time.Delta;
            var risen = Maths.Smooth((clock - RiseFrom) / (Seconds - RiseFrom));
            var down = clock < FallSeconds ? Maths.Smooth(clock / FallSeconds) : 1 - risen;
            var shake = MathF.Max(0, 1 - clock / ShakeSeconds) * MathF.Sin(48 * clock) * 0.025f;
            poseEye = Vector3.Lerp(eye, low, down) + Vector3.Up * shake + Feet - feet;
            poseRotation = Quaternion.Slerp(turn, lying, down);
        }
    }

    private Vector3 ClearOfWalls(Vector3 from, Vector3 to)
    {
        var way = to - from;
        var free = (to - from).Length();
        foreach (var hit in Physics.CastSphere(from, HeadRadius, way.Normalized, free))
            if (!hit.Shape.Object.IsBelow(Object)) free = MathF.Min(free, MathF.Max(hit.Distance - WallGap, 0));
        return from + way.Normalized * free;
    }

    // Late, and once more before drawing: whatever else moves the eye in this frame does not show.
    protected override void LateFrame() => WritePose();
    protected override void BeforeCamera(Camera camera) { if (camera == View) WritePose(); }
    private void WritePose() { if (IsDown && View.Alive) View.Object.Place(poseEye, poseRotation); }

    /// <summary>A catch takes over from the floor: he is free again, and this is where his eye was.</summary>
    public void ReleaseForCapture(out Vector3 eye, out Quaternion rotation)
    {
        var view = View.IfAlive?.Object ?? Object;
        eye = view.Position;
        rotation = view.Rotation;
        routine?.Stop();
        Recover();
    }

    protected override void Disabled()
    {
        routine?.Stop();
        Recover();
    }

    private void Recover()
    {
        if (!IsDown) return;
        IsDown = false;
        LastRecoveryTime = Time.Now;
        held?.Dispose();
        hud.Restore();
        inventory.IfAlive?.UnlockInteractions(this);
    }
}
