namespace Zumel.Winter;

public partial class SnowBlockFracture
{
    /// <summary>Cuts slabs out of the snow cover, one after the other: each follows the ground below, and walls close it all round.</summary>
    private sealed class Builder
    {
        private const float AboveGround = 0.004f;   // m
        private const float KeysPerMetre = 10000;   // corners nearer to each other are one
        private const float UvPerMetre = 0.5f;

        private readonly List<Vector3> vertices = [];
        private readonly List<Vector2> uv = [];
        private readonly List<int> triangles = [];
        private readonly List<int> corners = [];
        private readonly Dictionary<(int, int), int> points = [];   // top corner; the one below it follows
        private readonly Dictionary<(int, int), int> edges = [];    // how many polygons have it
        private readonly List<(int From, int To)> directions = [];  // of the edges, as they were first met
        private List<Vector2> outline = [];
        private List<Vector2> clipped = [];
        private Terrain? terrain;
        private Vector3 origin;
        private float lowerOffset;

        /// <summary>Where the last slab lies in the world.</summary>
        public Vector3 Origin => origin;

        /// <summary>All that lies nearest to one seed, between two heights; null when nothing does.</summary>
        public Mesh? Cut(List<Cell> cells, Vector2 spacing, List<Vector2> seeds, int own, Terrain land,
            float from = 0, float to = float.MaxValue)
        {
            terrain = land;
            lowerOffset = from;
            origin = new(seeds[own].X, GroundAt(seeds[own]), seeds[own].Y);
            foreach (var cell in cells)
            {
                var height = MathF.Min(cell.height, to) - from;
                if (to < float.MaxValue && height < ThinnestSlice) continue;
                Trace(cell.center, spacing / 2, seeds, own);
                if (outline.Count >= 3) Polygon(height);
            }
            var mesh = Finish();
            Forget();
            return mesh;
        }

        private float GroundAt(Vector2 at) => TerrainSurface.Height(new(at.X, 0, at.Y), terrain, 0);

        /// <summary>The outline of what one seed gets of a cell.</summary>
        private void Trace(Vector2 center, Vector2 half, List<Vector2> seeds, int own)
        {
            outline.Clear();
            outline.AddRange(center - half, center + new Vector2(-half.X, half.Y), center + half, center + new Vector2(half.X, -half.Y));
            for (var other = 0; other < seeds.Count && outline.Count > 0; other++)
            {
                if (other == own) continue;
                Clip(outline, clipped, seeds[other] - seeds[own], (seeds[other].LengthSquared() - seeds[own].LengthSquared()) / 2);
                (outline, clipped) = (clipped, outline);
            }
        }

        /// <summary>Keeps the part of an outline for which normal . p is at most the distance.</summary>
        private static void Clip(List<Vector2> input, List<Vector2> output, Vector2 normal, float distance)
        {
            output.Clear();
            var last = input[^1];
            var lastBeyond = Vector2.Dot(normal, last) - distance;
            foreach (var point in input)
            {
                var beyond = Vector2.Dot(normal, point) - distance;
                if (beyond <= 0 != lastBeyond <= 0) output.Add(last + (point - last) * (lastBeyond / (lastBeyond - beyond)));
                if (beyond <= 0) output.Add(point);
                last = point;
                lastBeyond = beyond;
            }
        }

        /// <summary>Top and bottom of the outline.</summary>
        private void Polygon(float height)
        {
            corners.Clear();
            foreach (var at in outline) corners.Add(Point(at, height));
            for (var i = 1; i < corners.Count - 1; i++)
                triangles.AddRange(corners[0], corners[i], corners[i + 1], corners[0] + 1, corners[i + 1] + 1, corners[i] + 1);
            for (var i = 0; i < corners.Count; i++)
            {
                var from = corners[i];
                var to = corners[(i + 1) % corners.Count];
                if (from == to) continue;
                var uses = edges.GetValueOrDefault(EdgeKey(from, to));
                if (uses == 0) directions.Add((from, to));
                edges[EdgeKey(from, to)] = uses + 1;
            }
        }

        private int Point(Vector2 at, float height)
        {
            var key = ((int)MathF.Round(at.X * KeysPerMetre), (int)MathF.Round(at.Y * KeysPerMetre));
            if (points.TryAdd(key, vertices.Count))
            {
                var bottom = new Vector3(at.X, GroundAt(at) + AboveGround + lowerOffset, at.Y) - origin;
                vertices.AddRange(bottom + Vector3.Up * height, bottom);
                uv.AddRange(at * UvPerMetre, at * UvPerMetre);
            }
            return points[key];
        }

        private static (int, int) EdgeKey(int from, int to) => (Math.Min(from, to), Math.Max(from, to));

        private Mesh? Finish()
        {
            foreach (var (from, to) in directions)
            {
                if (edges[EdgeKey(from, to)] > 1) continue;         // between two cells
                var first = vertices.Count;
                vertices.AddRange(vertices[from], vertices[from + 1], vertices[to + 1], vertices[to]);
                uv.AddRange(Vector2.Zero, Vector2.UnitY, Vector2.One, Vector2.UnitX);
                triangles.AddRange(first, first + 1, first + 2, first, first + 2, first + 3);
            }
            return triangles.Count == 0 ? null : Mesh.Fleeting("Fractured snow slab", vertices, uv, triangles);
        }

        private void Forget()
        {
            vertices.Clear();
            uv.Clear();
            triangles.Clear();
            points.Clear();
            edges.Clear();
            directions.Clear();
        }
    }
}
