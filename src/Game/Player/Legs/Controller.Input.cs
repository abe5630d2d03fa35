namespace Zumel;

// Reads keys, mouse and touch, and keeps the locks that switch them off.
public partial class Controller
{
    private const float SteepestLook = 80;      // degrees up and down

    private readonly List<object> cinematicOwners = [];
    private bool lookLocked;
    private bool controlLocked;
    private bool automaticTraversal;
    private bool? lastPCControl;

    private bool cinematicLocked => cinematicOwners.Count > 0;
    public bool HasVehicleSeatControls { get; private set; }
    public bool IsInCinematic => cinematicLocked;
    public bool IsAutomaticTraversal => automaticTraversal;

    internal bool PCControl => !App.IsPhone && pcControlInEditor;
    public bool UsesTouchControls => !PCControl;

    /// <summary>The player may act: nothing holds him, and the game is not paused.</summary>
    public bool AcceptsGameplayInput =>
        IsActive && !cinematicLocked && !controlLocked && !automaticTraversal && !PauseMenu.BlocksGameplayInput;

    public UiRect? TouchControlsRoot => joystick.IfAlive?.Object.Parent?.Get<UiRect>();
    public Canvas? VehicleTouchCanvas => touchField.IfAlive?.Above<Canvas>();

    private void ReadInput()
    {
        if (PCControl != lastPCControl) ApplyControlMode();
        moveInput = default;
        if (cinematicLocked || PauseMenu.BlocksGameplayInput) return;

        if (PCControl)
        {
            if (!PauseMenu.HasInstance && Input.Take(Key.Escape)) UnlockCursorAndDisableLook();
            // A click into the window takes the mouse back, and does nothing else.
            if (App.IsFocused && !Input.IsMouseLocked && Input.Take(Key.MouseLeft)) LockCursorAndEnableLook();
        }
        var lacksMouse = PCControl && !(App.IsFocused && Input.IsMouseLocked);
        if (controlLocked || automaticTraversal || lacksMouse) return;

        var keys = App.IsFocused ? ControllerInput.Movement : default;
        var stick = PCControl ? default : joystick.IfAlive?.Direction ?? default;
        moveInput = keys + stick;
        if (moveInput.LengthSquared() > 1) moveInput = Vector2.Normalize(moveInput);
        if (App.IsFocused && ControllerInput.JumpPressed) OnJumpButtonDown();

        if (lookLocked) return;
        var turn = ReadLook();
        rotation.X = Maths.Wrap(rotation.X + turn.X + 180, 360) - 180;
        rotation.Y = Math.Clamp(rotation.Y + turn.Y, -SteepestLook, SteepestLook);
    }

    /// <summary>Degrees right and up since the last reading.</summary>
    private Vector2 ReadLook()
    {
        var moved = PCControl ? ControllerInput.LookDelta
            : (touchField.IfAlive?.ConsumeOffset() ?? default) * touchSensitivityMultiplier;
        return moved * sensitivity * Sensa;
    }

    /// <summary>The same look for those who steer a view of their own while the boy is locked.</summary>
    public Vector2 ConsumeVehicleLook() => App.IsFocused && !PauseMenu.BlocksGameplayInput ? ReadLook() : default;

    public void OnJumpButtonDown()
    {
        if (!controlLocked && !automaticTraversal && !PauseMenu.BlocksGameplayInput) jumpRequestedAt = Time.Now;
    }

    public void OnJumpButtonUp() { }

    /// <summary>Takes body and view from the player. Each owner frees only its own lock; locking twice counts once.</summary>
    public void SetCinematicLock(bool locked, object owner)
    {
        if (cinematicOwners.Contains(owner) == locked) return;
        if (locked) cinematicOwners.Add(owner);
        else cinematicOwners.Remove(owner);
        dontMove();
        ShowTouchControls();
        if (locked) stepsAudio.IfAlive?.Stop();
    }

    /// <summary>Stops him and takes stick and look area from the player's thumbs.</summary>
    public void dontMove()
    {
        Halt();
        joystick.IfAlive?.ResetJoystick();
        touchField.IfAlive?.ResetTouch();
    }

    /// <summary>Stops him for a moment: a key or stick that is still held moves him on.</summary>
    private void Halt()
    {
        moveInput = default;
        jumpRequestedAt = Never;
        smoothTarget = default;
        if (!physics.IsKinematic) physics.Velocity = new(0, physics.Velocity.Y, 0);
    }

    public void UnlockCursorAndDisableLook()
    {
        lookLocked = true;
        controlLocked = true;
        dontMove();
        Input.IsMouseLocked = false;
    }

    public void LockCursorAndEnableLook()
    {
        lookLocked = false;
        controlLocked = false;
        Input.IsMouseLocked = PCControl;
    }

    /// <summary>Something carries or holds the boy: a ladder, the chopping block.</summary>
    public void SetAutomaticTraversal(bool on)
    {
        automaticTraversal = on;
        dontMove();
        bobTimer = 0;
        stepCameraOffset = 0;
        shoved = default;
        stepTimer = 0;
        if (!on) return;
        nextLadderCreak = Time.Now + FirstCreak;
        stepsAudio.IfAlive?.Stop();
        ResetTraversalEye();
    }

    public void SetVehicleSeatControls(bool on)
    {
        HasVehicleSeatControls = on;
        ShowTouchControls();
    }

    private void ApplyControlMode()
    {
        lastPCControl = PCControl;
        dontMove();
        lookLocked = false;
        controlLocked = false;
        ShowTouchControls();
        if (!PauseMenu.BlocksGameplayInput && !automaticTraversal) Input.IsMouseLocked = PCControl;
    }

    // In the car's seat he still looks around, but neither walks nor jumps.
    private void ShowTouchControls()
    {
        var showControls = UsesTouchControls && !cinematicLocked;
        var showLook = UsesTouchControls && (!cinematicLocked || HasVehicleSeatControls);
        TouchControlsRoot?.Object.IsEnabled = UsesTouchControls;
        foreach (var control in touchOnlyControls)
            if (control.Alive)
                control.IsEnabled = touchField.Alive && touchField.Object.IsBelow(control) ? showLook : showControls;
        joystick.IfAlive?.Object.IsEnabled = showControls;
        touchField.IfAlive?.Object.IsEnabled = showLook;
    }
}
