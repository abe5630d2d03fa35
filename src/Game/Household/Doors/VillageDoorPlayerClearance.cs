namespace Zumel.Interaction;

/// <summary>Keeps a turning leaf from pinning the player: finds him a free place, or says that the leaf must wait.</summary>
internal sealed class VillageDoorPlayerClearance
{
    private const float Touching = 0.001f;      // m of overlap with the leaf that count as none
    private const float Tolerated = 0.008f;     // m of overlap with anything else
    private const float Slimmer = 0.003f;       // m off his radius when walls are looked for
    private const float Outwards = 1.5f;        // times as far as the leaf pushes him he slides along it, to get round its end
    private const float Stride = 0.12f;         // m between two tests of a way
    private const float SearchPause = 0.1f;     // s
    private const float SearchStep = 0.25f;     // m
    private const int Directions = 16;
    private const float GroundAbove = 0.4f;     // m over his feet where the search for ground begins
    private const float GroundReach = 1.05f;    // m down from there
    private const float Lift = 0.025f;          // m above the ground
    private const float LevelGround = 0.6f;     // up component of its normal

    private readonly Body leaf;
    private readonly Shape leafCollider;
    private readonly Vector3 colliderOffset;    // from the leaf, in its frame
    private readonly Quaternion colliderRotationOffset;
    private double nextSearch;

    public VillageDoorPlayerClearance(Body leaf, Shape leafCollider)
    {
        this.leaf = leaf;
        this.leafCollider = leafCollider;
        var back = Quaternion.Conjugate(leaf.Rotation);
        colliderOffset = back * (leafCollider.Object.Position - leaf.Position);
        colliderRotationOffset = back * leafCollider.Object.Rotation;
    }

    /// <summary>True when the leaf may turn there.</summary>
    public bool TryClear(Controller? player, Quaternion nextRotation, float clearance, float searchRadius)
    {
        if (player is not { Alive: true, Body: { Alive: true, IsKinematic: false } body }) return true;
        if (player.Capsule is not { Alive: true, IsActive: true } capsule) return true;
        if (!Intersects(capsule, body.Position, body.Rotation, nextRotation, out var away, out var depth)) return true;
        var push = away.Flat;
        if (push.LengthSquared() < 0.001f) return false;
        push = push.Normalized;
        var start = body.Position;
        var aside = push * (depth + clearance);
        var fromHinge = (start - leaf.Position).Flat.Normalized;

        // Pushed straight on he would end in the corner behind the door.
        if (Destination(player, start, start + aside + fromHinge * (aside.Length() * Outwards), nextRotation)) return true;
        if (Destination(player, start, start + aside, nextRotation)) return true;

        // The leaf waits for a jumper: the nearest ground at his height may be a bed at the other end of the room.
        if (!player.IsGrounded || Time.Now < nextSearch) return false;
        nextSearch = Time.Now + SearchPause;
        for (var radius = SearchStep; radius <= searchRadius + 0.001f; radius += SearchStep)
            for (var k = 0; k < Directions; k++)
            {
                // Ahead first, then farther and farther to both sides.
                var degrees = 360f / Directions * (k % 2 == 0 ? -k / 2 : (k + 1) / 2);
                if (Destination(player, start, start + Rotation.About(Vector3.Up, degrees) * push * radius, nextRotation)) return true;
            }
        return false;
    }

    /// <summary>Moves the player there when there is ground, room, and a free way.</summary>
    private bool Destination(Controller player, Vector3 start, Vector3 proposed, Quaternion doorRotation)
    {
        var body = player.Body;
        var capsule = player.Capsule;
        if (!GroundedPosition(player, body.Rotation, ref proposed)) return false;
        if (Intersects(capsule, proposed, body.Rotation, doorRotation, out _, out _)) return false;
        var steps = Math.Max(1, (int)MathF.Ceiling(Vector3.Distance(start, proposed) / Stride));
        for (var i = 1; i <= steps; i++)
            if (!WorldFree(player, Vector3.Lerp(start, proposed, (float)i / steps), body.Rotation)) return false;
        player.ShoveTo(proposed);
        return true;
    }

    private bool Intersects(CapsuleShape capsule, Vector3 position, Quaternion rotation, Quaternion leafRotation,
        out Vector3 away, out float depth)
    {
        var pose = LeafPose(leafRotation);
        return Physics.Overlaps(capsule, position, rotation, leafCollider, pose.Position, pose.Rotation, out away, out depth)
            && depth > Touching;
    }

    private (Vector3 Position, Quaternion Rotation) LeafPose(Quaternion rotation) =>
        (leaf.Position + rotation * colliderOffset, rotation * colliderRotationOffset);

    private static (Vector3 Low, Vector3 High, float Radius) Capsule(CapsuleShape capsule, Vector3 position, Quaternion rotation)
    {
        var size = Vector3.Abs(capsule.Object.WorldScale);
        var (axis, length, width) = capsule.Axis switch
        {
            0 => (Vector3.UnitX, size.X, MathF.Max(size.Y, size.Z)),
            2 => (Vector3.UnitZ, size.Z, MathF.Max(size.X, size.Y)),
            _ => (Vector3.UnitY, size.Y, MathF.Max(size.X, size.Z)),
        };
        var radius = capsule.Radius * width;
        var center = position + rotation * (capsule.Center * size);
        var half = rotation * axis * MathF.Max(0, capsule.Height * length / 2 - radius);
        return (center - half, center + half, radius);
    }

    private bool WorldFree(Controller player, Vector3 position, Quaternion rotation)
    {
        var (low, high, radius) = Capsule(player.Capsule, position, rotation);
        foreach (var shape in Physics.OverlapCapsule(low, high, MathF.Max(0.01f, radius - Slimmer)))
        {
            if (shape == leafCollider || player.IsPassable(shape)) continue;
            var other = shape.Object;
            var isInside = Physics.Overlaps(player.Capsule, position, rotation, shape, other.Position, other.Rotation, out _, out var depth);
            if (isInside && depth > Tolerated) return false;
        }
        return true;
    }

    private bool GroundedPosition(Controller player, Quaternion rotation, ref Vector3 position)
    {
        var (low, high, radius) = Capsule(player.Capsule, position, rotation);
        var bottom = MathF.Min(low.Y, high.Y) - radius;
        foreach (var hit in Physics.CastRay(((low + high) / 2) with { Y = bottom + GroundAbove }, -Vector3.Up, GroundReach))
        {
            if (hit.Shape == leafCollider || player.IsPassable(hit.Shape) || hit.Normal.Y < LevelGround) continue;
            position.Y += hit.Point.Y + Lift - bottom;      // they come from above: the first is the highest
            return true;
        }
        return false;
    }
}
