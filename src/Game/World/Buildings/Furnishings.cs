namespace Zumel.World;

/// <summary>The furniture of all rooms.</summary>
internal static class Furnishings
{
    public static void Build(Scene scene, Plan plan)
    {
        var all = scene.Create("Furniture");
        foreach (var piece in plan.Furniture)
        {
            var floor = plan.Room(piece.Room).FloorY;
            var area = piece.Area;
            var place = area.Middle with { Y = floor };
            var stand = new SceneObject(piece.Name, all);
            stand.Place(place, Rotation.Euler(0, piece.Yaw, 0));

            var solids = new SceneObject("Solids", stand);
            if (piece.Name == "AtticLadder") Solids.Beam(solids, piece.Name, place with { Z = area.Near }, new(place.X, floor + piece.Height, area.Far), area.Size.X, 0.15f);
            else if (piece.SeatTop > 0) Seat(solids, piece, floor);
            else Solids.Box(solids, piece.Name, new(area.Left, piece.WallMounted ? floor + piece.Height - 1.2f : floor, area.Near), new(area.Right, floor + piece.Height, area.Far));
            var model = Models.Place(stand, piece.Name == "Сервант" ? "sideboard" : Models.FileName(piece.Name), place, stand.Rotation, solids);
            if (piece.Name == "AtticLadder" && model != null) BreakRungs(model);
            if (piece.Name == "Car" && model != null) Park(model, plan.Marker("car", "vehicleRoot").Scale);
        }
    }

    /// <summary>One can stand on it, and behind that is its back.</summary>
    private static void Seat(SceneObject solids, Furnishing piece, float floor)
    {
        const float backThickness = 0.45f;
        var stand = solids.Parent!;
        var size = piece.Area.Size;
        var front = Vector3.Abs(stand.Forward);
        var aside = Vector3.Abs(stand.Right);
        var depth = Vector3.Dot(size, front);
        var width = Vector3.Dot(size, aside);
        var rear = piece.Area.Middle - stand.Forward * ((depth - backThickness) / 2);
        var reach = front * (backThickness / 2) + aside * (width / 2);
        Solids.Box(solids, piece.Name, new(piece.Area.Left, floor, piece.Area.Near), new(piece.Area.Right, floor + piece.SeatTop, piece.Area.Far));
        Solids.Box(solids, piece.Name, (rear - reach) with { Y = floor }, (rear + reach) with { Y = floor + piece.Height });
    }

    /// <summary>The ladder holds every rung three times: broken, as a hint, and mended.</summary>
    private static void BreakRungs(SceneObject ladder)
    {
        foreach (var rung in ladder.AllBelow<MeshVisual>(inactiveToo: true))
            if (rung.Object.Name.StartsWith("Rung") || rung.Object.Name.StartsWith("GhostRung")) rung.Object.IsEnabled = false;
    }

    /// <summary>The car is modelled in life size, and snow lies on it only when it stands outside.</summary>
    private static void Park(SceneObject car, float scale)
    {
        car.LocalScale = new(scale);
        foreach (var part in new[] { "Snow", "BonnetSnow" })
            if (car.Find(part) is { } snow) snow.IsEnabled = false;
    }
}
