namespace Zumel.Escape;

/// <summary>
/// The boy's body and eye, from the car's door until he stands outside again. The eye is either pinned to a pose or follows
/// the seat. Disposed, it gives everything back as it was.
/// </summary>
public sealed class CarEscapeView : IDisposable
{
    private const float NearClip = 0.035f;      // m
    private const float LowestLook = -70;       // degrees
    private const float HighestLook = 75;       // degrees
    private const float TrackRate = 2.4f;       // per second
    private const float FullShakeSpeed = 3;     // m/s
    private const float FootRoom = 0.02f;       // m above the ground at which he is set down

    private static readonly Vector2 shake = new(0.0015f, 0.0025f);      // m sideways and up
    private static readonly Vector2 shakeRate = new(11, 17);            // radians a second

    private readonly Controller player;
    private readonly PlayerInventory inventory;
    private readonly Camera camera;
    private readonly Canvas ownedFade;
    private readonly SceneObject ownedRoot;
    private readonly PauseHudVisibility hud = new();
    private readonly HeldBoy held;

    private SceneObject? seat;                  // while the eye follows it
    private SceneObject? lookTarget;
    private Vector2 cabinLook;                  // degrees to the right and up
    private Quaternion seatLook = Quaternion.Identity;
    private Vector3 seatLean;
    private Vector3 leanFrom;
    private Vector3 leanTo;
    private double leanStarted;
    private float leanSeconds;
    private float rideSpeed;
    private int lookFrame = -1;
    private bool disposed;

    public CarEscapeView(Controller player, PlayerInventory inventory, Canvas ownedFade, SceneObject ownedRoot)
    {
        this.player = player;
        this.inventory = inventory;
        this.ownedFade = ownedFade;
        this.ownedRoot = ownedRoot;
        camera = inventory.View!;
        EyeHeight = Eye.Y - player.Object.Position.Y;

        held = new(player, camera);
        held.Freeze();
        player.Capsule.IsEnabled = false;
        camera.Near = NearClip;
        CabinControls(false);
    }

    /// <summary>From where the pinned eye is and where it wants to go, tells how far it gets. In the seat nothing holds it back.</summary>
    public Func<Vector3, Vector3, Vector3>? ConstrainEye { get; init; }

    public Vector3 Eye => camera.Object.Position;
    public Quaternion EyeRotation => camera.Object.Rotation;
    public float FieldOfView => camera.FieldOfView;
    public float EyeHeight { get; }

    public void Pose(Vector3 eye, Quaternion rotation, float fov)
    {
        LeaveSeat();
        camera.FieldOfView = fov;
        Place(ConstrainEye?.Invoke(Eye, eye) ?? eye, rotation);
    }

    private void Place(Vector3 eye, Quaternion rotation)
    {
        if (!held.IsAlive) return;
        player.Body.Position = eye - Vector3.Up * EyeHeight;
        camera.Object.Place(eye, rotation);
    }

    // In the seat

    public void FollowSeat(SceneObject point, float fov)
    {
        seat = point;
        lookTarget = null;
        seatLook = Quaternion.Identity;
        camera.FieldOfView = fov;
        Lean(default);
    }

    /// <summary>His mittens lie on its grips until he lets go or leaves the seat.</summary>
    public void Hold(SceneObject wheel)
    {
        held.ShowHands();
        inventory.Get<BoyHands>()?.LayOn(wheel);
    }

    /// <summary>His arms must not fly past his eyes as he turns to the door and is pulled out of it.</summary>
    public void LetGo()
    {
        if (!held.IsAlive) return;
        inventory.Get<BoyHands>()?.LayOn(null);
        held.HideHands();
    }

    private void LeaveSeat()
    {
        if (seat == null) return;
        seat = null;
        LetGo();
    }

    /// <summary>From now on he turns his head after this.</summary>
    public void Track(SceneObject? target) => lookTarget = target;

    public void Ride(float speed) => rideSpeed = speed;

    public void Lean(Vector3 worldOffset)
    {
        leanSeconds = 0;
        seatLean = worldOffset;
        PoseSeat();
    }

