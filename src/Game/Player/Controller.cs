namespace Zumel;

/// <summary>The boy: his body, his legs and his eyes.</summary>
public class Controller : Component
{
    public static Controller? instance;

    public Joystick? joystick;
    public TouchField? touchField;
    public SceneObject? cameraTransform;
    public Speaker? stepsAudio;
    public List<SceneObject> touchOnlyControls = [];
    public SoundClip[] jumpSounds = [], snowStepSounds = [], clearedPathStepSounds = [], woodStepSounds = [], ladderCreakSounds = [];
    public float walkSpeed = 3, clearedPathSpeed = 3, snowyPathSpeed = 2.25f, snowSpeed = 1.8f;
    public float gravity = 15, jumpHeight = 1.5f;
    public float Sensa = 2;

    public Body Body => Need<Body>();
    public PlayerSurfaceKind CurrentSurface { get; private set; }
    public bool IsGrounded => false;
    public bool IsClimbingLadder => false;
    public bool IsCrouchingForClearance => false;
    public bool IsInRegularJump => false;
    public float EffectiveJumpHeight => jumpHeight;
    public double LastRegularJumpStartedAt => -999;
    public Vector3 LastJumpTakeoffPosition => default;
    public float LastRegularJumpHeight => 0;
    public float StandingPlayerHeight => Get<CapsuleShape>()?.Height ?? 2;
    public float CurrentWalkSpeed => ConfiguredSpeedForSurface(CurrentSurface);
    public float MaximumGroundSpeed => walkSpeed;
    public float ConfiguredSpeedForSurface(PlayerSurfaceKind kind) => walkSpeed;
    public PlayerSurfaceKind SurfaceForGroundHit(Hit hit) => PlayerSurfaceKind.Wood;

    public bool UsesTouchControls => App.IsPhone;
    public bool AcceptsGameplayInput => IsActive && !IsInCinematic;
    public bool IsInCinematic => false;
    public bool IsAutomaticTraversal => false;
    public bool HasVehicleSeatControls => false;

    /// <summary>Takes body and eyes from the player. Each owner gives back only what he took; taking twice is taking once.</summary>
    public void SetCinematicLock(bool locked, object owner) { }
    public void dontMove() { }
    public void UnlockCursorAndDisableLook() { }
    public void LockCursorAndEnableLook() { }
    public void SetAutomaticTraversal(bool on) { }
    public void SetAutomaticTraversalView(Vector3 forward, float pitch, float blend) { }
    public void ResetTraversalEye() { }
    public void PlayLadderStep() { }
    public void RequestLadderClearance(bool crouch) { }
    public void SetVehicleSeatControls(bool on) { }
    public void OnJumpButtonDown() { }
    public void OnJumpButtonUp() { }
    public UiRect? TouchControlsRoot => null;
    public Canvas? VehicleTouchCanvas => null;
    public Vector2 ConsumeVehicleLook() => default;

    protected override void Enabled() => instance = this;
    protected override void Disabled() { if (instance == this) instance = null; }
}
