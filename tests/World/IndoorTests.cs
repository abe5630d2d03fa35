namespace Zumel.Tests;

/// <summary>What opens, turns or is carried indoors is there, under its name and where the plan wants it.</summary>
public sealed class IndoorTests
{
    private static readonly (string Piece, string Parts)[] hinged =
    [
        ("TelevisionCabinet", "LeftDoor RightDoor"),
        ("Сервант", "Compartment1 Compartment2 Compartment3 Compartment4 GlassDoor1 GlassDoor2 GlassDoor3"),
        ("House stove", "FireDoor"),
        ("Kitchen cupboard", "LeftDoor RightDoor"),
        ("Hall chest", "LeftDoor RightDoor"),
        ("Wardrobe", "LeftDoor RightDoor"),
        ("BathStove", "FireboxDoor AshDoor"),
        ("Parrot cage", "Door"),
    ];

    private static readonly (string Piece, string Parts)[] named =
    [
        ("Car", "Body_LOD0 FrontLeft_LOD0 HoodHinge DriverBackHinge FrontLeftHinge FrontRightHinge RearLeftHinge RearRightHinge"),
        ("Car", "FrontLeftWheel FrontRightWheel RearLeftWheel RearRightWheel"),
        ("BorschtPot", "LeftHandle RightHandle Soup Water Potato5 Cabbage1 Beetroot2 Onion2 Carrot3"),
        ("AtticLadder", "Rung10 BrokenRung10 GhostRung10"),
        ("Wardrobe", "Clothes"),
        ("RoomRoot", "EntryDoor SteamDoor"),
        ("Toilet_Body_Mesh", "Toilet_Door ToiletSeat"),
        ("Inside of steamRoom", "Mercury Lamp1"),
    ];

    private static TestGame Estate()
    {
        var game = new TestGame(new() { Scene = DaruzScene.Name, Draws = false });
        game.Frames(2);
        return game;
    }

    private static SceneObject Part(string piece, string name) =>
        Scenes.Active.Find(piece)?.Find(name) ?? throw new InvalidDataException($"{piece} has no part {name}.");

    private static void Near(Vector3 wanted, Vector3 found, float metres, string what) =>
        Assert.True(Vector3.Distance(wanted, found) <= metres, $"{what} is at {found}, the plan says {wanted}.");

    [Fact]
    public void Every_window_has_its_panorama() =>
        Assert.All(Windows.Outlooks(Plan.Estate), window => Assert.NotNull(Resources.Load<Texture>(window.Picture)));

    [Fact]
    public void Every_mirror_shows_its_room()
    {
        using var game = Estate();
        var mirrors = Mirrors.Hung(Scenes.Active, Plan.Estate).Select(hung => hung.Mirror).ToArray();
        Assert.Equal(["hall", "attic"], mirrors.Select(mirror => mirror.Room));
        Assert.All(mirrors, mirror => Assert.NotNull(Resources.Load<Texture>(mirror.Picture)));
    }

    [Fact]
    public void Moving_parts_have_their_names_and_pivots()
    {
        using var game = Estate();
        var plan = Plan.Estate;
        foreach (var (piece, parts) in named)
            foreach (var name in parts.Split(' ')) Part(piece, name);
        foreach (var (piece, parts) in hinged)
            foreach (var name in parts.Split(' '))
            {
                var leaf = Part(piece, name).Need<MeshVisual>().Mesh!.Bounds;
                Assert.True(MathF.Abs(leaf.Center.X) > 0.45f * leaf.Size.X, $"{piece}/{name} does not turn about its edge.");
            }

        foreach (var (piece, spot) in plan.Markers["passwordNoteDrawers"]) Near(spot.Position, Part(piece, "Drawer1").Position, 1, piece + "/Drawer1");
        foreach (var (name, spot) in plan.Markers["keySpawnPoints"])
            Near(spot.Position, Part("Сервант", "C" + name[1..]).Need<MeshVisual>().Bounds.Center, 0.55f, name);
        Near(plan.Marker("hiding", "ladderBottom").Position, Part("AtticLadder", "bottom").Position, 0.05f, "The foot of the ladder");
        Near(plan.Marker("hiding", "ladderCrest").Position, Part("AtticLadder", "crest").Position, 0.05f, "The head of the ladder");
        Near(plan.Marker("car", "carRadio").Position, Part("Car", "Radio").Position, 0.05f, "The radio");
        Near(plan.Marker("car", "doorHandle").Position, Part("Car", "FrontLeft_LOD0").Need<MeshVisual>().Bounds.Center, 0.8f, "The driver's door");
        Assert.False(Part("AtticLadder", "Rung1").IsEnabled);
    }

    [Fact]
    public void Every_item_has_a_model_an_icon_and_a_view_in_the_hand()
    {
        using var game = Estate();
        var icons = Resources.LoadAll<Sprite>("icons").Select(icon => icon.Name).ToHashSet();
        var held = Scenes.FindAll<InventoryHeldView>(inactiveToo: true).SelectMany(view => view.itemIds).ToHashSet();
        foreach (var kind in ItemKind.All)
        {
            Assert.NotNull(ItemObjects.Template(kind.Id).Object.Below<MeshVisual>(inactiveToo: true));
            foreach (var id in new[] { kind.Id, kind.FilledId ?? kind.Id })
                Assert.True(icons.Contains(id) && held.Contains(id), $"{id} has no icon or is not seen in the hand.");
        }
    }
}
