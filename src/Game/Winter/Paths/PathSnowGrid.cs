namespace Zumel.Winter;

/// <summary>The grid over the yard, row by row along z, in each row along x: where each pixel lies, and which are path.</summary>
internal sealed class PathSnowGrid(DaruzSnow snow)
{
    public const int Size = DaruzSnow.MaskSize;
    public const int Pixels = Size * Size;

    private const string CellarEntranceId = "_CellarEntrance";
    private const byte PathRed = 128;           // and more, in the mask of the paths
    private const float Rim = 2;                // m of grid around the yard
    private const float CellarRim = 0.42f;      // m without snow around the cellar doors

    private Rect maskBounds;
    private Vector4 cellarEntrance;             // x and z of its middle, then of its half size
    private byte[]? pathPixels;
    private Terrain? terrain;

    public Terrain? Terrain => terrain;
    public Vector2 PixelSize => new(maskBounds.Width / Size, maskBounds.Height / Size);

    /// <summary>False where there is no ground for snow to lie on.</summary>
    public bool SetUp()
    {
        var yard = snow.yard;
        terrain = TerrainSurface.Find(new(yard.Center.X, 0, yard.Center.Y), null) ?? (Terrain.All.Count > 0 ? Terrain.All[0] : null);
        if (!terrain.Alive) return false;
        maskBounds = new(yard.X - Rim, yard.Y - Rim, yard.Width + 2 * Rim, yard.Height + 2 * Rim);
        pathPixels = RedOf(snow.pathMask);
        foreach (var tile in snow.snowTiles)
            if (tile.Materials.Length > 0 && tile.Materials[0].Values.Has(CellarEntranceId))
                cellarEntrance = tile.Materials[0].Values.Get(CellarEntranceId);
        if (snow.pathMask != null) ShowMask("_PathMask", snow.pathMask);
        return true;
    }

    public int PixelIndex(Vector3 point)
    {
        var column = Math.Clamp((int)MathF.Floor((point.X - maskBounds.X) / maskBounds.Width * Size), 0, Size - 1);
        var row = Math.Clamp((int)MathF.Floor((point.Z - maskBounds.Y) / maskBounds.Height * Size), 0, Size - 1);
        return row * Size + column;
    }

    public Vector3 PixelCenter(int pixel) =>
        new(maskBounds.X + (pixel % Size + 0.5f) * maskBounds.Width / Size, 0,
            maskBounds.Y + (pixel / Size + 0.5f) * maskBounds.Height / Size);

    /// <summary>The pixels that a stretch along x and z touches.</summary>
    public (int Left, int Near, int Right, int Far) PixelsOver(float left, float near, float right, float far)
    {
        var size = PixelSize;
        int At(float x, float edge, float step) => Math.Clamp((int)MathF.Floor((x - edge) / step), 0, Size - 1);
        return (At(left, maskBounds.X, size.X), At(near, maskBounds.Y, size.Y), At(right, maskBounds.X, size.X), At(far, maskBounds.Y, size.Y));
    }

    public bool IsPath(Vector3 point) => IsOpenYard(point) && IsPathPixel(PixelIndex(point));

    public bool IsPathPixel(int pixel) => pathPixels == null || pathPixels[pixel] >= PathRed;

    /// <summary>In the yard, and not where the cellar opens.</summary>
    public bool IsOpenYard(Vector3 point)
    {
        var yard = snow.yard;
        return point.X >= yard.X && point.Z >= yard.Y && point.X < yard.X + yard.Width && point.Z < yard.Y + yard.Height
            && !(MathF.Abs(point.X - cellarEntrance.X) < cellarEntrance.Z && MathF.Abs(point.Z - cellarEntrance.Y) < cellarEntrance.W);
    }

    public bool IsAtCellar(Vector3 point) => cellarEntrance is { Z: > 0, W: > 0 }
        && MathF.Max(MathF.Abs(point.X - cellarEntrance.X) - cellarEntrance.Z, MathF.Abs(point.Z - cellarEntrance.Y) - cellarEntrance.W) < CellarRim;

    public float GroundHeight(Vector3 point, float fallback = 0) => TerrainSurface.Height(point, terrain, fallback);

    /// <summary>The ground under a point, for rays.</summary>
    public TerrainShape? LandAt(Vector3 point) => TerrainSurface.Find(point, terrain)?.Get<TerrainShape>();

    // Pictures of the grid: read, and shown to the material of the tiles.

    public static byte[]? RedOf(Texture? picture)
    {
        if (picture is not { Width: Size, Height: Size }) return null;
        var red = new byte[Pixels];
        for (var pixel = 0; pixel < Pixels; pixel++) red[pixel] = picture.Pixels[4 * pixel];
        return red;
    }

    public void ShowMask(string id, Texture mask)
    {
        foreach (var tile in snow.snowTiles) tile.Own.Set(id, mask);
    }
}
