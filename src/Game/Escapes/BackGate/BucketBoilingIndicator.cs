namespace Zumel.Escape.BackGate;

/// <summary>The board over a bucket on the hob: how near the water is to boiling, and that it gets no hotter without a fire.</summary>
[Order(FrameOrder.WorldBoards)]
public class BucketBoilingIndicator : Component
{
    private const float SeenWithin = 6.5f;          // m
    private const float UnderAim = 0.105f;          // m below the middle of his view, a metre ahead: further down is the prompt
    private const float HighestRise = 0.25f;        // m

    private static readonly Color heating = new(0.64f, 0.75f, 0.79f);
    private static readonly Color boiled = new(0.85f, 0.67f, 0.32f);

    public BucketBoilingStation station = null!;
    public RoundBar fill = null!;
    public Label caption = null!;

    private BoardSight sight = null!;
    private Vector3 lowest;

    protected override void Created()
    {
        sight = new(Object);
        lowest = Object.Position;
    }

    protected override void LateFrame()
    {
        KeepAbovePrompt();
        if (!station.Occupied) sight.Hide();
        else if (sight.Follow(SeenWithin, station.Object))
        {
            var isHot = station.Ready && station.Bucket!.Need<WaterBucketItem>().IsHot;
            StatusBoard.ShowProgress(fill, station.BoilProgress);
            StatusBoard.ShowHint(caption, isHot ? null : station.HasHeat ? "Кипятим воду" : "Растопите печь");
            fill.Color = isHot ? boiled : heating;
        }
    }

    /// <summary>Close before the hob he looks down on the bucket, and the board would sink behind what he reads there.</summary>
    private void KeepAbovePrompt()
    {
        if (Camera.Main?.Object is not { } eye) return;
        var way = eye.Forward - eye.Up * UnderAim;
        var height = eye.Position.Y + (lowest - eye.Position).Flat.Length() * way.Y / MathF.Max(0.1f, way.Flat.Length());
        sight.MoveTo(lowest with { Y = Math.Clamp(height, lowest.Y, lowest.Y + HighestRise) });
    }
}
