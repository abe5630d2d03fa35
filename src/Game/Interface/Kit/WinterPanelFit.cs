/*
 * Scales its panel in LateFrame, up or down and in proportion, so that it fits into its parent
 * with a margin of 20 on every side, and then applies contentScale.
 */
namespace Zumel.Interface;

/// <summary>Scales a panel of a fixed size to the room it is given.</summary>
public class WinterPanelFit : UiComponent
{
    public const float Margin = 20;
    private const float Smallest = 0.01f;

    public float contentScale = 1;

    protected override void LateFrame() => Fit();

    public void Fit()
    {
        if (Object.Parent?.Get<UiRect>() is not { } parent) return;
        var room = parent.Local;
        var own = Rect.Local;
        if (own.Width <= 0 || own.Height <= 0) return;
        var fit = MathF.Min(room.Width / (own.Width + 2 * Margin), room.Height / (own.Height + 2 * Margin));
        // Smallest keeps the fit above zero when the parent has no room.
        var scale = new Vector3(MathF.Max(fit, Smallest) * contentScale);
        if (Object.LocalScale != scale) Object.LocalScale = scale;
    }
}
