namespace Zumel.Winter;

/// <summary>Keeps the blocks of snow wide enough: what is too narrow joins the neighbour it leans on most.</summary>
public static class SnowBlockLayout
{
    private sealed class Region
    {
        public int id;
        public bool broad;
        public List<int> pixels = [];
    }

    /// <summary>Changes the block ids of a grid, row by row, in which negative ones are no block. Returns how many cells changed.</summary>
    public static int MergeNarrowRegions(int[]? ids, int width, int height, float spacingX, float spacingZ, float minimumWidth)
    {
        if (ids == null || width <= 0 || height <= 0 || ids.Length != width * height)
            throw new ArgumentException("Snow block grid dimensions do not match.");
        if (spacingX <= 0 || spacingZ <= 0) throw new ArgumentOutOfRangeException(nameof(spacingX));
        return minimumWidth <= 0 ? 0 : new Merger(ids, width, height, spacingX, spacingZ, minimumWidth / 2).Run();
    }

    private sealed class Merger(int[] ids, int width, int height, float spacingX, float spacingZ, float radius)
    {
        private readonly int[] owners = new int[ids.Length];
        private readonly List<Region> regions = [];
        private readonly (int X, int Z)[] disc = Disc(spacingX, spacingZ, radius);
        private int changed;

        private static (int, int)[] Disc(float spacingX, float spacingZ, float radius)
        {
            var across = (int)MathF.Ceiling(radius / spacingX);
            var along = (int)MathF.Ceiling(radius / spacingZ);
            return [.. from z in Enumerable.Range(-along, 2 * along + 1)
                from x in Enumerable.Range(-across, 2 * across + 1)
                where x * spacingX * x * spacingX + z * spacingZ * z * spacingZ <= radius * radius
                select (x, z)];
        }

        public int Run()
        {
            while (true)
            {
                FindRegions();
                foreach (var region in regions) region.broad = region.pixels.Exists(HasRoom);
                var narrow = Enumerable.Range(0, regions.Count).Where(i => !regions[i].broad).OrderBy(i => regions[i].pixels.Count).ToList();

                var hasMerged = false;
                foreach (var region in narrow) hasMerged |= Merge(region, broadOnly: true);
                if (!hasMerged && !narrow.Exists(region => Merge(region, broadOnly: false))) return changed;
            }
        }

        /// <summary>Connected cells of one id.</summary>
        private void FindRegions()
        {
            Array.Fill(owners, -1);
            regions.Clear();
            for (var first = 0; first < ids.Length; first++)
            {
                if (ids[first] < 0 || owners[first] >= 0) continue;
                var region = new Region { id = ids[first] };
                var label = regions.Count;
                regions.Add(region);
                owners[first] = label;
                region.pixels.Add(first);
                for (var i = 0; i < region.pixels.Count; i++)
                    foreach (var (next, _) in new Sides(region.pixels[i], width, height, spacingX, spacingZ))
                    {
                        if (owners[next] >= 0 || ids[next] != region.id) continue;
                        owners[next] = label;
                        region.pixels.Add(next);
                    }
            }
        }

        private bool HasRoom(int pixel)
        {
            var x = pixel % width;
            var z = pixel / width;
            var owner = owners[pixel];
            foreach (var (aside, ahead) in disc)
            {
                var atX = x + aside;
                var atZ = z + ahead;
                if (atX < 0 || atZ < 0 || atX >= width || atZ >= height || owners[atZ * width + atX] != owner) return false;
            }
            return true;
        }

        private bool Merge(int source, bool broadOnly)
        {
            var target = Neighbour(source, broadOnly);
            if (target < 0) return false;
            var from = regions[source];
            var to = regions[target];
            foreach (var pixel in from.pixels)
            {
                if (ids[pixel] != to.id) changed++;
                ids[pixel] = to.id;
                owners[pixel] = target;
            }
            to.pixels.AddRange(from.pixels);
            from.pixels.Clear();
            return true;
        }

        /// <summary>The one with which it shares the longest border; of equals the larger.</summary>
        private int Neighbour(int source, bool broadOnly)
        {
            var shared = new Dictionary<int, float>();
            foreach (var pixel in regions[source].pixels)
                foreach (var (next, length) in new Sides(pixel, width, height, spacingX, spacingZ))
                {
                    var owner = owners[next];
                    if (owner < 0 || owner == source || regions[owner].pixels.Count == 0 || broadOnly && !regions[owner].broad) continue;
                    shared[owner] = shared.GetValueOrDefault(owner) + length;
                }
            var best = -1;
            var longest = 0f;
            foreach (var (owner, length) in shared)
                if (best < 0 || length > longest || length == longest && regions[owner].pixels.Count > regions[best].pixels.Count)
                {
                    best = owner;
                    longest = length;
                }
            return best;
        }
    }

    /// <summary>The up to four cells beside one, each with the length of the edge between them.</summary>
    private struct Sides(int pixel, int width, int height, float spacingX, float spacingZ)
    {
        private int side = -1;

        public readonly Sides GetEnumerator() => this;

        public (int Next, float Length) Current { get; private set; }

        public bool MoveNext()
        {
            while (++side < 4)
            {
                var isOutside = side switch
                {
                    0 => pixel % width == 0,
                    1 => pixel % width == width - 1,
                    2 => pixel < width,
                    _ => pixel >= width * (height - 1),
                };
                if (isOutside) continue;
                Current = side switch
                {
                    0 => (pixel - 1, spacingZ),
                    1 => (pixel + 1, spacingZ),
                    2 => (pixel - width, spacingX),
                    _ => (pixel + width, spacingX),
                };
                return true;
            }
            return false;
        }
    }
}
