namespace Zumel.Survival;

/// <summary>Stands on the stove's fuel bar over the first log, which is enough for a fire. Once the stove burns, it has a bright heart.</summary>
public class FlameSign : LineArt
{
    private static readonly Color outer = Color.Hex("ff8a2b");
    private static readonly Color inner = Color.Hex("ffe08a");

    [Copied] public bool isLit { get; set { if (field == value) return; field = value; Redraw(); } }

    protected override void Draw()
    {
        ink = outer;
        Poly((50, 4), (76, 14), (84, 36), (74, 60), (64, 52), (60, 76), (46, 97), (44, 74), (28, 58), (17, 36), (26, 14));
        ink = isLit ? inner : StatusBoard.Amber;
        Poly((50, 10), (64, 18), (66, 32), (50, 56), (35, 32), (37, 18));
    }
}
