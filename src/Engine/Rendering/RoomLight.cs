using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Zumel.Engine;

/// <summary>
/// The light in a baked room, for people and things that move there. Left empty, it is measured from the room's own
/// surfaces as the scene begins.
/// </summary>
public class RoomLight : Component
{
    private const float Cell = 1, Wall = 0.15f;                      // metres; half the thickness of a wall between rooms
    private const float Enclosed = 0.5f;                             // least share of its sides that a room has
    private const float Bright = 2.4f;                               // as the shader `baked` shows colours
    private static readonly List<RoomLight> all = [];

    [Copied] public Bounds Area { get; set; }

    /// <summary>Six colours for each metre, on surfaces that face +x, -x, +y, -y, +z, -z; x runs first, then y, then z.</summary>
    [Copied] public Vector3[] Ambient { get; set; } = [];

    private int measuredAt = -1;

    internal override void Attach() => all.Add(this);
    internal override void Detach() => all.Remove(this);

    private (int X, int Y, int Z) Cells => (Count(Area.Size.X), Count(Area.Size.Y), Count(Area.Size.Z));
    private static int Count(float length) => Math.Max(1, (int)MathF.Round(length / Cell)) + 1;

    /// <summary>Without surfaces that hold their light, it is no room but a part of the yard.</summary>
    private bool IsBaked
    {
        get
        {
            if (Ambient.Length == 0 && measuredAt != Visuals.RoomChanges) Measure(Visuals.All);
            return Ambient.Length > 0;
        }
    }

    /// <summary>The room at a point, or none.</summary>
    internal static RoomLight? At(Vector3 point)
    {
        foreach (var room in all)
            if (room.Area.Contains(point) && room.IsBaked) return room;
        return null;
    }

    /// <summary>The room a thing stands in or, for a door, the one beside it. A house is in none, though its middle is.</summary>
    internal static RoomLight? Around(Bounds thing)
    {
        foreach (var room in all)
        {
            var most = room.Area.Size + new Vector3(Cell);
            if (Vector3.Distance(room.Area.Closest(thing.Center), thing.Center) < Wall && Vector3.Max(thing.Size, most) == most && room.IsBaked) return room;
        }
        return null;
    }

    /// <summary>In the wall around it, where doors hang.</summary>
    internal bool HasInWall(Vector3 point) => Vector3.Distance(Area.Closest(point), point) is > 0 and < Wall;

    internal void Read(Vector3 point, Span<Vector3> into)
    {
        var (across, high, along) = Cells;
        var at = (point - Area.Min) / Vector3.Max(Area.Size, new(0.01f)) * new Vector3(across - 1, high - 1, along - 1);
        at = Vector3.Clamp(at, Vector3.Zero, new(across - 1.001f, high - 1.001f, along - 1.001f));
        var (x, y, z) = ((int)at.X, (int)at.Y, (int)at.Z);
        var share = at - new Vector3(x, y, z);
        into.Clear();
        for (var corner = 0; corner < 8; corner++)
        {
            var (dx, dy, dz) = (corner & 1, corner >> 1 & 1, corner >> 2);
            var weight = (dx == 1 ? share.X : 1 - share.X) * (dy == 1 ? share.Y : 1 - share.Y) * (dz == 1 ? share.Z : 1 - share.Z);
            var from = (x + dx + across * (y + dy + high * (z + dz))) * 6;
            if (weight > 0) for (var side = 0; side < 6; side++) into[side] += weight * Ambient[from + side];
        }
    }

