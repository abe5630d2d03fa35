namespace Zumel.Interface;

/// <summary>Darkens the left of the screen behind a page and fades out towards the picture.</summary>
public class CornerShadeGraphic : Graphic
{
    [Copied] public float fadePower { get; set { field = value; Redraw(); } } = 1;

    protected override void Draw(UiMesh mesh)
    {
        const int parts = 16;
        var area = Rect.Local;
        for (var i = 0; i <= parts; i++)
        {
            var t = i / (float)parts;
            var x = area.X + area.Width * t;
            var color = Color.Fade(MathF.Pow(1 - Maths.Smooth(t), fadePower));
            mesh.Point(new(x, area.Y), color);
            mesh.Point(new(x, area.Y + area.Height), color);
            if (i > 0) mesh.Bridge();
        }
    }
}
