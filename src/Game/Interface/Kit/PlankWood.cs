namespace Zumel.Interface;

/// <summary>The woods of which all menus are made. Each is lit from above.</summary>
public sealed record PlankWood(Color Light, Color Dark, Color Edge, Color Shine, Color Grain)
{
    /// <summary>Of buttons that do something.</summary>
    public static readonly PlankWood Pine =
        new(Color.Hex("b07a47"), Color.Hex("7d4f2a"), Color.Hex("4f2f18"), Color.Hex("e2b27a"), Color.Hex("5f3a1e"));

    /// <summary>Of what can be chosen.</summary>
    public static readonly PlankWood Walnut =
        new(Color.Hex("744a2b"), Color.Hex("523119"), Color.Hex("25140a"), Color.Hex("a87447"), Color.Hex("3a2110"));

    /// <summary>Of what is chosen. Letters on it are dark.</summary>
    public static readonly PlankWood Honey =
        new(Color.Hex("f7d38a"), Color.Hex("dba04c"), Color.Hex("8a5520"), Color.Hex("fff0c4"), Color.Hex("b87a34"));

    /// <summary>The upper edge of pages and cards.</summary>
    public static readonly Color Sheet = Color.Hex("4a2d1b").Fade(0.97f);

    /// <summary>Their lower edge.</summary>
    public static readonly Color SheetFoot = Color.Hex("2c1a0f").Fade(0.97f);

    /// <summary>Of thin lines on them.</summary>
    public static readonly Color Line = Color.Hex("a8713f").Fade(0.8f);
}
