namespace Zumel.Interface;

/// <summary>A small peg of bone that sits in the groove of his mood, cut like the studs on the window frames of the house.</summary>
public class MoodPeg : LineArt
{
    private static readonly Color edge = Color.Hex("241207");
    private static readonly Color lit = Color.Hex("fff3d6");
    private static readonly Color shaded = Color.Hex("cfae7c");

    protected override bool Stretches => true;

    protected override void Draw()
    {
        ink = edge.Fade(Color.A);
        Poly((50, 0), (0, 20), (0, 80), (50, 100), (100, 80), (100, 20));
        ink = lit.Fade(Color.A);
        Poly((50, 8), (15, 23), (15, 77), (50, 92));
        ink = shaded.Fade(Color.A);
        Poly((50, 8), (50, 92), (85, 77), (85, 23));
    }
}
