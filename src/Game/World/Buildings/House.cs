namespace Zumel.World;

/// <summary>The father's house: five rooms in a ring, the attic above them, the porch in its corner.</summary>
internal static class House
{
    private const float FoundationY = -0.4f;        // m
    private const float RoofThickness = 0.25f;      // m
    private const float Overhang = 0.6f;            // m of the roof beyond the walls
    private const float KneeWallTopY = 8;           // m, in the attic
    private const float PostWidth = 0.3f;           // m, of the porch
    private const float FringeHeight = 0.35f;       // m of carved board below the porch roof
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
        Solids.Slab(solids, "Floor", [.. lots, Area.From(porch.Lots[0])], [], FoundationY, place.FloorY);
        Solids.Walls(solids, lots, rooms.Select(r => r.Area), doors, place.FloorY, ceiling);
        LogEnds(solids, lots, ceiling);
        PorchSolids(solids, porch);

        var attic = plan.Room("attic");
        var hatch = Area.From(plan.Marker("hiding", "hatch").Rect!);
        Solids.Slab(solids, "Ceiling", lots, [hatch], ceiling, attic.FloorY);
        Solids.Walls(solids, [main], [attic.Area], [], attic.FloorY, KneeWallTopY);

        var roof = place.Roof!;
        var ridge = main.Middle.Z;
        var south = main.Near - Overhang;
        var north = main.Far + Overhang;
        var width = main.Size.X + 2 * Overhang;
        var top = new Vector3(main.Middle.X, roof.RidgeY, ridge);
        foreach (var eave in new[] { south, north })
            Solids.Beam(solids, "Roof", new(main.Middle.X, roof.EaveY, eave), top, width, RoofThickness);
        foreach (var gable in new[] { main.Left, main.Right - 0.35f })
            Solids.Box(solids, "Gable", new(gable, KneeWallTopY, ridge - 4), new(gable + 0.35f, roof.RidgeY - 2.5f, ridge + 4));
        var lean = lots[1];
        var leanEave = new Vector3(lean.Left - 0.4f, ceiling + 0.2f, lean.Middle.Z);
        var leanTop = new Vector3(main.Left, ceiling + 1.2f, lean.Middle.Z);
        Solids.Beam(solids, "Lean-to roof", leanEave, leanTop, lean.Size.Z + 0.6f, RoofThickness);

        Models.Place(house, "house", Vector3.Zero, Quaternion.Identity, solids);
        foreach (var room in rooms.Append(attic)) Models.PlaceRoom(house, room);
        return house;
    }

    /// <summary>
    /// At the corners the logs cross and stick out, but not where two lots join. Whoever walks against them slides off to his side of the corner.
    /// </summary>
    public static void LogEnds(SceneObject solids, List<Area> lots, float top)
    {
        const float reach = 0.28f;
        foreach (var lot in lots)
            foreach (var x in new[] { lot.Left, lot.Right })
                foreach (var z in new[] { lot.Near, lot.Far })
                {
                    var corner = new Vector3(x, FoundationY, z);
                    if (lots.Exists(other => other != lot && other.Grown(reach).Contains(corner))) continue;
                    Solids.Round(new SceneObject("Log ends", solids) { Position = corner }, reach, top - FoundationY);
                }
    }

    private static void PorchSolids(SceneObject solids, PlannedPlace porch)
    {
        var deck = Area.From(porch.Lots[0]);
        var roofLow = new Vector3(deck.Left - 0.3f, porch.RoofY - FringeHeight, deck.Near);
        Solids.Box(solids, "Porch roof", roofLow, new(deck.Right, porch.RoofY + 0.2f, deck.Far + 0.3f));
        var railTop = porch.FloorY + 1.6f;
        var post = new SceneObject("Porch post", solids) { Position = new(deck.Left + PostWidth / 2, porch.FloorY, deck.Far - PostWidth / 2) };
        Solids.Round(post, PostWidth / 2, railTop - porch.FloorY);
        // As broad as the post: whoever slides along the rail must not be held where it ends.
        Solids.Box(solids, "Porch rail", new(post.Position.X, porch.FloorY, deck.Far - PostWidth), new(deck.Right, railTop, deck.Far));

        var steps = porch.Steps!;
        var area = Area.From(steps.Rect);
        var tread = area.Size.X / steps.Rises.Length;
        for (var i = 0; i < steps.Rises.Length; i++)
        {
            var roundTheEnd = (steps.Rises.Length - 1 - i) * tread;     // or he would stick beside them
            var low = new Vector3(area.Left + i * tread, FoundationY, area.Near);
            Solids.Box(solids, "Step", low, new(area.Right, steps.Rises[i], area.Far + roundTheEnd));
        }
    }
}
