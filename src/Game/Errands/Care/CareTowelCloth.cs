namespace Zumel.Leisure;

/// <summary>A towel held by two corners: it hangs, sags between the hands and ripples.</summary>
public class CareTowelCloth : Component
{
    private const int Columns = 24;
    private const int Rows = 12;
    private const int PointsOfASide = (Columns + 1) * (Rows + 1);
    private const float Thickness = 0.0015f;            // m

    private Mesh? mesh;

    public void Initialize()
    {
        if (mesh != null) return;
        var uv = new Vector2[2 * PointsOfASide];
        var faces = new List<int>();
        for (var row = 0; row <= Rows; row++)
            for (var column = 0; column <= Columns; column++)
            {
                var point = row * (Columns + 1) + column;
                uv[point] = new((float)column / Columns, 1 - (float)row / Rows);
                uv[point + PointsOfASide] = uv[point];
                if (row == Rows || column == Columns) continue;
                var right = point + 1;
                var below = point + Columns + 1;
                faces.AddRange([point, right, below, right, below + 1, below]);
                const int back = PointsOfASide;
                faces.AddRange([point + back, below + back, right + back, right + back, below + back, below + 1 + back]);
            }
        mesh = new Mesh
        {
            Name = "Unfolded towel — pinned corners and draped cloth",
            Points = new Vector3[2 * PointsOfASide],
            Uv = uv,
            Faces = [[.. faces]],
        };
        Need<MeshVisual>().Mesh = mesh;
    }

    /// <summary>Pins the upper corners to two points of the world; <paramref name="age"/> moves the ripples.</summary>
    public void Pose(Vector3 left, Vector3 right, Vector3 outward, float height, float bow, float age)
    {
        Initialize();
        var across = (right - left).Normalized;
        var up = Vector3.Up.Along(across).Normalized;
        var facing = Vector3.Cross(across, up).Normalized;
        if (Vector3.Dot(facing, outward) < 0) facing = -facing;
        Object.Place((left + right) / 2, Rotation.Look(facing, up));

        var from = Object.PointToLocal(left);
        var to = Object.PointToLocal(right);
        for (var row = 0; row <= Rows; row++)
            for (var column = 0; column <= Columns; column++)
            {
                var l = (float)column / Columns;
                var v = (float)row / Rows;
                var middle = MathF.Sin(MathF.PI * l);
                var point = Vector3.Lerp(from, to, l);
                point.Y -= v * 0.012f * MathF.Sin(9 * l) + v * height + (0.3f * v + 0.7f) * middle * height * 0.1f;
                var ripple = 0.025f * MathF.Sin(2.2f * age + 12 * l) + 0.012f * MathF.Sin(23 * l - 1.4f * age);
                point.Z += v * ripple - (1 - 0.45f * v) * middle * bow;
                var at = row * (Columns + 1) + column;
                mesh!.Points[at] = point + Vector3.Forward * Thickness;
                mesh.Points[at + PointsOfASide] = point;
            }
        mesh!.ComputeNormals();
        mesh.ComputeBounds();
        mesh.Changed();
    }
}
