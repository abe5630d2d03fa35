namespace Zumel.World;

/// <summary>Everything with a roof but the house, and the small fixed things of the yard.</summary>
internal static class Buildings
{
    private const float FoundationY = -0.3f;        // m
    private const float WallThickness = 0.2f;       // m
    private const float RoofThickness = 0.3f;       // m
    private const float BenchDepth = 0.8f;          // m
    private const float Overhang = 0.8f;            // m of a roof beyond its walls
    private const float GazeboEavesY = 3.55f;       // m
    private const float MostLean = 9;               // degrees, of a stake
    private const float SmallestStake = 0.028f;     // of the picture's height: those farther off are left out
    private const int StakeKinds = 3;
    private const float RagTurn = 45;               // degrees from straight off the path: seen by who comes along it, and by who comes towards it
    private const float GazeboRailHeight = 0.7f;    // m: lower than it looks, so that whoever jumps gets over it

    public static void Build(Scene scene, Plan plan)
    {
        var yard = scene.Create("Yard buildings");
        foreach (var id in new[] { "bath", "woodshed", "garage" }) Roofed(yard, plan, plan.Place(id));
        Gazebo(yard, plan.Place("gazebo"));
        Outhouse(yard, plan, plan.Place("outhouse"));
        foreach (var id in new[] { "well", "kennel", "brazier", "cellar", "festiveTree", "chopping", "garden" })
            Begin(yard, plan.Place(id));
        foreach (var block in plan.Blocks.Concat(plan.Scenery))
            if (block.Size != null) Solids.Block(yard, block);

        var tree = plan.Marker("santa", "TreeRoundDance");
        Models.Place(yard, "square_tree", tree.Position, tree.Rotation);
        foreach (var beyond in new[] { "festive_square", "village_street" }) Models.Place(yard, beyond, Vector3.Zero, Quaternion.Identity);

        foreach (var thing in plan.Scenery)
            if (thing.Rect != null) River(yard, Area.From(thing.Rect));
            else if (Models.Place(yard, Models.FileName(thing.Name), thing.Position, thing.Rotation) is { } model)
                model.LocalScale = new(thing.Scale);
        Stakes(yard, plan);
    }

    /// <summary>Flags beside the paths, so that they are found under the snow. Each leans its own way.</summary>
    private static void Stakes(SceneObject yard, Plan plan)
    {
        var dice = new Dice(7);
        foreach (var (number, stake) in plan.Stakes.Index())
        {
            var place = Ground.Under(new(stake[0], 0, stake[1]), plan);
            var lean = Rotation.Euler(dice.Range(-MostLean, MostLean), stake[2] + RagTurn, dice.Range(-MostLean, MostLean));
            if (Models.Place(yard, $"path_stake_{1 + number % StakeKinds}", place, lean) is { } model)
                model.Add(new DetailGroup { Visuals = [.. model.AllBelow<MeshVisual>(inactiveToo: true)], Levels = [SmallestStake] });
        }
    }

    /// <summary>Ice between low dunes, far behind the hill.</summary>
    private static void River(SceneObject yard, Area bed)
    {
        var river = new SceneObject("Frozen river", yard) { Position = bed.Middle };
        var ice = new Material { Name = "ice", Color = Color.Hex("6fa3c4"), Smoothness = 0.8f };
        river.Add(new MeshVisual { Mesh = Mesh.Box(bed.Size with { Y = 0.5f }), Materials = [ice] });
    }

    /// <summary>Its frame, named and scaled as the plan says, with its model in it.</summary>
    private static SceneObject Begin(SceneObject yard, PlannedPlace place)
    {
        var building = new SceneObject(place.Object != "" ? place.Object : place.Id, yard);
        building.Place(place.Position, place.Rotation);
        building.LocalScale = new(place.Scale);
        Models.Place(building, Models.FileName(place.Id), place.Position, place.Rotation)?.LocalScale = new(1 / place.Scale);
        return building;
    }

    private static void Roofed(SceneObject yard, Plan plan, PlannedPlace place)
    {
        var building = Begin(yard, place);
        var lot = Area.From(place.Lots[0]);
        var rooms = plan.Rooms.Where(r => r.Place == place.Id).ToList();
        var doors = plan.Doors.Where(d => d.Rooms.Intersect(rooms.Select(r => r.Id)).Any());

        var solids = new SceneObject(building.Name + " solids", yard);
        Solids.Slab(solids, "Floor", [lot], [], FoundationY, place.FloorY);
        Solids.Walls(solids, [lot], rooms.Select(r => r.Area), doors, place.FloorY, place.CeilingY);
        Solids.Slab(solids, "Roof", [lot.Grown(Overhang)], [], place.CeilingY, place.CeilingY + RoofThickness);
        if (place.Id == "bath") House.LogEnds(solids, [lot], place.CeilingY);
        if (place.Id == "woodshed") return;         // open in front: it has no light of its own
        foreach (var room in rooms) Models.PlaceRoom(yard, room);
    }

    private static void Gazebo(SceneObject yard, PlannedPlace place)
    {
        var gazebo = Begin(yard, place);
        var lot = Area.From(place.Lots[0]);
        var inside = lot.Grown(-WallThickness);
        var doorHalf = 0.9f;
        var railTop = place.FloorY + GazeboRailHeight;
        var entrance = new Area(lot.Left - 1, lot.Middle.Z - doorHalf, lot.Left + 1, lot.Middle.Z + doorHalf);

        var solids = new SceneObject(gazebo.Name + " solids", yard);
        Solids.Slab(solids, "Floor", [lot], [], FoundationY, place.FloorY);
        Solids.Slab(solids, "Rail", [lot], [inside, entrance], place.FloorY, railTop);
        var benches = lot with { Left = lot.Left + 1.2f };
        var between = new Area(lot.Left, lot.Near + BenchDepth, lot.Right - BenchDepth, lot.Far - BenchDepth);
        Solids.Slab(solids, "Benches", [benches], [between], place.FloorY, place.FloorY + 0.71f);
        Solids.Slab(solids, "Roof", [lot.Grown(Overhang)], [], GazeboEavesY, place.CeilingY + RoofThickness);
    }

    private static void Outhouse(SceneObject yard, Plan plan, PlannedPlace place)
    {
        const float ceiling = 4.35f;
        var outhouse = Begin(yard, place);
        var lot = Area.From(place.Lots[0]);
        var solids = new SceneObject(outhouse.Name + " solids", yard);
        Solids.Slab(solids, "Floor", [lot], [], FoundationY, place.FloorY);
        Solids.Walls(solids, [lot], [lot.Grown(-WallThickness)], plan.Doors.Where(d => d.Name == "Toilet_Door"), place.FloorY, ceiling);
        Solids.Slab(solids, "Roof", [lot.Grown(0.2f)], [], ceiling, ceiling + RoofThickness);
        Solids.Slab(solids, "Seat", [lot with { Right = lot.Left + 1.27f }], [], place.FloorY, 0.93f);
    }
}
