namespace Zumel.Winter;

public partial class SnowBlockFracture
{
    /// <summary>A piece cut out of the snow cover: it follows the ground below, and walls close it all round.</summary>
    private sealed class Builder(Terrain terrain, Vector3 origin, float lowerOffset)
    {
        private const float AboveGround = 0.004f;   // m
        private const float KeysPerMetre = 10000;

        private readonly List<Vector3> vertices = [];
        private readonly List<Vector2> uv = [];
        private readonly List<int> triangles = [];
        private readonly Dictionary<(int, int), int> points = [];                       // top corner; the one below it follows
        private readonly Dictionary<(int, int), (int Uses, int From, int To)> edges = [];
        private int[] corners = new int[16];

        public Vector3 Origin => origin;

        public void Polygon(List<Vector2> outline, float height)
        {
            var count = outline.Count;
            if (count > corners.Length) corners = new int[2 * count];
            for (var i = 0; i < count; i++) corners[i] = Point(outline[i], height);
            for (var i = 1; i < count - 1; i++)
                triangles.AddRange([corners[0], corners[i], corners[i + 1], corners[0] + 1, corners[i + 1] + 1, corners[i] + 1]);
            for (var i = 0; i < count; i++)
            {
                var (from, to) = (corners[i], corners[(i + 1) % count]);
                if (from == to) continue;
                var key = (Math.Min(from, to), Math.Max(from, to));
                edges[key] = edges.TryGetValue(key, out var edge) ? edge with { Uses = edge.Uses + 1 } : (1, from, to);
            }
        }

        private int Point(Vector2 at, float height)
        {
            var key = ((int)MathF.Round(at.X * KeysPerMetre), (int)MathF.Round(at.Y * KeysPerMetre));
            if (points.TryGetValue(key, out var known)) return known;
            var ground = TerrainSurface.Height(new(at.X, 0, at.Y), terrain, 0) + AboveGround + lowerOffset;
            points[key] = vertices.Count;
            vertices.Add(new Vector3(at.X, ground + height, at.Y) - origin);
            vertices.Add(new Vector3(at.X, ground, at.Y) - origin);
            uv.AddRange([at * 0.5f, at * 0.5f]);
            return points[key];
        }

        public Mesh? Finish()
        {
            foreach (var (uses, from, to) in edges.Values)
            {
                if (uses != 1) continue;            // between two cells
                var first = vertices.Count;
                vertices.AddRange([vertices[from], vertices[from + 1], vertices[to + 1], vertices[to]]);
                uv.AddRange([new(0, 0), new(0, 1), new(1, 1), new(1, 0)]);
                triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
            }
            if (triangles.Count == 0) return null;
            var mesh = new Mesh { Name = "Fractured snow slab", Points = [.. vertices], Uv = [.. uv], Faces = [[.. triangles]] };
            mesh.ComputeNormals();
            mesh.ComputeBounds();
            return mesh;
        }
    }
}
