namespace Zumel.Interface;

/// <summary>
/// Whether the boy has found what he was sent for: as long as he stands before it, the card with the call is only as high as the
/// buttons beside it, and the mood board lets him see through.
/// </summary>
internal sealed class WantedThing(DadMoodHUD? mood)
{
    private const float Near = 4;               // m
    private const float InView = 0.77f;         // cosine: 40 degrees to each side
    private const float Ease = 1.25f;           // he must turn away a little further than that, or the card would flicker
    private const float Size = 0.2f;            // m to each side

    public bool IsBeforeBoy { get; private set; }

    public void Look(InventoryItem? thing)
    {
        IsBeforeBoy = thing is { Alive: true, IsActive: true, InUse: false } && !thing.Owner.Alive
            && Controller.instance?.Get<PlayerInventory>()?.View is { Alive: true } eye && IsSeen(eye, thing.Object.Position);
    }

    private bool IsSeen(Camera eye, Vector3 place)
    {
        var ease = IsBeforeBoy ? Ease : 1;
        var way = place - eye.Object.Position;
        if (way.Length() > Near * ease || Vector3.Dot(way.Normalized, eye.Object.Forward) < InView / ease) return false;
        var (low, high) = (eye.ToScreen(place - new Vector3(0, Size, 0)), eye.ToScreen(place + new Vector3(0, Size, 0)));
        var height = high.Y - low.Y;
        mood.IfAlive?.MakeWayFor(new(low.X - height / 2, low.Y, height, height));
        return true;
    }
}
