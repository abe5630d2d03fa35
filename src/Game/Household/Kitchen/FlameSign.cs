namespace Zumel.Survival;

/// <summary>Stands on the stove's fuel bar over the first log: "fire = 1 log". Once the stove burns, only the flame is left, with a bright heart.</summary>
public class FlameSign : LineArt
{
    private static readonly Color outer = Color.Hex("ff8a2b");
    private static readonly Color inner = Color.Hex("ffe08a");
    private static readonly Color bark = Color.Hex("b5713a");
    private static readonly Color cut = Color.Hex("f0c58c");
    private static readonly Color rings = Color.Hex("c98f55");

    [Copied] public bool isLit { get; set { if (field == value) return; field = value; Redraw(); } }

    protected override void Draw()
    {
        ink = outer;
        Poly((50, 4), (76, 14), (84, 36), (74, 60), (64, 52), (60, 76), (46, 97), (44, 74), (28, 58), (17, 36), (26, 14));
        ink = isLit ? inner : StatusBoard.Amber;
        Poly((50, 10), (64, 18), (66, 32), (50, 56), (35, 32), (37, 18));
        if (!isLit) DrawPrice();
    }

    /// <summary>To the right of its rectangle: = 1, and a log that shows its end.</summary>
    private void DrawPrice()
    {
        ink = StatusBoard.Ink;
        Box(96, 32, 22, 7);
        Box(96, 48, 22, 7);
        Box(138, 16, 10, 56);
        Poly((140, 72), (126, 60), (126, 50), (140, 59));
        ink = bark;
        Stroke((180, 43), (232, 43), 44);
        ink = cut;
        Circle(180, 43, 21);
        ink = rings;
        Circle(180, 43, 12);
        ink = cut;
        Circle(180, 43, 7);
    }
}
