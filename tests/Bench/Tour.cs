namespace Zumel.Tests.Bench;

/// <summary>Looks about the estate with the boy's eyes: in every room, and wherever one can stand in the open.</summary>
internal static class Tour
{
    private const float EyeHeight = 2.3f;       // metres

    /// <summary>Puts an eye into each view in turn, and names it. Spacing: metres between two places in the open.</summary>
    public static IEnumerable<(string Name, bool HasMoved)> Views(float spacing, int directions)
    {
        var eye = Scenes.Active.Create("Tour");
        eye.Add(new Camera { Order = int.MaxValue, FieldOfView = Camera.Main!.FieldOfView });
        foreach (var place in Places(spacing))
            for (var turn = 0; turn < 360; turn += 360 / directions)
            {
                eye.Place(place + Vector3.Up * EyeHeight, Rotation.Euler(0, turn, 0));
                yield return (FormattableString.Invariant($"at {place.X:0.0}, {place.Y:0.0}, {place.Z:0.0}, turned by {turn}"), turn == 0);
            }
        eye.Destroy();
    }

    private static IEnumerable<Vector3> Places(float spacing)
    {
        foreach (var room in Plan.Estate.Rooms) yield return room.Area.Middle with { Y = room.FloorY };

        var yard = Area.From(Plan.Estate.Yard.FenceRect);
        var (across, along) = (MathF.Round(yard.Size.X / spacing), MathF.Round(yard.Size.Z / spacing));
        for (var x = 0; x <= across; x++)
            for (var z = 0; z <= along; z++)
            {
                var wanted = new Vector3(yard.Left, 0, yard.Near) + yard.Size * new Vector3(x / across, 0, z / along);
                if (Walking.Nearest(wanted, within: 3, out var place)) yield return place;
            }
    }
}
