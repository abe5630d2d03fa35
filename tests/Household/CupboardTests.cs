using static Zumel.Tests.FireChores;

namespace Zumel.Tests;

/// <summary>Leaves, drawers, and the wardrobe as a hiding place.</summary>
public sealed class CupboardTests : HouseworkTests
{
    private static SearchableFurniturePart Part(string piece, string name) =>
        Scenes.FindObject(piece)!.Find(name)!.Need<SearchableFurniturePart>();

    private void FaceFront(SceneObject part, float away = 2)
    {
        var middle = part.Need<BoxShape>().Bounds.Center;
        Chores.Face((middle + part.Parent!.Forward * away) with { Y = 0.8f }, middle);
    }

    [Fact]
    public void Every_leaf_and_drawer_opens_by_hand_with_a_sound()
    {
        BeginWork();
        Assert.True(Dad.Body.agent.Warp(new(-4, 0.72f, -16)));      // he stands before his desk
        var parts = Scenes.FindAll<SearchableFurniturePart>();
        Assert.Equal(26, parts.Count);
        Assert.Equal("Открыть дверь", Part("Refrigerator", "LeftDoor").ActionLabel);
        foreach (var part in parts)
        {
            var what = $"{part.Object.Parent!.Name}/{part.Name}";
            FaceFront(part.Object, away: 1.6f);
            Assert.True(Pockets.InteractionTarget == part, $"{what} cannot be aimed at from {Boy.Body.Position}");
            Chores.Use();
            Assert.NotNull(Scenes.FindObject(part.openSound!.Name));
            Game.Seconds(0.5f);
            Assert.True(part.OpenFraction == 1, $"{what} sticks at {part.OpenFraction}");
            Assert.True(Vector3.Dot(part.Need<Shape>().Bounds.Center - part.Object.Parent.Position, part.Object.Parent.Forward) > 0.3f, what);
            part.SetOpen(false);
        }

        var leaves = parts.FindAll(part => part.Motion == SearchableFurniturePart.Movement.Swing);
        foreach (var leaf in leaves) leaf.SetOpen(true);
        Game.Seconds(1);
        Assert.All(leaves, leaf => Assert.Equal(1, leaf.OpenFraction));      // none stands in another's way
    }

    [Fact]
    public void From_above_he_opens_the_drawer_that_he_looks_at()
    {
        BeginWork();
        var lowest = Part("Chest of drawers", "Drawer3");
        FaceFront(lowest.Object, away: 0.5f);
        Assert.Same(lowest, Pockets.InteractionTarget);
    }

    [Fact]
    public void What_lies_in_a_compartment_can_be_taken_only_through_its_open_door()
    {
        BeginWork();
        var door = Part("Сервант", "Compartment2");
        var place = door.Need<Shape>().Bounds.Center - new Vector3(0, 0.3f, 0.2f);
        var key = ItemObjects.Template("cage_key").Object.Spawn(place, Quaternion.Identity);
        FaceFront(door.Object);
        Chores.LookAt(key.Position);
        Chores.Use();
        Assert.Null(Chores.Held);
        Game.Seconds(0.5f);
        Chores.Use();
        Assert.Equal("cage_key", Chores.Held);
    }

    [Theory]
    [InlineData("Сервант", "hammer", 0, 90)]
    [InlineData("KitchenCupboard", ItemIds.Rag, 0.17f, 45)]      // a tip of it hangs over the edge
    public void What_was_laid_into_a_drawer_is_still_there_when_it_is_opened_again(string piece, string id, float aside, float yaw)
    {
        BeginWork();
        var drawer = Part(piece, "Drawer1");
        drawer.SetOpen(true);
        Game.Seconds(0.5f);
        var place = drawer.Need<MeshVisual>().Bounds.Center + drawer.Object.Right * aside;
        var thing = ItemObjects.Template(id).Object.Spawn(place, Rotation.Euler(0, yaw, 0)).Need<InventoryItem>();
        thing.Release(place, thing.Object.Rotation, -Vector3.UnitY);
        Game.Seconds(1);
        var laid = thing.Object.Position;
        drawer.SetOpen(false);
        Game.Seconds(15);
        FaceFront(drawer.Object, away: 1.3f);
        drawer.SetOpen(true);
        Game.Seconds(0.5f);
        Assert.InRange(Vector3.Distance(laid, thing.Object.Position), 0, 0.02f);
        Chores.LookAt(laid);
        Chores.Use();
        Assert.Equal(id, Chores.Held);
    }

