namespace Zumel.Survival;

/// <summary>Earth that is turned over where something is planted. Water makes it dark.</summary>
public class DugSoil : Component
{
    private const float SoakSeconds = 0.8f;

    private static readonly Color wet = new(0.7f, 0.64f, 0.64f);

    private float wetness;
    private bool isSoaking;

    public void Show(bool isDug, bool isWet)
    {
        Object.IsEnabled = isDug;
        isSoaking = isDug && isWet;
        if (!isSoaking && wetness > 0) Tint(0);
    }

    protected override void Frame()
    {
        if (isSoaking && wetness < 1) Tint(MathF.Min(1, wetness + Time.Delta / SoakSeconds));
    }

    private void Tint(float share)
    {
        wetness = share;
        var color = Color.Lerp(Color.White, wet, share);
        Need<MeshVisual>().Own.Set("color", new Vector4(color.R, color.G, color.B, 1));
    }
}
