namespace Zumel.Progression;

/// <summary>What is said after a capture that left lives.</summary>
[Order(31900)]
public sealed class CaptureNoticePresentation : Component
{
    public bool IsShowing => false;
    public float RemainingSeconds => 0;
    public void Queue(int lives) { }
}
