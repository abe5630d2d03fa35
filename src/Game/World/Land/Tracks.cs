namespace Zumel.World;

/// <summary>Snow packed by wheels and runners: the street, the drive, the country road and the lanes down the hill.</summary>
internal static class Tracks
{
    private const float RowSpacing = 2;             // m between two rows of points
    private const float PieceLength = 32;           // m of track in one mesh
    private const float RimHeight = -0.04f;         // m: the rim ends under the ground
    private const float Lift = 0.03f;               // m: the rest lies just above it
    private const float WanderShare = 0.05f;        // of its width, by which it swerves to the sides
    private const float BendLength = 9;             // m from bend to bend, and from one lump of its banks to the next
    private const float RunOutLength = 10;          // m over which it begins and ends

    private static readonly Color fresh = Color.White;
    private static readonly Color packed = new(0.8f, 0.84f, 0.95f);
    private static readonly Color icy = new(0.5f, 0.6f, 0.84f);

    // From its middle to its edge, as shares of its half width and of its banks' height.
    private static readonly (float Aside, float Up, Color Tint)[] halfProfile =
    [
        (0.2f, 0.22f, fresh), (0.3f, 0, icy), (0.4f, 0, icy), (0.5f, 0.16f, packed),
        (0.7f, 0.08f, packed), (0.8f, 0.72f, fresh), (0.89f, 1, fresh), (0.97f, 0.7f, fresh), (1.08f, 0, fresh), (1.2f, 0, fresh),
    ];

    public static void Build(Scene scene, Plan plan)
    {
        var all = scene.Create("Tracks");
        var snow = new Material("drift") { Name = "Packed snow", Color = Terrain.Snow };
        foreach (var track in plan.Tracks)
        {
            var middles = Middles(track);
            for (var first = 0; first < middles.Count - 1; first += (int)(PieceLength / RowSpacing))
            {
                var last = Math.Min(first + (int)(PieceLength / RowSpacing), middles.Count - 1);
                var mesh = Piece(track, middles, first, last, plan);
                var piece = new SceneObject(track.Name, all);
                piece.Add(new MeshVisual { Mesh = mesh, Materials = [snow] });
                piece.Add<GroundSnowBakedReceiver>();
            }
        }
    }

    private static List<Vector3> Middles(Track track)
    {
        var corners = Array.ConvertAll(track.Line, point => new Vector3(point[0], 0, point[1]));
        List<Vector3> middles = [corners[0]];
        for (var i = 1; i < corners.Length; i++)
        {
            var steps = MathF.Ceiling(Vector3.Distance(corners[i - 1], corners[i]) / RowSpacing);
            for (var step = 1; step <= steps; step++) middles.Add(Vector3.Lerp(corners[i - 1], corners[i], step / steps));
        }
        return middles;
    }

    private static Mesh Piece(Track track, List<Vector3> middles, int first, int last, Plan plan)
    {
        var points = new List<Vector3>();
        var colors = new List<Color>();
        var meetsGround = new List<float>();
        var faces = new List<int>();
        var across = 2 * halfProfile.Length;
        for (var row = first; row <= last; row++)
        {
            var way = middles[Math.Min(row + 1, middles.Count - 1)] - middles[Math.Max(row - 1, 0)];
            var right = Vector3.Cross(Vector3.Up, way).Normalized * track.Width;
            var swerve = Maths.Noise(middles[row].X / BendLength, middles[row].Z / BendLength) - 0.5f;
            var middle = middles[row] + right * (WanderShare * 2 * swerve);
            var isEnd = row == 0 || row == middles.Count - 1;
            var fromEnd = Math.Min(row, middles.Count - 1 - row);
            var worn = Maths.Smooth((fromEnd - 1) * RowSpacing / RunOutLength);
            var banks = track.Banks * worn;
            for (var column = 0; column < across; column++)
            {
                var side = column < halfProfile.Length ? -1 : 1;
                var (aside, up, tint) = halfProfile[side < 0 ? halfProfile.Length - 1 - column : column - halfProfile.Length];
                var place = Ground.Under(middle + right * (side * aside / 2), plan);
                var lumps = 2 * Maths.Noise(place.X / BendLength, place.Z / BendLength);
                var isRim = isEnd || column == 0 || column == across - 1;
                points.Add(place + Vector3.Up * (isRim ? RimHeight : Lift + up * lumps * banks));
                colors.Add(Color.Lerp(fresh, tint, worn));
                meetsGround.Add(isRim || up == 0 && tint == fresh ? 1 : 1 - worn);

                var here = points.Count - 1;
                if (row > first && column > 0) faces.AddRange([here - across - 1, here - 1, here, here - across - 1, here, here - across]);
            }
        }
        var mesh = new Mesh { Name = track.Name, Points = [.. points], Colors = [.. colors], Faces = [[.. faces]] };
        mesh.ComputeNormals();
        for (var i = 0; i < points.Count; i++)      // where it runs out it is lit as the ground is, or one would see its edge
            mesh.Normals[i] = Vector3.Lerp(mesh.Normals[i], Ground.Normal(points[i], plan), meetsGround[i]);
        mesh.ComputeBounds();
        return mesh;
    }
}
