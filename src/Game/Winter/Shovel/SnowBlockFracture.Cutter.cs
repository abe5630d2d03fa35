namespace Zumel.Winter;

public partial class SnowBlockFracture
{
    /// <summary>Cuts slabs out of the snow cover, one after the other. Nobody sees them: all that counts is how large they are.</summary>
    private sealed class Cutter
    {
        private List<Vector2> outline = [];
        private List<Vector2> clipped = [];

        /// <summary>Where the last slab lies in the world.</summary>
        public Vector3 Origin { get; private set; }

        /// <summary>The room that all takes up which lies nearest to one seed, between two heights; null when nothing does.</summary>
        public Bounds? Cut(List<Cell> cells, Vector2 spacing, List<Vector2> seeds, int own, Terrain land,
            float from = 0, float to = float.MaxValue)
        {
            Origin = OnGround(seeds[own]);
            var slab = new Bounds { Min = new(float.MaxValue), Max = new(float.MinValue) };
            foreach (var cell in cells)
            {
                var height = MathF.Min(cell.height, to) - from;
                if (to < float.MaxValue && height < ThinnestSlice) continue;
                Trace(cell.center, spacing / 2, seeds, own);
                foreach (var corner in outline)
                {
                    var bottom = OnGround(corner) + Vector3.Up * from - Origin;
                    slab.Include(bottom);
                    slab.Include(bottom + Vector3.Up * height);
                }
            }
            return slab.Min.X > slab.Max.X ? null : slab;

            Vector3 OnGround(Vector2 at) => new(at.X, TerrainSurface.Height(new(at.X, 0, at.Y), land, 0), at.Y);
        }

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
    }
}
