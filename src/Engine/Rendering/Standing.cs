using System.Runtime.InteropServices;

namespace Zumel.Engine;

/// <summary>What stands in the mesh of a room: a cup on a table, an armchair on the floor. Each is one piece in itself, and that below it much larger.</summary>
internal static class Standing
{
    private const float Cell = 0.002f;          // metres: corners that lie closer together are one
    private const float WidestThing = 1;        // metres
    private const float WidestFurniture = 2.6f;
    private const float TallestFurniture = 3.6f;        // metres: what is taller and as wide is the casing of a door
    private const float Lowest = 0.03f;         // metres of height: flatter things are painted or sewn on
    private const float Touching = 0.03f;       // metres from a thing's lower end to what it stands on
    private const float LongestLegs = 0.4f;     // metres from the body of furniture to the floor
    private const float Compartment = 0.9f;     // metres from the top of a thing to the board above it
    private const float UpwardCosine = 0.9f;

    public static Bounds[] Of(Mesh mesh)
    {
        var owners = Join(mesh);
        var pieces = new Dictionary<int, Bounds>();
        for (var i = 0; i < owners.Length; i++)
        {
            ref var piece = ref CollectionsMarshal.GetValueRefOrAddDefault(pieces, owners[i], out var isKnown);
            if (!isKnown) piece = new(mesh.Points[i], default);
            piece.Include(mesh.Points[i]);
        }

        List<Bounds> standing = [];
        Find(mesh, owners, pieces, 0, WidestThing, Touching, standing);
        standing.RemoveAll(thing => IsUnderBoard(mesh, thing));
        Find(mesh, owners, pieces, WidestThing, WidestFurniture, LongestLegs, standing);
        return [.. standing];
    }

    /// <summary>As books are. The map of contacts holds one height for each place: their patches would cut up that of a lamp on the board.</summary>
    private static bool IsUnderBoard(Mesh mesh, Bounds thing)
    {
        foreach (var faces in mesh.Faces)
            for (var i = 0; i + 2 < faces.Length; i += 3)
            {
                var a = mesh.Points[faces[i]];
                if (a.Y - thing.Max.Y is <= 0 or > Compartment) continue;
                var (b, c) = (mesh.Points[faces[i + 1]], mesh.Points[faces[i + 2]]);
                if (FacesUp(a, b, c) && IsOver(a, b, c, thing.Center)) return true;
            }
        return false;
    }

    private static void Find(Mesh mesh, int[] owners, Dictionary<int, Bounds> pieces, float narrowest, float widest, float gap, List<Bounds> standing)
    {
        List<Bounds> things = [];
        foreach (var piece in pieces.Values)
            if (WidthOf(piece) >= narrowest && WidthOf(piece) < widest) Merge(things, piece);
        things.RemoveAll(thing => WidthOf(thing) >= widest || thing.Size.Y < Lowest || narrowest > 0 && thing.Size.Y > TallestFurniture);
        foreach (var faces in mesh.Faces)
            for (var i = 0; i + 2 < faces.Length && things.Count > 0; i += 3)
            {
                if (WidthOf(pieces[owners[faces[i]]]) < widest) continue;
                PutDown(things, gap, mesh.Points[faces[i]], mesh.Points[faces[i + 1]], mesh.Points[faces[i + 2]], standing);
            }
    }

    private static float WidthOf(in Bounds piece) => MathF.Max(piece.Size.X, piece.Size.Z);

    /// <summary>For each corner the first one of the piece that it belongs to.</summary>
    private static int[] Join(Mesh mesh)
    {
        var owners = new int[mesh.Points.Length];
        var places = new Dictionary<(int, int, int), int>(owners.Length);
        for (var i = 0; i < owners.Length; i++)
        {
            var cell = mesh.Points[i] / Cell;
            ref var first = ref CollectionsMarshal.GetValueRefOrAddDefault(places,
                ((int)MathF.Round(cell.X), (int)MathF.Round(cell.Y), (int)MathF.Round(cell.Z)), out var isKnown);
            if (!isKnown) first = i;
            owners[i] = first;
        }
        foreach (var faces in mesh.Faces)
            for (var i = 0; i + 2 < faces.Length; i += 3)
            {
                var owner = Owner(owners, faces[i]);
                owners[Owner(owners, faces[i + 1])] = owner;
                owners[Owner(owners, faces[i + 2])] = owner;
            }
        for (var i = 0; i < owners.Length; i++) owners[i] = Owner(owners, i);
        return owners;
    }

    private static int Owner(int[] owners, int corner)
    {
        while (owners[corner] != corner) corner = owners[corner] = owners[owners[corner]];
        return corner;
    }

    /// <summary>A kettle is a belly, a spout and a handle.</summary>
    private static void Merge(List<Bounds> things, Bounds added)
    {
        for (var i = things.Count - 1; i >= 0; i--)
        {
            if (!things[i].Overlaps(added)) continue;
            added.Include(things[i]);
            things.RemoveAt(i);
            i = things.Count;                   // it has grown, and may now reach one that it did not
        }
        things.Add(added);
    }

    /// <summary>What stands on this triangle.</summary>
    private static void PutDown(List<Bounds> things, float gap, Vector3 a, Vector3 b, Vector3 c, List<Bounds> standing)
    {
        if (!FacesUp(a, b, c)) return;
        for (var i = things.Count - 1; i >= 0; i--)
        {
            var thing = things[i];
            var lift = thing.Min.Y - a.Y;
            if (lift < -Touching || lift > gap) continue;
            if (!IsOver(a, b, c, thing.Center)) continue;
            thing.Min.Y = a.Y;
            standing.Add(thing);
            things.RemoveAt(i);
        }
    }

    private static bool FacesUp(Vector3 a, Vector3 b, Vector3 c)
    {
        var across = Vector3.Cross(b - a, c - a);
        return across.Y >= UpwardCosine * across.Length();
    }

    /// <summary>Seen from above.</summary>
    private static bool IsOver(Vector3 a, Vector3 b, Vector3 c, Vector3 point) => IsLeft(a, b, point) && IsLeft(b, c, point) && IsLeft(c, a, point);

    /// <summary>Seen from above, where corners go round against the clock.</summary>
    private static bool IsLeft(Vector3 from, Vector3 to, Vector3 point) =>
        (to.Z - from.Z) * (point.X - from.X) - (to.X - from.X) * (point.Z - from.Z) >= 0;
}
