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
            var foot = piece.WallMounted ? floor + piece.Height - 1.2f : floor;
            if (piece.Name != "AtticLadder")
                Solids.Box(solids, piece.Name, new(area.Left, foot, area.Near), new(area.Right, floor + piece.Height, area.Far));
            var model = Models.Place(stand, piece.Name == "Сервант" ? "sideboard" : Models.FileName(piece.Name), place, stand.Rotation, solids);
            if (piece.Name == "Car" && model != null) Park(model, plan.Marker("car", "vehicleRoot").Scale);
        }
    }
    /// <summary>The car is modelled in life size, and snow lies on it only when it stands outside.</summary>
    private static void Park(SceneObject car, float scale)
    {
        car.LocalScale = new(scale);
        foreach (var part in new[] { "Snow", "BonnetSnow" })
            if (car.Find(part) is { } snow) snow.IsEnabled = false;
    }
}
