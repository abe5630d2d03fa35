namespace Zumel.Interface;

/// <summary>The glow round a board that smoulders, brighter here and darker there.</summary>
public class Embers : Graphic
{
    private const int AlongEdge = 24;           // pieces of each straight edge
    private const float UnderFrame = 3;         // so far within the edge, where the frame covers it, the glow ends
    private const float Unevenness = 0.55f;     // share of the heat
    private const float Radius = 12;            // of the board's corners

    /// <param name="Out">How far from the board's edge.</param>
    private readonly record struct Layer(float Out, Color Cool, Color Hot);

    private static readonly Color fire = Color.Hex("ff4a1c");
    private static readonly Color ash = Color.Hex("4a0c06");         // dark, for the letters' sake

    // From outside to inside.
    private static readonly Layer[] layers =
    [
        new(22, fire.Fade(0), fire.Fade(0)),
        new(9, fire.Fade(0.3f), fire.Fade(0.65f)),
        new(0, fire.Fade(0.7f), Color.Hex("ff7a3a").Fade(0.95f)),
        new(-UnderFrame, fire.Fade(0.7f), Color.Hex("ff7a3a").Fade(0.95f)),
        new(-UnderFrame - 0.5f, ash.Fade(0.55f), ash.Fade(0.75f)),
        new(-GameplayHudTheme.MoodHeight / 2, ash.Fade(0.45f), ash.Fade(0.45f)),     // to the middle of his board
    ];

    /// <summary>With the board's frame glowing in them; unseen at first.</summary>
    public static UiGroup Round(UiRect board)
    {
        var glow = GameplayHudTheme.Rect("Embers", board).Fill();
        glow.Object.Add(new Embers { CatchesPointer = false });
        var frame = GameplayHudTheme.Rim(glow, Radius);
        frame.isInside = true;
        frame.isCarved = true;
        frame.isStained = false;
        frame.isEmber = true;
        return glow.Object.Add(new UiGroup { Alpha = 0, IsUsable = false, CatchesPointer = false });
    }

    protected override void Draw(UiMesh mesh)
    {
        var area = Rect.Local;
        var isFirst = true;
        for (var i = 0; i < WinterPanelGraphic.Outline; i++)
        {
            var isEdge = i % (WinterPanelGraphic.Segments + 1) == WinterPanelGraphic.Segments;
            var pieces = isEdge ? AlongEdge : 1;
            for (var piece = 0; piece < pieces; piece++) Add(i, piece / (float)pieces);
        }
        Add(0, 0);

        void Add(int corner, float share)
        {
            foreach (var (beyond, cool, hot) in layers)
            {
                var grown = CarvedRim.Grown(area, MathF.Max(beyond, -area.Height / 2));
                var at = WinterPanelGraphic.Corner(grown, Radius + beyond, corner);
                if (share > 0) at = Vector2.Lerp(at, WinterPanelGraphic.Corner(grown, Radius + beyond, (corner + 1) % WinterPanelGraphic.Outline), share);
                mesh.Point(at, Color.Lerp(cool, hot, Heat(at)).Fade(Color.A));
            }
            if (!isFirst)
                for (var here = mesh.Count - layers.Length; here < mesh.Count - 1; here++)
                {
                    mesh.Triangle(here - layers.Length, here - layers.Length + 1, here + 1);
                    mesh.Triangle(here - layers.Length, here + 1, here);
                }
            isFirst = false;
        }
    }

    private float Heat(Vector2 at)
    {
        var spots = MathF.Sin(0.071f * at.X + 0.05f * at.Y) + 0.6f * MathF.Sin(0.173f * at.X - 0.11f * at.Y + 2);
        return Math.Clamp(1 - Unevenness + Unevenness * spots / 1.6f, 0, 1);
    }
}
