namespace Zumel.Winter;

/// <summary>
/// Snow falls in a box that goes with the eye. Flakes that leave it come in again on the other side; none falls below a roof.
/// </summary>
internal sealed class Snowfall(DaruzSnow snow)
{
    private const float BoxWidth = 14;          // m
    private const float BoxHeight = 9;          // m
    private const float BoxBelow = 4;       // m; the box begins so far below the eye
    private const float SourceAbove = 4.8f;     // m
    private const float FillSeconds = 6;        // s of snowing ahead, so that the air is full at once
    private const float HighestRoof = 24;       // m
    private const float RoofReach = 32;         // m
    private const float SteepestRoof = 0.12f;   // up component of its normal
    private const float BathHalfWidth = 2.03f;  // m, in the bath house's own frame
    private const float BathBack = -5.15f;      // m
    private const float BathFront = 1.2f;       // m
    private const float BathHeight = 2.75f;     // m
    private const float Columns = 2;            // roofs are looked up so many times a metre
    private const int MostColumns = 48000;
    private const int Turns = 4;                // frames in which every flake is looked at once
    private const int KeysOfRow = 10_007;       // more columns than the world is long

    private readonly Dictionary<int, float> roofHeights = [];
    private HousePropVisibility? houseVisibility;
    private Bounds garageCover;
    private Bounds shedCover;
    private SceneObject? bathFrame;
    private bool wasCovered;
    private bool hasRoofs;

    public void Tick()
    {
        if (snow.snowfall is not { Alive: true } flakes || Time.Scale == 0) return;
        if (Camera.Main is not { } camera) return;
        var eye = camera.Object.Position;
        flakes.Object.Position = eye + Vector3.Up * SourceAbove;
        if (!hasRoofs)
        {
            hasRoofs = true;
            CacheRoofs();
            flakes.InWorld = true;
            FillTheAir(flakes);
        }
        var covered = eye.Y < RoofAt(eye);
        if (wasCovered && !covered && flakes.Living.Length < flakes.Max / 2) FillTheAir(flakes);
        wasCovered = covered;
        // Each flake in its turn: between two of them it falls a hand's breadth.
        for (var i = Time.Frame % Turns; i < flakes.Living.Length; i += Turns)
        {
            ref var flake = ref flakes.Living[i];
            flake.Position = Wrap(flake.Position, eye);
            if (flake.Position.Y < RoofAt(flake.Position)) flake.Age = flake.Life;
        }
    }

    private static void FillTheAir(Particles flakes)
    {
        flakes.Stop(clear: true);
        flakes.Play();
        flakes.Advance(FillSeconds);
    }

    private static Vector3 Wrap(Vector3 flake, Vector3 eye)
    {
        var at = flake - eye;
        if (MathF.Abs(at.X) > BoxWidth / 2) flake.X = eye.X - BoxWidth / 2 + Maths.Wrap(at.X + BoxWidth / 2, BoxWidth);
        if (MathF.Abs(at.Z) > BoxWidth / 2) flake.Z = eye.Z - BoxWidth / 2 + Maths.Wrap(at.Z + BoxWidth / 2, BoxWidth);
        if (at.Y < -BoxBelow || at.Y > BoxHeight - BoxBelow) flake.Y = eye.Y - BoxBelow + Maths.Wrap(at.Y + BoxBelow, BoxHeight);
        return flake;
    }

    private void CacheRoofs()
    {
        houseVisibility = Scenes.Find<HousePropVisibility>(inactiveToo: true);
        if (Scenes.Find<CarEscapeDirector>(inactiveToo: true)?.garageArea is { Alive: true } garage) garageCover = garage.Bounds;
        bathFrame = Scenes.Find<BathClimate>(inactiveToo: true)?.RoomRoot;
        if (Scenes.FindObject("WoodshedSnow")?.Below<Visual>(inactiveToo: true) is { } shed) shedCover = shed.Bounds;
    }

    private static bool UnderRoof(Bounds box, Vector3 column) =>
        box.Size.Y > 0 && column.X >= box.Min.X && column.X <= box.Max.X && column.Z >= box.Min.Z && column.Z <= box.Max.Z;

    /// <summary>The highest roof over a point, or the ground under the open sky. Found once for each half metre.</summary>
    private float RoofAt(Vector3 point)
    {
        var x = (int)MathF.Round(Columns * point.X);
        var z = (int)MathF.Round(Columns * point.Z);
        var cell = x * KeysOfRow + z;
        if (roofHeights.TryGetValue(cell, out var known)) return known;
        var column = new Vector3(x / Columns, HighestRoof, z / Columns);
        var isRoofed = Physics.CastRay(column, -Vector3.Up, RoofReach, out var hit) && IsRoof(hit);
        var height = isRoofed ? hit.Point.Y : snow.Grid.GroundHeight(column, float.NegativeInfinity);
        if (bathFrame.Alive && bathFrame.PointToLocal(column with { Y = bathFrame.Position.Y })
                is { X: > -BathHalfWidth and < BathHalfWidth, Z: >= BathBack and <= BathFront })
            height = MathF.Max(height, bathFrame.PointToWorld(new(0, BathHeight, 0)).Y);
        if (UnderRoof(garageCover, column)) height = MathF.Max(height, garageCover.Max.Y);
        if (UnderRoof(shedCover, column)) height = MathF.Max(height, shedCover.Max.Y);
        if (houseVisibility.Alive && UnderRoof(houseVisibility.indoorVolume, column))
            height = MathF.Max(height, houseVisibility.indoorVolume.Max.Y);

        if (roofHeights.Count > MostColumns) roofHeights.Clear();
        return roofHeights[cell] = height;
    }

    // Doors, vehicles and people are no roofs.
    private static bool IsRoof(Hit hit) =>
        hit.Shape.Body == null && hit.Normal.Y > SteepestRoof && hit.Shape is not TerrainShape
        && hit.Shape.Above<Controller>() == null && hit.Shape.Above<Walker>() == null;
}
