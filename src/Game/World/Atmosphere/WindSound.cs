namespace Zumel.World;

/// <summary>The wind over the estate: free outside, behind walls no more than a murmur.</summary>
public class WindSound : Component
{
    private const float Loud = 0.9f;            // volume outside
    private const float Faint = 0.6f;           // volume inside
    private const float SecondsToPass = 0.7f;   // through a door

    public Speaker Outside = null!;
    public Speaker Inside = null!;

    private float shelter;

    /// <summary>Who listens is in a room. Outside, log walls leave nothing of a stove and its pots.</summary>
    public static bool IsSheltered => Camera.Main is { } eye && Plan.Estate.IsIndoors(eye.Object.Position);

    protected override void Frame()
    {
        if (Camera.Main == null) return;
        shelter = Maths.Towards(shelter, IsSheltered ? 1 : 0, Time.Delta / SecondsToPass);
        Outside.Volume = Loud * (1 - shelter);
        Inside.Volume = Faint * shelter;
    }
}
