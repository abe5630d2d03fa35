namespace Zumel.Interface;

/// <summary>Room along the lower edge of a page: the same share of its height in every window, or of an upright one's width.</summary>
internal sealed class PageFoot : UiComponent
{
    private const float PageHeight = 720;

    public float height;                        // on such a page

    protected override void Enabled() => Follow();
    protected override void LateFrame() => Follow();

    private void Follow() => Rect.AnchorHigh = new(1, height / PageHeight * (Canvas.HeightForSizes / Screen.Height));
}
