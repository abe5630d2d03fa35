namespace Zumel.Engine;

public class ScrollView : UiComponent
{
    public UiRect? View { get; set; } = default!;
    public UiRect? Content { get; set; } = default!;
    public Vector2 Place { get; set; }
    public float WheelStep { get; set; } = 35;
    public void Halt() { }
    public Signal<Vector2> Scrolled { get; internal set; } = new();
}
