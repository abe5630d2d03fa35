namespace Zumel.Tests;

/// <summary>The boy looks at things, not into them.</summary>
public sealed class EyeRoomTests
{
    private const float EyeHeight = 2.3f;       // m
    private const float TooNear = 0.07f;        // m from his eye
    private const float Apart = 0.12f;          // m between the points of a surface that are tried
    private const float BesideDoor = 1;         // m: there hang curtains of beads, through which he walks
    private const float LowestRoof = 3;         // m
    private const float JumpHeight = 1.5f;      // m
    private const float Skin = 0.01f;           // m by which he is slimmer: he may touch things
    private const float Lift = 0.05f;           // m by which he keeps off the ground

    // Through them he may jump: each is as thin as a finger.
    private static readonly string[] twigs = ["Apple", "Birch"];


    [Fact]
    public void Wherever_he_walks_or_jumps_nothing_reaches_into_his_eye()
    {
        using var yard = new Yard();
        var fence = Area.From(Plan.Estate.Yard.FenceRect);
        var caught = new HashSet<string>();
        foreach (var seen in Scenes.FindAll<MeshVisual>())
        {
            if (seen.Mesh is not { } mesh || !fence.Contains(seen.Bounds.Center) || seen.Materials.Any(material => material.IsSeeThrough)) continue;
            if (twigs.Contains(seen.Name)) continue;
            if (seen.Above<Controller>() != null || seen.Above<InventoryItem>() != null) continue;
            var points = Array.ConvertAll(mesh.Points, point => Vector3.Transform(point, seen.Object.ToWorld));
            foreach (var faces in mesh.Faces)
                for (var i = 0; i + 2 < faces.Length; i += 3)
                    if (PlaceBefore(points[faces[i]], points[faces[i + 1]], points[faces[i + 2]], yard.Boy) is { } place)
                    {
                        caught.Add($"{seen.Object.Parent?.Name}/{seen.Name} at {place}");
                        break;
                    }
        }
        Assert.True(caught.Count == 0, string.Join('\n', caught));
    }

    /// <summary>Where he would have a triangle in his eye.</summary>
    private Vector3? PlaceBefore(Vector3 a, Vector3 b, Vector3 c, Controller boy)
    {
        var steps = 1 + (int)(MathF.Max(Vector3.Distance(a, b), Vector3.Distance(a, c)) / Apart);
        for (var i = 0; i <= steps; i++)
            for (var j = 0; i + j <= steps; j++)
            {
                var feet = a + ((b - a) * i + (c - a) * j) / steps - Vector3.Up * EyeHeight;
                if (Walking.Nearest(feet, TooNear, out var place) && CanStand(boy, place)) return place;
                var jump = Vector3.Up * (feet.Y - FloorBelow(feet));
                if (jump.Y < TooNear || jump.Y > JumpHeight || !Walking.Nearest(feet - jump, TooNear, out place)) continue;
                if (CanStand(boy, place + jump)) return place + jump;
            }
        return null;
    }

    private static float FloorBelow(Vector3 feet) =>
        Plan.Estate.RoomAt(feet)?.FloorY ?? Ground.Under(feet, Plan.Estate).Y;

    private bool CanStand(Controller boy, Vector3 place)
    {
        if (place.Y > LowestRoof && Plan.Estate.RoomAt(place) == null) return false;
        if (Plan.Estate.Doors.Any(door => (new Vector3(door.Centre[0], 0, door.Centre[^1]) - place.Flat).Length() < BesideDoor)) return false;
        var radius = boy.Capsule.Radius - Skin;
        var touched = Physics.OverlapCapsule(place + Vector3.Up * (radius + Lift), place + Vector3.Up * (boy.Capsule.Height - radius), radius, layers: ~0);
        return touched.ToArray().All(boy.IsPassable);
    }
}
