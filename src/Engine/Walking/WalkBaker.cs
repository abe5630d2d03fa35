/*
 * Samples an area on a grid and bakes it into a WalkMap, keeping the floors in each column that
 * are level enough and leave room for an upright capsule. Bake collects the area boxes, surveys
 * bands of rows in parallel, flattens the rows into the map's arrays and hands the map to
 * WalkFields. The bands share boxes, which they only read, and the array of rows, of which each
 * band fills its own. Flattening relies on each row being in order of x.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;

namespace Zumel.Engine;

/// <summary>Looks down on the fixed shapes, cell by cell, and keeps where somebody of this size can stand.</summary>
internal sealed class WalkBaker(Bounds area, float radius, float height)
{
    private const float Steepest = 0.69f;       // normal's y: 46 degrees
    private const float Slimmer = 0.12f;        // m: whoever can only stand here with so much less belly, stands in the slack
    private const float SameFloor = 0.05f;
    private const float Rounding = 1e-4f;       // m: who fits exactly, fits
    private const int Patch = 16;               // cells along a square that looks for its neighbours at once

    private readonly record struct Ground(int X, float Height, byte Area, bool IsSlack);
    /// <summary>
    /// Back undoes the box's rotation, so that a point can be compared with Half along the box's
    /// own axes.
    /// </summary>
    private readonly record struct AreaBox(Vector3 Center, Quaternion Back, Vector3 Half, byte Area);

    /// <summary>
    /// Rounded up, so the last column may reach past the area rather than leave a strip of it out.
    /// </summary>
    private readonly int across = (int)MathF.Ceiling(area.Size.X / WalkMap.Cell);
    private readonly int along = (int)MathF.Ceiling(area.Size.Z / WalkMap.Cell);
    private readonly List<AreaBox> boxes = [];

    public WalkMap Bake()
    {
        PhysicsWorld.CatchUp();
        // Abs keeps a mirrored (negative) scale from giving a half size that contains nothing. The
        // area is clamped before the cast to byte: 40 becomes 31, -1 becomes 0.
        foreach (var box in Scenes.FindAll<WalkArea>())
            boxes.Add(new(box.Object.Position, Quaternion.Conjugate(box.Object.Rotation), Vector3.Abs(box.Object.WorldScale * box.Size) / 2, (byte)Math.Clamp(box.Area, 0, 31)));

        var rows = new List<Ground>[along];
        // Rounded up to whole bands: 50 rows give (50 + 15) / 16 = 4 bands, the last with 2 rows.
        // A row belongs to one band, so the list needs no lock.
        Parallel.For(0, (along + Patch - 1) / Patch, band => Survey(band * Patch, rows));

        var map = new WalkMap { Name = "Walk map", Corner = area.Min, Across = across, Along = along };
        var count = rows.Sum(row => row.Count);
        // The cells of column c are First[c] up to, but not including, First[c + 1]; the extra
        // entry gives the last column an end too.
        map.First = new int[across * along + 1];
        map.Heights = new float[count];
        map.Areas = new byte[count];
        map.FieldOf = new int[count];
        var cell = 0;
        for (var z = 0; z < along; z++)
        {
            // Columns without ground get the index of the next cell, so they come out empty.
            // Grounds at x 2, 2 and 4 in a first row of 6 columns give First = 0, 0, 0, 2, 2, 3.
            var column = 0;
            foreach (var ground in rows[z])
            {
                while (column <= ground.X) map.First[z * across + column++] = cell;
                map.Heights[cell] = ground.Height;
                map.Areas[cell] = ground.Area;
                map.FieldOf[cell] = ground.IsSlack ? WalkMap.Slack : WalkFields.Free;
                cell++;
            }
            while (column < across) map.First[z * across + column++] = cell;
        }
        map.First[^1] = cell;
        // Comes last, as it reads all the arrays filled above and replaces each Free in FieldOf.
        new WalkFields(map).Build();
        return map;
    }

    /// <summary>A fixed part and its box in the world. Most are upright boxes, which need no help from the library.</summary>
    private readonly record struct Solid(Jitter2.Collision.Shapes.Shape Part, Bounds Box, bool IsUpright, Vector3 Middle, Quaternion Back, Vector3 Half)
    {
        /// <summary>
        /// A quaternion with no X and Z turns about the vertical alone, so top and bottom stay
        /// level. Other parts leave the last three values at default, which must not be used
        /// without IsUpright.
        /// </summary>
        public static Solid Of(Jitter2.Collision.Shapes.Shape part) =>
            part is BoxPart { RigidBody: var body } box && MathF.Abs(body.Orientation.X) < 1e-5f && MathF.Abs(body.Orientation.Z) < 1e-5f
                ? new(part, part.WorldBoundingBox.B, true, body.Position.V, Quaternion.Conjugate(body.Orientation.Q), box.Size.V / 2)
                : new(part, part.WorldBoundingBox.B, false, default, default, default);

        /// <summary>From an upright box to an upright line.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public float DistanceTo(Vector3 line, float low, float high)
        {
            var beyond = Vector3.Abs(Vector3.Transform(line - Middle, Back)) - Half;
            // The gap between the stretch low to high and the box's own height. For a box from 0
            // to 1 and a stretch from 1.2 to 1.8 it is max(0.5 - 1.8, 1.2 - 0.5) - 0.5 = 0.2.
            beyond.Y = MathF.Max(Middle.Y - high, low - Middle.Y) - Half.Y;
            // Negative parts mean inside on that axis and count as 0, so a line that touches the
            // box gives exactly 0.
            return Vector3.MaxNative(beyond, Vector3.Zero).Length();
        }
    }

    /// <summary>Fills a band of rows, square by square.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]      // a million cells while a scene loads
    private void Survey(int fromZ, List<Ground>[] rows)
    {
        // Reused from square to square, but local to the call, because bands run at the same time.
        var proxies = new List<IDynamicTreeProxy>();
        var near = new List<Solid>();
        var floors = new List<(float Height, float Up)>();
        var endZ = Math.Min(fromZ + Patch, along);
        for (var z = fromZ; z < endZ; z++) rows[z] = new(across + across / 4);
        for (var fromX = 0; fromX < across; fromX += Patch)
        {
            FindNear(fromX, fromZ, proxies, near);
            // The span looks straight into the list, so near must not change until the next
            // square.
            var solids = CollectionsMarshal.AsSpan(near);
            for (var z = fromZ; z < endZ; z++)
                for (var x = fromX; x < Math.Min(fromX + Patch, across); x++)
                {
                    var place = area.Min + new Vector3((x + 0.5f) * WalkMap.Cell, 0, (z + 0.5f) * WalkMap.Cell);
                    FindFloors(place, solids, floors);
                    // Nothing lies above the topmost floor, so it can't be covered.
                    var above = float.MaxValue;
                    foreach (var (floor, up) in floors)
                    {
                        // Nobody stands between two floors that lie within a step, nor on a steep one.
                        var isCovered = above - floor <= WalkMap.Step;
                        // Set before the floor is judged: a steep or covered floor still covers
                        // the one close below it.
                        above = place.Y = floor;
                        if (isCovered || up < Steepest) continue;
                        // Tried at full size first, then slimmer; a floor where both fail gets no
                        // cell.
                        var isSlack = !IsFree(place, radius, solids);
                        if (!isSlack || IsFree(place, radius - Slimmer, solids)) rows[z].Add(new(x, floor, AreaAt(place), isSlack));
                    }
                }
        }
    }

    private void FindNear(int x, int z, List<IDynamicTreeProxy> proxies, List<Solid> near)
    {
        near.Clear();
        proxies.Clear();
        // Wider by the radius on each side, since a wall outside the square can still bar cells at
        // its edge.
        var low = area.Min + new Vector3(x * WalkMap.Cell - radius, 0, z * WalkMap.Cell - radius);
        var side = Patch * WalkMap.Cell + 2 * radius;
        PhysicsWorld.In(isTrigger: false).DynamicTree.Query(proxies, new Bounds { Min = low, Max = low + new Vector3(side, area.Size.Y, side) }.J);
        // The layer's bit must be set in Physics.Usual: layer 3 counts if Usual has the 8 in it.
        foreach (var proxy in proxies)
            if (((IPart)proxy).Owner is { Carrier: null } owner && (Physics.Usual >> owner.Object.Layer & 1) != 0)
                near.Add(Solid.Of((Jitter2.Collision.Shapes.Shape)proxy));
    }

    /// <summary>From the top down.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void FindFloors(Vector3 place, ReadOnlySpan<Solid> near, List<(float Height, float Up)> floors)
    {
        floors.Clear();
        var lowest = area.Min.Y;
        foreach (ref readonly var solid in near)
        {
            if (place.X < solid.Box.Min.X || place.Z < solid.Box.Min.Z || place.X > solid.Box.Max.X || place.Z > solid.Box.Max.Z) continue;
            if (!TopOf(solid, place, out var floor, out var up) || floor > area.Max.Y) continue;
            // The highest ground surface here becomes the lowest floor allowed, which drops what
            // lies buried under it.
            if (solid.Part is GroundPart) lowest = MathF.Max(lowest, floor);
            // Inserts in order, highest first, which Survey and the clean-up below depend on.
            var at = floors.Count;
            while (at > 0 && floors[at - 1].Height < floor) at--;
            floors.Insert(at, (floor, up));
        }
        // Backwards, so that removing one doesn't shift those still to come. The upper of two
        // close floors stays: of 1.00, 0.97 and 0.94 only 1.00 is left, as each is compared with
        // the one right above it.
        for (var i = floors.Count - 1; i >= 0; i--)
            if (floors[i].Height < lowest || i > 0 && floors[i - 1].Height - floors[i].Height < SameFloor) floors.RemoveAt(i);
    }

    /// <summary>Where somebody who fell from the sky would meet it, and how level it is there.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private bool TopOf(in Solid solid, Vector3 place, out float floor, out float up)
    {
        if (solid.Part is GroundPart ground) return ground.Under(place, out floor, out up);
        if (solid.IsUpright)
        {
            floor = solid.Middle.Y + solid.Half.Y;
            up = 1;
            // With low and high both at the middle, height plays no part: this asks only whether
            // the place is within the box's outline.
            return solid.DistanceTo(place, solid.Middle.Y, solid.Middle.Y) == 0;
        }
        var isHit = solid.Part.RayCast((place with { Y = area.Max.Y }).J, (-Vector3.UnitY).J, out var normal, out var depth);
        // The ray has length 1 and starts at the top of the area, so depth is in metres down from
        // there.
        floor = area.Max.Y - depth;
        up = normal.Y;
        return isHit && normal.V != Vector3.Zero;
    }

    /// <summary>Whether an upright capsule has room, from the height of a step up.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private bool IsFree(Vector3 feet, float radius, ReadOnlySpan<Solid> near)
    {
        // low and high are the centres of the capsule's round ends. Its bottom is a step above the
        // feet, so what can be stepped on doesn't bar; its top is at height, but never so low that
        // the capsule loses its length.
        var low = feet.Y + WalkMap.Step + radius;
        var high = feet.Y + MathF.Max(height - radius, WalkMap.Step + radius + 0.01f);
        foreach (ref readonly var solid in near)
        {
            var box = solid.Box;
            // Two cheap tests against the world box spare most exact ones.
            if (box.Max.Y <= low - radius || box.Min.Y >= high + radius) continue;
            if (feet.X < box.Min.X - radius || feet.Z < box.Min.Z - radius || feet.X > box.Max.X + radius || feet.Z > box.Max.Z + radius) continue;
            if (solid.IsUpright)
            {
                // With a radius of 0.3, a wall 0.29995 away still lets him stand.
                if (solid.DistanceTo(feet, low, high) < radius - Rounding) return false;
            }
            else if (solid.Part is RigidBodyShape { RigidBody: var body } part
                && NarrowPhase.Overlap(SupportPrimitives.CreateCapsule(radius, (high - low) / 2), part, Quaternion.Identity.J,
                    body.Orientation, (feet with { Y = (low + high) / 2 }).J, body.Position)) return false;
        }
        return true;
    }

    /// <summary>
    /// The first box in the list that holds the place wins, edges included; where boxes overlap,
    /// their order decides.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private byte AreaAt(Vector3 place)
    {
        foreach (ref readonly var box in CollectionsMarshal.AsSpan(boxes))
        {
            var at = Vector3.Abs(box.Back * (place - box.Center));
            if (at.X <= box.Half.X && at.Y <= box.Half.Y && at.Z <= box.Half.Z) return box.Area;
        }
        return 0;
    }
}
