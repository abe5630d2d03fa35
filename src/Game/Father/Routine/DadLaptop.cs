namespace Zumel.Leisure;

/// <summary>
/// The father's laptop. Its lid moves by itself, or follows his hand while he opens and closes it. Who holds it open keeps
/// it open, whatever he does.
/// </summary>
public class DadLaptop : Component
{
    private const float LightsUpAt = 5;                 // degrees from which the screen is seen
    private const float HandTakes = 0.34f, HandLeads = 0.32f;   // shares of the clip

    public SceneObject? lid;                            // turns about its x axis
    public ScreenFrameAtlas? display;
    public float keyboardHeight = 0.0445f;
    public float openAngle = 105, motionSeconds = 0.9f;

    private Quaternion shut = Quaternion.Identity;
    private object? holder;
    private bool wasOpen;                               // before the first holder came
    private bool isInHand;

    public bool IsOpen { get; private set; }
    public float LidAngle { get; private set; }

    protected override void Created()
    {
        shut = lid.IfAlive?.LocalRotation ?? Quaternion.Identity;
        Turn(0);
    }

    public void SetOpen(bool open)
    {
        IsOpen = open || holder != null;
        isInHand = false;
        display.IfAlive?.playing = IsOpen;
    }

    public void HoldOpen(object? owner)
    {
        if (owner == null) return;
        if (holder == null) wasOpen = IsOpen;
        (holder, IsOpen, isInHand) = (owner, true, false);
    }

    public void ReleaseOpen(object owner, bool keepOpen)
    {
        if (holder != owner) return;
        holder = null;
        SetOpen(keepOpen || wasOpen);
    }

    /// <summary>His hand is on the lid.</summary>
    public void BeginGesture()
    {
        if (holder != null) return;
        isInHand = true;
        display.IfAlive?.playing = false;
    }

    /// <summary>At this share of his clip the lid stands where his hand has brought it.</summary>
    public void FollowHand(bool opening, float share)
    {
        if (!isInHand || holder != null) return;
        var moved = Maths.Smooth((share - HandTakes) / HandLeads);
        Turn((opening ? moved : 1 - moved) * openAngle);
    }

    public void EndGesture(bool opening)
    {
        SetOpen(opening);
        Turn(IsOpen ? openAngle : 0);
    }

    protected override void Frame()
    {
        var goal = IsOpen ? openAngle : 0;
        if (!isInHand && LidAngle != goal) Turn(Maths.Towards(LidAngle, goal, openAngle / MathF.Max(0.1f, motionSeconds) * Time.Delta));
    }

    private void Turn(float angle)
    {
        LidAngle = angle;
        lid.IfAlive?.LocalRotation = shut * Rotation.Euler(angle, 0, 0);
        display.IfAlive?.Object.IsEnabled = angle > LightsUpAt;
    }
}
