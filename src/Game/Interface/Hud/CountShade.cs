namespace Zumel.Interface;

/// <summary>Shade at the foot of a thing's picture: white figures stand there, and birch and snow are white too.</summary>
public class CountShade : Graphic
{
    private const float CutCorner = 5;          // of the frame round the picture
    private static readonly Color dark = Color.Hex("1a0d05").Fade(0.62f);

    /// <param name="inset">So far within the picture's place its frame ends.</param>
    public static CountShade At(UiRect picture, float inset, float height)
    {
        var rect = GameplayHudTheme.Rect("Shade under the count", picture).Fill(inset);
        rect.AnchorHigh = new(1, 0);
        rect.OffsetHigh = new(-inset, inset + height);
        return rect.Object.Add(new CountShade { CatchesPointer = false });
    }

    protected override void Draw(UiMesh mesh)
    {
        var area = Rect.Local;
        Row(0, CutCorner, dark);
        Row(CutCorner, 0, dark);
        mesh.Bridge();
        Row(area.Height, 0, dark.Fade(0));
        mesh.Bridge();

        void Row(float height, float cut, Color color)
        {
            mesh.Point(new(area.X + cut, area.Y + height), color.Fade(Color.A));
            mesh.Point(new(area.X + area.Width - cut, area.Y + height), color.Fade(Color.A));
        }
    }
}
