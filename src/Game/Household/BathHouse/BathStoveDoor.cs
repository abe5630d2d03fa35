namespace Zumel.Banya;

/// <summary>An iron door of the bath's stove. It creaks for as long as it turns.</summary>
public class BathStoveDoor : InventoryUseTarget
{
    private const float ArrivedDegrees = 0.05f;

    public Body? hingeBody;
    public string compartment = "топку";
    public float openAngle = 105;
    public float degreesPerSecond = 125;
    public bool open;
    public bool interactive = true;
    public BathStoveUseTarget? firebox;         // behind it
    public Speaker? hingeAudio;

    private bool audioPaused;
    private float angle;
    private string? openLabel;
    private string? closeLabel;

    public bool IsOpen => open;
    public bool Interactive => interactive;
    public float OpenFraction => MathF.Abs(openAngle) > 0.01f ? MathF.Abs(angle / openAngle) : 0;

    public override bool Available => IsActive && interactive;
    public override bool IsChore => true;
    public override string ActionLabel => open ? closeLabel ??= "Закрыть " + compartment : openLabel ??= "Открыть " + compartment;

    public override AimTurn AimTurn => AimTurn.Stove;

    /// <summary>
    /// While it is shut, the whole front of the stove means this door, and while it swings open there is nothing to do behind it.
    /// Then its leaf hangs before the firebox: a boy with a log, or with water for too hot a fire, looks past it.
    /// </summary>
    public override InventoryUseTarget? ClaimAim(PlayerInventory inventory, Shape? hit, float distance, InventoryUseTarget? found)
    {
        if (firebox is not { Available: true } || found != this && found != firebox) return found;
        if (!open && Available) return this;
        var meant = firebox.Takes(inventory.SelectedItem?.ItemId) ? firebox : found;
        return meant == firebox && !firebox.IsFireboxOpen ? null : meant;
    }

    private float WantedAngle => open ? openAngle : 0;

    protected override void Created()
    {
        angle = WantedAngle;
        Object.LocalRotation = Rotation.About(Vector3.Up, angle);
    }

    public override bool TryUse(PlayerInventory inventory, out string message)
    {
        message = "";
        if (!Available || !inventory.Alive || Time.Scale <= 0) return false;
        Toggle();
        return true;
    }

    public void Toggle() => SetOpen(!open);
    public void Open() => SetOpen(true);
    public void Close() => SetOpen(false);

    public void SetOpen(bool value)
    {
        if (interactive || !value) open = value;
    }

    public void SetInteractive(bool value)
    {
        interactive = value;
        if (!value) Close();
    }

    protected override void PhysicsStep()
    {
        if (angle == WantedAngle) return;
        angle = Maths.Towards(angle, WantedAngle, degreesPerSecond * Time.Delta);
        var turn = Rotation.About(Vector3.Up, angle);
        if (hingeBody.Alive) hingeBody.TurnTo((Object.Parent?.Rotation ?? Quaternion.Identity) * turn);
        else Object.LocalRotation = turn;
    }

    protected override void Frame()
    {
        if (hingeAudio is not { Alive: true, Clip: not null }) return;
        if (Time.Scale <= 0)
        {
            if (!hingeAudio.IsPlaying) return;
            hingeAudio.Pause();
            audioPaused = true;
            return;
        }
        if (MathF.Abs(WantedAngle - angle) <= ArrivedDegrees) hingeAudio.Stop();
        else if (audioPaused) hingeAudio.Resume();
        else if (!hingeAudio.IsPlaying) hingeAudio.Play();
        audioPaused = false;
    }

    protected override void Disabled()
    {
        hingeAudio.IfAlive?.Stop();
        audioPaused = false;
        base.Disabled();
    }
}
