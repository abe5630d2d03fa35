namespace Zumel.Interface;

/// <summary>Three logs seen from their ends: what the number beside it counts.</summary>
public class FirewoodSign : LineArt
{
    private static readonly Color bark = Color.Hex("8a5428");
    private static readonly Color wood = Color.Hex("eebc80");

    protected override void Draw()
    {
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(27, 28), (73, 28), (50, 68)])
        {
            ink = bark;
            Circle(x, y, 25);
            ink = wood;
            Circle(x, y, 17);
        }
    }
}
