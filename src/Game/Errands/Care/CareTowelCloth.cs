namespace Zumel.Leisure;

/// <summary>A towel held by two corners: it hangs, sags between the hands and ripples.</summary>
public class CareTowelCloth : Component
{
    private const int Columns = 24;
    private const int Rows = 12;
    private const int Side = (Columns + 1) * (Rows + 1);
    private const float Thickness = 0.0015f;

    private Mesh? mesh;

    public void Initialize()
    {
        if (mesh != null) return;
        var uv = new Vector2[2 * Side];
        var faces = new List<int>();
        for (var row = 0; row <= Rows; row++)
            for (var column = 0; column <= Columns; column++)
            {
                var point = row * (Columns + 1) + column;
                uv[point] = uv[point + Side] = new((float)column / Columns, 1 - (float)row / Rows);
                if (row == Rows || column == Columns) continue;
                var right = point + 1;
                var below = point + Columns + 1;
                faces.AddRange([point, right, below, right, below + 1, below]);
                faces.AddRange([point + Side, below + Side, right + Side, right + Side, below + Side, below + 1 + Side]);
            }
        mesh = new Mesh { Name = "Unfolded towel — pinned corners and draped cloth", Points = new Vector3[2 * Side], Uv = uv, Faces = [[.. faces]] };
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
                point.Z += v * (0.025f * MathF.Sin(2.2f * age + 12 * l) + 0.012f * MathF.Sin(23 * l - 1.4f * age)) - (1 - 0.45f * v) * middle * bow;
                var at = row * (Columns + 1) + column;
                mesh!.Points[at] = point + Vector3.Forward * Thickness;
                mesh.Points[at + Side] = point;
            }
        mesh!.ComputeNormals();
        mesh.ComputeBounds();
        mesh.Changed();
    }
}
