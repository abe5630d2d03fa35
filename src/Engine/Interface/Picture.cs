namespace Zumel.Engine;

public class Picture : Graphic
{
    public Sprite? Sprite { get; set; } = default!;
    public PictureKind Kind { get; set; } = default!;
    public float Amount { get; set; } = 1;
    public bool KeepsAspect { get; set; }
}
