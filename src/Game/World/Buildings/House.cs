namespace Zumel.World;

/// <summary>The father's house: five rooms in a ring, the attic above them, the porch in its corner.</summary>
internal static class House
{
    private const float Foundation = -0.4f;
    private const float RoofThickness = 0.25f;
    private const float Overhang = 0.6f;
    private const float KneeTop = 8;
    private const float Fringe = 0.35f;
    private static readonly string[] groundFloor = ["hall", "living", "kitchen", "greenRoom", "boyRoom"];

    public static SceneObject Build(Scene scene, Plan plan)
    {
        var house = scene.Create("Дачный дом");
        var place = plan.Place("house");
        var porch = plan.Place("porch");
        var lots = place.Lots.Select(Area.From).ToList();
        var rooms = groundFloor.Select(plan.Room).ToList();
        var doors = plan.Doors.Where(d => d.Rooms.Intersect(groundFloor).Any());
        var main = lots[0];
        var ceiling = place.CeilingY;

        var solids = new SceneObject("House solids", house);
        Solids.Slab(solids, "Floor", [.. lots, Area.From(porch.Lots[0])], [], Foundation, place.FloorY);
        Solids.Walls(solids, lots, rooms.Select(r => r.Area), doors, place.FloorY, ceiling);
        foreach (var lot in lots) LogEnds(solids, lot, ceiling);
        PorchSolids(solids, porch);

        var attic = plan.Room("attic");
        var hatch = plan.Piece("AtticLadder").Area;
        Solids.Slab(solids, "Ceiling", lots, [hatch], ceiling, attic.FloorY);
        Solids.Walls(solids, [main], [attic.Area], [], attic.FloorY, KneeTop);

        var roof = place.Roof!;
        var ridge = main.Middle.Z;
        var south = main.Near - Overhang;
        var north = main.Far + Overhang;
        var width = main.Size.X + 2 * Overhang;
        foreach (var eave in new[] { south, north })
            Solids.Beam(solids, "Roof", new(main.Middle.X, roof.EaveY, eave), new(main.Middle.X, roof.RidgeY, ridge), width, RoofThickness);
        foreach (var gable in new[] { main.Left, main.Right - 0.35f })
            Solids.Box(solids, "Gable", new(gable, KneeTop, ridge - 4), new(gable + 0.35f, roof.RidgeY - 2.5f, ridge + 4));
        var lean = lots[1];
        Solids.Beam(solids, "Lean-to roof", new(lean.Left - 0.4f, ceiling + 0.2f, lean.Middle.Z), new(main.Left, ceiling + 1.2f, lean.Middle.Z),
            lean.Size.Z + 0.6f, RoofThickness);

        Models.Place(house, "house", Vector3.Zero, Quaternion.Identity, solids);
        foreach (var room in rooms.Append(attic)) Models.PlaceRoom(house, room);
        return house;
    }

    /// <summary>At the corners the logs cross and stick out.</summary>
    public static void LogEnds(SceneObject solids, Area lot, float top)
    {
        const float reach = 0.32f;
        foreach (var x in new[] { lot.Left, lot.Right })
            foreach (var z in new[] { lot.Near, lot.Far })
                Solids.Box(solids, "Log ends", new(x - reach, Foundation, z - reach), new(x + reach, top, z + reach));
    }

    private static void PorchSolids(SceneObject solids, PlannedPlace porch)
    {
        var deck = Area.From(porch.Lots[0]);
        Solids.Box(solids, "Porch roof", new(deck.Left - 0.3f, porch.RoofY - Fringe, deck.Near), new(deck.Right, porch.RoofY + 0.2f, deck.Far + 0.3f));
        Solids.Box(solids, "Porch rail", new(deck.Left, porch.FloorY, deck.Far - 0.15f), new(deck.Right, porch.FloorY + 1.6f, deck.Far));

        var steps = porch.Steps!;
        var area = Area.From(steps.Rect);
        Solids.Box(solids, "Porch rail", new(deck.Left, porch.FloorY, area.Far), new(deck.Left + 0.15f, porch.FloorY + 1.6f, deck.Far));
        for (var i = 0; i < steps.Rises.Length; i++)
            Solids.Box(solids, "Step", new(area.Left + i * area.Size.X / steps.Rises.Length, Foundation, area.Near), new(area.Right, steps.Rises[i], area.Far));
    }
}