    public void LeanTo(Vector3 worldOffset, float seconds)
    {
        leanFrom = seatLean;
        leanTo = worldOffset;
        leanStarted = Time.Now;
        leanSeconds = seconds;
    }

    /// <summary>By so many degrees to the right and up.</summary>
    public void LookAround(Vector2 delta)
    {
        cabinLook.X = Maths.AngleTo(0, cabinLook.X + delta.X);
        cabinLook.Y = Math.Clamp(cabinLook.Y + delta.Y, LowestLook, HighestLook);
        seatLook = Rotation.Euler(-cabinLook.Y, cabinLook.X, 0);
        PoseSeat();
    }

    /// <summary>By this share of the turn.</summary>
    public void LookAt(Vector3 target, float amount)
    {
        Turn(target, amount);
        PoseSeat();
    }

    private void Turn(Vector3 target, float amount)
    {
        if (!seat.Alive) return;
        var way = target - seat.Position - seatLean;
        var wanted = way.LengthSquared() > 0.001f ? Quaternion.Inverse(seat.Rotation) * Rotation.Look(way) : Quaternion.Identity;
        seatLook = Quaternion.Slerp(seatLook, wanted, Math.Clamp(amount, 0, 1));
    }

    public void PoseSeat()
    {
        if (!seat.Alive) return;
        if (leanSeconds > 0) seatLean = Vector3.Lerp(leanFrom, leanTo, CarEscapeMotion.Ease(Time.Since(leanStarted) / leanSeconds));
        if (lookTarget.Alive && lookFrame != Time.Frame)
        {
            lookFrame = Time.Frame;
            Turn(lookTarget.Position, Maths.Ease(0, 1, TrackRate));
        }
        var shaken = shake * Vector2.Sin(shakeRate * (float)Time.Now) * Maths.Unlerp(0, FullShakeSpeed, rideSpeed);
        Place(seat.Position + seatLean + seat.Right * shaken.X + seat.Up * shaken.Y, seat.Rotation * seatLook);
    }

    /// <summary>On: he has his hands, his pockets and the pause. Off: the screen says no more than why his father comes.</summary>
    public void CabinControls(bool enabled, InventoryUseTarget? target = null, Action? exit = null)
    {
        inventory.SetVehicleSeatTarget(enabled ? target : null, enabled ? exit : null);
        if (enabled)
        {
            hud.KeepVisible(inventory.VehicleInventoryCanvas);
            hud.KeepVisible(player.VehicleTouchCanvas);
            hud.KeepVisible(PauseMenu.GameplayCanvas);
            hud.KeepVisible(GameRunState.Active?.Get<RunPresentation>()?.TimerCard.Above<Canvas>());
            hud.KeepVisible(Scenes.Find<DadMoodHUD>()?.Get<Canvas>());
            held.ShowHands();
            return;
        }
        held.HideHands();
        hud.Restore();
        hud.Hide(ownedFade, ownedRoot);
        hud.KeepVisible(Scenes.Find<DadLeisureAI>()?.Reproach.Canvas);
    }

    // Out again

    /// <summary>On his feet, looking level. He stays locked until the view is disposed.</summary>
    public void StandOutside(Vector3 feet, Vector3 forward)
    {
        LeaveSeat();
        if (!held.IsAlive) return;
        player.Body.Position = feet + Vector3.Up * FootRoom;
        player.SetAutomaticTraversalView(forward, pitch: 0, blend: 1);
        held.Eye.StandUp();
    }

    /// <summary>The screen belongs to this film. The boy stays where he is.</summary>
    public void HoldForEnding(SceneObject ending)
    {
        LeaveSeat();
        hud.Hide(null, ending);
        camera.IsEnabled = false;
    }

    /// <summary>The run has ended otherwise. The boy stays where he is, and that ending decides what is on the screen.</summary>
    public void YieldToEnding()
    {
        CabinControls(false);
        LeaveSeat();
        hud.Restore();
    }

    public void Dispose()
    {
        if (disposed) return;
        disposed = true;
        LeaveSeat();
        hud.Restore();
        if (!held.IsAlive) return;

        camera.IsEnabled = true;
        player.Capsule.IsEnabled = true;
        held.Dispose();
        inventory.IfAlive?.SetVehicleSeatTarget(null, null);
    }
}