    /// <summary>Every surface of the room shines on every cell, as light that comes from there.</summary>
    internal void Measure(ReadOnlySpan<Visual> surfaces)
    {
        measuredAt = Visuals.RoomChanges;
        var patches = Patches(surfaces);
        var (around, found) = (Area.Size, patches.Sum(p => p.Size));
        if (found < Enclosed * 2 * (around.X * around.Y + around.Y * around.Z + around.Z * around.X)) return;
        var (across, high, along) = Cells;
        Ambient = new Vector3[across * high * along * 6];
        var step = Area.Size / new Vector3(across - 1, high - 1, along - 1);
        Parallel.For(0, Ambient.Length / 6, i =>
        {
            var cell = new Vector3(i % across, i / across % high, i / across / high);
            var at = Vector3.Clamp(Area.Min + cell * step, Area.Min + new Vector3(0.3f), Area.Max - new Vector3(0.3f));
            Gather(CollectionsMarshal.AsSpan(patches), at, Ambient.AsSpan(i * 6, 6));
        });
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]      // runs millions of times, but only while loading
    private static void Gather(ReadOnlySpan<(Vector3 Place, Vector3 Normal, Vector3 Color, float Size)> patches, Vector3 at, Span<Vector3> into)
    {
        var covered = 0f;
        foreach (ref readonly var patch in patches)
        {
            var away = patch.Place - at;
            var facing = -Vector3.Dot(patch.Normal, away);
            if (facing <= 0) continue;
            var length = MathF.Max(0.3f, away.Length());
            var angle = facing * patch.Size / (length * length * length);
            covered += angle;
            var light = patch.Color * (Bright * angle / (length * MathF.PI));
            into[away.X > 0 ? 0 : 1] += light * MathF.Abs(away.X);       // of two opposite sides one sees it
            into[away.Y > 0 ? 2 : 3] += light * MathF.Abs(away.Y);
            into[away.Z > 0 ? 4 : 5] += light * MathF.Abs(away.Z);
        }
        if (covered == 0) return;
        foreach (ref var side in into) side *= 4 * MathF.PI / MathF.Max(covered, 4);     // a room is closed all round
    }

    /// <summary>The surfaces of the room, gathered into pieces of half a metre.</summary>
    private List<(Vector3 Place, Vector3 Normal, Vector3 Color, float Size)> Patches(ReadOnlySpan<Visual> surfaces)
    {
        var found = new Dictionary<(int, int, int, int), (Vector3 Place, Vector3 Normal, Vector3 Color, float Size)>();
        foreach (var visual in surfaces)
        {
            if (visual is not MeshVisual { Mesh: { Colors.Length: > 0 } mesh } || Vector3.Max(visual.Bounds.Min, Area.Min) is var low && Vector3.Min(low, visual.Bounds.Max) != low) continue;
            for (var part = 0; part < Math.Min(mesh.Faces.Length, visual.Materials.Length); part++)
                if (visual.Materials[part].Shader.StartsWith("baked")) Collect(visual.Object, mesh, mesh.Faces[part], found);
        }
        return [.. found.Values.Select(p => (p.Place / p.Size, p.Normal.Normalized, p.Color / p.Size, p.Size))];
    }

    private void Collect(SceneObject stands, Mesh mesh, int[] faces, Dictionary<(int, int, int, int), (Vector3, Vector3, Vector3, float)> into)
    {
        for (var i = 0; i + 2 < faces.Length; i += 3)
        {
            var (a, b, c) = (stands.PointToWorld(mesh.Points[faces[i]]), stands.PointToWorld(mesh.Points[faces[i + 1]]), stands.PointToWorld(mesh.Points[faces[i + 2]]));
            var (middle, cross) = ((a + b + c) / 3, Vector3.Cross(b - a, c - a));
            var size = cross.Length() / 2;
            if (size < 1e-6f || Vector3.Distance(Area.Closest(middle), middle) > Wall || Vector3.Dot(cross, Area.Center - middle) < 0) continue;
            var color = (mesh.Colors[faces[i]], mesh.Colors[faces[i + 1]], mesh.Colors[faces[i + 2]]);
            var light = new Vector3(color.Item1.R + color.Item2.R + color.Item3.R, color.Item1.G + color.Item2.G + color.Item3.G, color.Item1.B + color.Item2.B + color.Item3.B) / 3;
            var (normal, cell) = (cross / (2 * size), middle * 2);
            var facing = MathF.Abs(normal.Y) > 0.7f ? (normal.Y > 0 ? 0 : 1) : MathF.Abs(normal.X) > MathF.Abs(normal.Z) ? (normal.X > 0 ? 2 : 3) : (normal.Z > 0 ? 4 : 5);
            var key = ((int)MathF.Floor(cell.X), (int)MathF.Floor(cell.Y), (int)MathF.Floor(cell.Z), facing);
            var (place, normals, colors, sizes) = into.GetValueOrDefault(key);
            into[key] = (place + middle * size, normals + normal * size, colors + light * size, sizes + size);
        }
    }
}
