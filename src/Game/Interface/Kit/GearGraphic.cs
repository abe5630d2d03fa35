namespace Zumel.Interface;

/// <summary>A cogwheel with a hole for its axle.</summary>
public sealed class GearGraphic : Graphic
{
    public const float ToothDegrees = 36;
    public const float Reach = 0.455f;          // of its size: from its middle to where it meets its like
    private const float Hole = 0.17f;           // radii, as shares of its size
    private const float Foot = 0.39f;
    private const float Tip = 0.5f;

    // Around one tooth: how far on, and how far out.
    private static readonly (float Share, float Radius)[] tooth = [(0, Tip), (0.14f, Tip), (0.28f, Foot), (0.72f, Foot), (0.86f, Tip)];

    protected override void Draw(UiMesh mesh)
    {
        var area = Rect.Local;
        var count = (int)(360 / ToothDegrees) * tooth.Length;
        for (var i = 0; i <= count; i++)
        {
            var (share, radius) = tooth[i % tooth.Length];
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians((i / tooth.Length + share) * ToothDegrees));
            var outwards = new Vector2(cos, sin) * area.Width;
            mesh.Point(area.Center + outwards * Hole, Color);
            mesh.Point(area.Center + outwards * radius, Color);
            if (i > 0) mesh.Bridge();
        }
    }
}
