namespace Zumel.Escape.BackGate;

/// <summary>The board over a bucket on the hob: how near the water is to boiling.</summary>
public class BucketBoilingIndicator : Component
{
    private const float SeenWithin = 6.5f;          // m

    private static readonly Color heating = new(0.64f, 0.75f, 0.79f);
    private static readonly Color boiled = new(0.85f, 0.67f, 0.32f);

    public BucketBoilingStation station = null!;
    public RoundBar fill = null!;
    public Label caption = null!;
    public Label readySign = null!;

    private BoardSight sight = null!;

    protected override void Created() => sight = new(Object);

    protected override void LateFrame()
    {
        if (!station.Occupied) sight.Hide();
        else if (sight.Follow(SeenWithin, station.Object))
        {
            StatusBoard.ShowProgress(fill, station.BoilProgress);
            StatusBoard.ShowHint(caption, station is { HasHeat: true, Ready: false } ? "Кипятим воду" : null);
            StatusBoard.ShowHint(readySign, station is { Ready: true, IsWaterHot: true } ? BucketBoilingStation.HotWater : null);
            fill.Color = station.Ready ? boiled : heating;
        }
    }
}