    [Fact]
    public void A_drawer_waits_for_the_boy_and_leaves_wait_for_each_other()
    {
        BeginWork();
        var upper = Part("Chest of drawers", "Drawer1");
        FaceFront(upper.Object, away: 0.7f);
        var stood = Boy.Body.Position;
        Chores.Use();
        Game.Seconds(1);
        Assert.InRange(upper.OpenFraction, 0.1f, 0.7f);
        Assert.InRange(Vector3.Distance(stood, Boy.Body.Position), 0, 0.05f);
        FaceFront(upper.Object);
        Assert.Equal(1, upper.OpenFraction);
        Part("Chest of drawers", "Drawer2").SetOpen(true);
        Assert.False(upper.IsOpen);

        var leaf = Part("Сервант", "Compartment1");
        var beside = Part("Сервант", "Compartment2");
        beside.openAngle *= 1.3f;               // as far as into the way of the other
        leaf.SetOpen(true);
        beside.SetOpen(true);
        Game.Seconds(1);
        Assert.Equal((1, 1), (leaf.OpenFraction, beside.OpenFraction));
        leaf.SetOpen(false);
        Game.Seconds(1);
        Assert.InRange(leaf.OpenFraction, 0.1f, 0.9f);
    }

    [Fact]
    public void A_door_moves_the_boy_aside_who_stands_before_it()
    {
        BeginWork();
        var door = Part("Wardrobe", "LeftDoor");
        FaceFront(door.Object, away: 0.5f);
        Chores.Use();
        Game.Until(() => door.OpenFraction == 1, within: 2);
    }

    [Fact]
    public void The_television_cabinet_opens_and_a_look_at_its_back_shuts_the_door_of_that_side()
    {
        BeginWork();
        var cabinet = Scenes.Find<TelevisionCabinetDoors>()!;
        var leaf = cabinet.rightDoor!;
        var shut = leaf.Bounds.Center;
        FaceFront(leaf.Object);
        Chores.Use();
        Game.Seconds(0.6f);
        Assert.True(Vector3.Dot(leaf.Bounds.Center - shut, cabinet.Object.Forward) > 0.4f);
        Assert.Equal(1, cabinet.Target(new(shut + cabinet.Object.Forward, -cabinet.Object.Forward)));
        Assert.Equal(Quaternion.Identity, cabinet.leftDoor!.Object.LocalRotation);
    }

    [Fact]
    public void The_cage_opens_outwards_and_only_when_unlocked()
    {
        BeginWork();
        var door = Scenes.Find<ParrotCageDoor>()!;
        float Distance() => (door.hinge!.Need<Visual>().Bounds.Center - door.Object.Position).Flat.Length();
        var shut = Distance();
        door.Open();
        Game.Seconds(1.1f);
        Assert.Equal(shut, Distance());
        door.UnlockAndOpen();
        Game.Seconds(1.1f);
        Assert.True(Distance() > shut + 0.25f);
    }

    [Fact]
    public void He_walks_into_the_wardrobe_and_his_father_does_not_see_him()
    {
        BeginWork();
        var clothes = Wardrobe.clothes[0];
        var own = clothes.Materials;
        var hint = Wardrobe.Need<WardrobeHideHint>();
        Assert.False(hint.IsVisible);
        foreach (var name in new[] { "LeftDoor", "RightDoor" }) Part("Wardrobe", name).SetOpen(true);
        Chores.Face(AtWardrobe, Wardrobe.OpeningFloor + Vector3.Up * 2);
        Assert.True(Dad.Body.agent.Warp(new(10.6f, 0.72f, -14.8f)));
        Dad.IsEnabled = true;
        Game.Frames();
        Assert.True(hint.IsVisible && Dad.Senses.ClearPlayer());
        RunTimerPreference.SetVisible(true);
        var ahead = Rotation.Angles(Boy.cameraTransform!.Rotation).Y;
        foreach (var aside in (float[])[34, 0])
        {
            Yard.Turn(Game, ahead + aside, -14);
            Game.Frames(2);
            var sign = hint.Object.Below<UiRect>()!.Screen;
            Assert.InRange(sign.Y + sign.Height, 0, TopColumn.LowerEdge(sign.X, sign.X + sign.Width, approach: 1) + 1);     // not behind clock or mood
        }

        Game.Hold(Key.W);
        Game.Until(() => WardrobeHideSpot.IsHidden(Boy), within: 2);
        Assert.False(Dad.Senses.ClearPlayer());
        Game.Seconds(0.6f);
        Game.Release(Key.W);
        Assert.Equal((Wardrobe, 0, false), (WardrobeHideSpot.For(Boy), clothes.Materials[0].Color.A, hint.IsVisible));
        CaptureScenes.SetWardrobeDoors(open: false);
        Game.Seconds(0.6f);
        Assert.Equal(0.22f, clothes.Materials[0].Color.A, 0.01f);
        Assert.False(Walking.Nearest(Boy.Body.Position, 0.5f, out _));      // the father's ways end before it

        Chores.Face(new(9.02f, 0.8f, -19.6f), AtWardrobe);                    // beside it
        Assert.Equal((false, own), (Wardrobe.Occupied, clothes.Materials));
    }
}
