using Jitter2.Collision;
using Jitter2.Collision.Shapes;

namespace Zumel.Engine;

/// <summary>Looks down on the fixed shapes, cell by cell, and keeps where somebody of this size can stand.</summary>
internal sealed class WalkBaker(Bounds area, float radius, float height)
{
    private const float Steepest = 0.69f;       // normal's y: 46 degrees
    private const float Slimmer = 0.12f;        // m: whoever can only stand here with so much less belly, stands in the slack
    private const float SameFloor = 0.05f;
    private const int Patch = 16;               // cells that look for their neighbours together

    private readonly record struct Ground(int X, float Height, byte Area, bool IsSlack);
    private readonly record struct AreaBox(Vector3 Center, Quaternion Back, Vector3 Half, byte Area);

    private readonly int across = (int)MathF.Ceiling(area.Size.X / WalkMap.Cell), along = (int)MathF.Ceiling(area.Size.Z / WalkMap.Cell);
    private readonly List<AreaBox> boxes = [];

    public WalkMap Bake()
    {
        PhysicsWorld.CatchUp();
        foreach (var box in Scenes.FindAll<WalkArea>())
            boxes.Add(new(box.Object.Position, Quaternion.Conjugate(box.Object.Rotation), Vector3.Abs(box.Object.WorldScale * box.Size) / 2, (byte)Math.Clamp(box.Area, 0, 31)));

        var rows = new List<Ground>[along];
        Parallel.For(0, along, () => new List<Solid>(), (z, _, near) => { rows[z] = Row(z, near); return near; }, _ => { });

        var map = new WalkMap { Name = "Walk map", Corner = area.Min, Across = across, Along = along };
        var count = rows.Sum(row => row.Count);
        (map.First, map.Heights, map.Areas, map.FieldOf) = (new int[across * along + 1], new float[count], new byte[count], new int[count]);
        var cell = 0;
        for (var z = 0; z < along; z++)
        {
            var column = 0;
            foreach (var ground in rows[z])
            {
                while (column <= ground.X) map.First[z * across + column++] = cell;
                (map.Heights[cell], map.Areas[cell], map.FieldOf[cell]) = (ground.Height, ground.Area, ground.IsSlack ? WalkMap.Slack : WalkFields.Free);
                cell++;
            }
            while (column < across) map.First[z * across + column++] = cell;
        }
        map.First[^1] = cell;
        new WalkFields(map).Build();
        return map;
    }

    /// <summary>A fixed part and its box in the world.</summary>
    private readonly record struct Solid(Jitter2.Collision.Shapes.Shape Part, Bounds Box);

    private List<Ground> Row(int z, List<Solid> near)
    {
        var row = new List<Ground>(across);
        var (proxies, floors) = (new List<IDynamicTreeProxy>(), new List<(float Height, float Up)>());
        for (var x = 0; x < across; x++)
        {
            if (x % Patch == 0) FindNear(x, z, proxies, near);
            var place = area.Min + new Vector3((x + 0.5f) * WalkMap.Cell, 0, (z + 0.5f) * WalkMap.Cell);
            if (near.Count == 1 && near[0].Part is GroundPart open)
            {
                if (open.Under(place, out var ground, out var slope) && slope >= Steepest) row.Add(new(x, ground, AreaAt(place), false));
                continue;
            }
            FindFloors(place, near, floors);
            var above = float.MaxValue;
            foreach (var (floor, up) in floors)
            {
                // Nobody stands between two floors that lie within a step, nor on a steep one.
                var isCovered = above - floor <= WalkMap.Step;
                above = floor;
                if (isCovered || up < Steepest) continue;
                place.Y = floor;
                if (!IsFree(place, radius - Slimmer, near)) continue;
                row.Add(new(x, floor, AreaAt(place), !IsFree(place, radius, near)));
            }
        }
        return row;
    }

    private void FindNear(int x, int z, List<IDynamicTreeProxy> proxies, List<Solid> near)
    {
        near.Clear();
        proxies.Clear();
        var low = area.Min + new Vector3(x * WalkMap.Cell - radius, 0, z * WalkMap.Cell - radius);
        var high = low + new Vector3(Patch * WalkMap.Cell + 2 * radius, area.Size.Y, WalkMap.Cell + 2 * radius);
        PhysicsWorld.In(isTrigger: false).DynamicTree.Query(proxies, new Bounds { Min = low, Max = high }.J);
        foreach (var proxy in proxies)
            if (((IPart)proxy).Owner is { Carrier: null } owner && (Physics.Usual >> owner.Object.Layer & 1) != 0)
                near.Add(new((Jitter2.Collision.Shapes.Shape)proxy, proxy.WorldBoundingBox.B));
    }

    /// <summary>From the top down.</summary>
    private void FindFloors(Vector3 place, List<Solid> near, List<(float Height, float Up)> floors)
    {
        floors.Clear();
        var (top, earth) = (area.Max.Y, float.MinValue);
        foreach (var (part, box) in near)
        {
            if (place.X < box.Min.X || place.Z < box.Min.Z || place.X > box.Max.X || place.Z > box.Max.Z) continue;
            if (!part.RayCast((place with { Y = top }).J, (-Vector3.UnitY).J, out var normal, out var depth) || normal.V == Vector3.Zero) continue;
            var floor = top - depth;
            if (floor < area.Min.Y) continue;
            if (part is GroundPart) earth = MathF.Max(earth, floor);
            floors.Add((floor, normal.Y));
        }
        floors.RemoveAll(floor => floor.Height < earth);
        floors.Sort(static (a, b) => b.Height.CompareTo(a.Height));
        for (var i = floors.Count - 1; i > 0; i--)
            if (floors[i - 1].Height - floors[i].Height < SameFloor) floors.RemoveAt(i);
    }

    /// <summary>Whether an upright capsule has room, from the height of a step up.</summary>
    private bool IsFree(Vector3 feet, float radius, List<Solid> near)
    {
        var (low, high) = (feet.Y + WalkMap.Step + radius, feet.Y + MathF.Max(height - radius, WalkMap.Step + radius + 0.01f));
        foreach (var (part, box) in near)
        {
            if (part is not RigidBodyShape solid || box.Max.Y <= low - radius || box.Min.Y >= high + radius) continue;
            if (feet.X < box.Min.X - radius || feet.Z < box.Min.Z - radius || feet.X > box.Max.X + radius || feet.Z > box.Max.Z + radius) continue;
            if (solid is BoxPart upright && IsUpright(upright))
            {
                if (Distance(upright, feet, low, high) < radius) return false;
            }
            else if (NarrowPhase.Overlap(SupportPrimitives.CreateCapsule(radius, (high - low) / 2), solid, Quaternion.Identity.J,
                         solid.RigidBody.Orientation, (feet with { Y = (low + high) / 2 }).J, solid.RigidBody.Position)) return false;
        }
        return true;
    }

    private static bool IsUpright(BoxPart box)
    {
        var turn = box.RigidBody.Orientation;
        return MathF.Abs(turn.X) < 1e-5f && MathF.Abs(turn.Z) < 1e-5f;
    }

    /// <summary>From an upright box to an upright line.</summary>
    private static float Distance(BoxPart box, Vector3 line, float low, float high)
    {
        var middle = box.RigidBody.Position.V;
        var (aside, half) = (Quaternion.Conjugate(box.RigidBody.Orientation.Q) * (line - middle).Flat, box.Size.V / 2);
        var gap = MathF.Max(0, MathF.Max(middle.Y - half.Y - high, low - middle.Y - half.Y));
        return new Vector3(MathF.Max(0, MathF.Abs(aside.X) - half.X), gap, MathF.Max(0, MathF.Abs(aside.Z) - half.Z)).Length();
    }

    private byte AreaAt(Vector3 place)
    {
        foreach (var box in boxes)
        {
            var at = Vector3.Abs(box.Back * (place - box.Center));
            if (at.X <= box.Half.X && at.Y <= box.Half.Y && at.Z <= box.Half.Z) return box.Area;
        }
        return 0;
    }
}
