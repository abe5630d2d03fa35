namespace Zumel.Tests;

/// <summary>The house's own doors, used by hand.</summary>
public sealed class DoorTests : IDisposable
{
    private readonly Yard yard = new();
    private readonly VillageDoor front = Scenes.FindAll<VillageDoor>().Find(door => door.Name == "HouseFrontDoor")!;

    public void Dispose() => yard.Dispose();

    [Fact]
    public void He_opens_it_with_his_hand_walks_through_and_closes_it()
    {
        yard.Stand(new(-6.1f, 0.8f, -11.2f), 180);
        yard.LookAt(new(-6.1f, 2.2f, -12.8f));
        Assert.Equal(front, yard.Pockets.InteractionTarget);
        Assert.Equal("Открыть дверь", front.ActionLabel);
        yard.Game.Press(Key.E);
        yard.Game.Until(() => front.OpenFraction == 1, within: 1);
        yard.Game.Frames(2);
        Assert.InRange(Rotation.Angle(front.Object.Rotation, Quaternion.Identity), 90, 93);     // then there is the wall
        yard.LookAlong(180, 0);
        Assert.InRange(yard.Walk(1.4f), 3.5f, 4.5f);

        yard.Stand(new(-5.2f, 0.8f, -14), 270);
        yard.LookAt(front.Need<Shape>().Bounds.Center);
        yard.Game.Frames();
        Assert.Equal(front, yard.Pockets.InteractionTarget);
        yard.Game.Press(Key.E);
        yard.Game.Until(() => front.CurrentAngle == 0, within: 2);
        yard.Stand(new(-6.1f, 0.8f, -15), 0);
        Assert.InRange(yard.Walk(2), 1, 1.9f);      // shut is shut
    }

    [Theory]
    [InlineData(-6.1f, -13.6f, true)]           // in the swing of the leaf, with room behind him
    [InlineData(-6.1f, -13.6f, false)]          // and with none
    public void It_never_pins_him(float x, float z, bool hasRoom)
    {
        yard.Stand(new(x, 0.8f, z), 0);
        if (!hasRoom)
        {
            foreach (var side in new[] { -1, 1 }) yard.Block(new(x, 2, z + side * 0.75f), new(4, 4, 0.3f));
            foreach (var side in new[] { -1, 1 }) yard.Block(new(x + side * 0.75f, 2, z), new(0.3f, 4, 1.3f));
            yard.Game.Frames();
        }
        front.Open();
        yard.Game.Seconds(2);
        Assert.Equal(hasRoom, front.OpenFraction == 1);
        Assert.False(Physics.Overlaps(yard.Boy.Capsule, yard.Boy.Body.Position, yard.Boy.Body.Rotation, front.Need<Shape>(),
            front.Object.Position, front.Object.Rotation, out _, out var depth) && depth > 0.02f, $"{depth}");
        if (hasRoom) return;
        yard.Boy.Body.Position += new Vector3(0, 0, 3);     // he has gone
        yard.Game.Until(() => front.OpenFraction == 1, within: 2);
    }

    [Fact]
    public void A_shovel_at_his_feet_does_not_keep_him_from_giving_way()
    {
        var door = Scenes.FindAll<VillageDoor>().Find(door => door.Name == "SteamDoor")!;
        var place = new Vector3(-35.6f, 0.3f, 6.88f);
        yard.Stand(place, 0);
        yard.Give("snow_shovel");
        yard.LookAt(place + new Vector3(-0.3f, 0, 0.8f));
        yard.Game.Press(Key.G);
        yard.Game.Seconds(1);
        yard.Stand(place, 0);
        door.Open();
        yard.Game.Until(() => door.OpenFraction == 1, within: 2);
    }

    [Fact]
    public void It_pushes_him_round_its_end_and_not_into_the_corner()
    {
        var door = Scenes.FindAll<VillageDoor>().Find(door => door.Name == "KitchenBoyDoor")!;
        yard.Stand(new(8.7f, 0.8f, -13.6f));
        yard.Game.Frames(5);
        door.Open();
        while (door.OpenFraction < 1)
        {
            var eye = Camera.Main!.Object.Position;
            yard.Game.Frames();
            Assert.InRange(Vector3.Distance(Camera.Main.Object.Position, eye), 0, 0.15f);
        }
        Assert.InRange((yard.Place - door.Object.Position).Flat.Length(), 1.9f, 2.2f);
    }

    [Theory, InlineData(0.02f), InlineData(0.1f)]
    public void Nobody_is_held_behind_the_open_garage_gate(float frame)
    {
        var leaf = Scenes.FindAll<VillageDoor>().Find(door => door.Name == "GateLeft")!;
        foreach (var x in (float[])[47.8f, 48.8f, 49.8f])
            foreach (var z in (float[])[-2.9f, -2.2f, -1.4f])
            {
                yard.Stand(new(x, 0.4f, z));
                leaf.Open();
                yard.Game.Frames((int)(3 / frame), frame);
                yard.LookAlong(0, 0);
                yard.Walk(2.5f);
                Assert.True(yard.Place.Z > -0.5f, $"From {x}, {z} he only got to {yard.Place}");
                leaf.Close();
                yard.Game.Seconds(2.5f);
            }
    }

    [Theory, InlineData(0.02f), InlineData(0.1f)]
    public void The_garage_gate_never_shuts_on_him_and_lets_him_out_again(float frame)
    {
        Scenes.Find<DadLeisureAI>()!.IsEnabled = false;
        var leaves = Scenes.FindAll<VillageDoor>().FindAll(door => door.Name is "GateLeft" or "GateRight");
        for (var times = 0; times < 2; times++)
            foreach (var start in (Vector3[])[new(45, 0.3f, -3.4f), new(46.8f, 0.3f, -3.5f), new(45.5f, 0.3f, -2.2f), new(47.6f, 0.3f, -1.9f), new(43.4f, 0.3f, -4.2f)])
            {
                foreach (var leaf in leaves) leaf.Open();
                yard.Game.Frames((int)(3 / frame), frame);
                yard.Stand(start);
                foreach (var leaf in leaves) leaf.Close();
                for (var passed = 0f; passed < 3; passed += frame)
                {
                    yard.Game.Frames(1, frame);
                    foreach (var leaf in leaves)
                        Assert.False(Physics.Overlaps(yard.Boy.Capsule, yard.Place, yard.Boy.Body.Rotation, leaf.leafCollider!,
                            leaf.Object.Position, leaf.Object.Rotation, out _, out var depth) && depth > 0.05f, $"{start}: {leaf.Name} is {depth} m in him at {yard.Place}");
                }
                Assert.True(leaves.TrueForAll(leaf => leaf.CurrentAngle == 0), $"{start}: he holds it up at {yard.Place}");
                if (yard.Place.Z > -3.5f) continue;

                yard.Stand(new(45.8f, 0.2f, -4.9f));
                yard.LookAt(new(45.8f, 1.8f, -3.5f));
                Assert.Equal(("E (Открыть)", "E — Открыть ворота"), (yard.Pockets.Prompt, yard.Pockets.PromptKeys));
                yard.Game.Press(Key.E);
                yard.Game.Frames((int)(2 / frame), frame);
                yard.LookAlong(0, 0);
                yard.Walk(2);
                Assert.True(yard.Place.Z > -2, $"{start}: he only gets to {yard.Place}");
            }
    }

    [Theory, InlineData(0.02f), InlineData(0.1f)]
    public void A_door_that_closes_on_him_moves_him_or_waits(float frame)
    {
        Scenes.Find<DadLeisureAI>()!.IsEnabled = false;
        foreach (var name in (string[])["HouseFrontDoor", "HallLivingDoor", "KitchenBoyDoor", "HallGreenDoor"])
        {
            var door = Scenes.FindAll<VillageDoor>().Find(door => door.Name == name)!;
            Assert.True(door.GetClosedDoorway(out var middle, out var through, out _));
            foreach (var aside in (float[])[0, 0.5f, -0.5f, 0])
            {
                door.Open();
                yard.Game.Frames((int)(2 / frame), frame);
                yard.Stand(middle with { Y = 0.8f } + through * aside);
                door.Close();
                for (var passed = 0f; passed < 2; passed += frame)
                {
                    yard.Game.Frames(1, frame);
                    Assert.False(Physics.Overlaps(yard.Boy.Capsule, yard.Place, yard.Boy.Body.Rotation, door.leafCollider!,
                        door.Object.Position, door.Object.Rotation, out _, out var depth) && depth > 0.05f, $"{name}, {aside}: {depth} m in him at {yard.Place}");
                }
                if (door.CurrentAngle > 0) yard.Stand(new(-12, 0.3f, 0));       // it waits until he has gone
                yard.Game.Until(() => door.CurrentAngle == 0, within: 2);
            }
        }
    }

    // Looking at where he wants to go, twice a second.
    [Theory, InlineData(0.0167f), InlineData(0.04f), InlineData(0.1f)]
    public void With_all_doors_open_he_walks_straight_from_each_door_of_a_room_to_the_next(float frame)
    {
        Scenes.Find<DadLeisureAI>()!.IsEnabled = false;
        var doors = Scenes.FindAll<VillageDoor>();
        var stuck = new List<string>();
        foreach (var (x, names) in (ReadOnlySpan<(float, string[])>)
        [
            (-3, ["HouseFrontDoor", "HallLivingDoor", "HallGreenDoor"]),
            (4, ["HallGreenDoor", "GreenBoyDoor"]),
            (10, ["GreenBoyDoor", "KitchenBoyDoor"]),
        ])
            foreach (var (from, to) in from a in names from b in names where a != b select (a, b))
            {
                var (start, inwards) = DoorOf(from);
                var (end, back) = DoorOf(to);
                yard.Stand(start with { Y = 0.8f } + inwards * 0.2f);
                yard.Game.Hold(Key.W);
                for (var i = 0; i < 5 / frame && !IsThrough(); i++)
                {
                    var aim = Vector3.Dot(yard.Place - end, back) > 0.3f ? end : end - back;
                    if (i % (int)(0.5f / frame) == 0) Yard.Turn(yard.Game, Rotation.Angles(Rotation.Look((aim - yard.Place).Flat)).Y, 0);
                    yard.Game.Frames(1, frame);
                }
                yard.Game.Release(Key.W);
                if (!IsThrough()) stuck.Add($"{from} to {to}: {yard.Place}");

                bool IsThrough() => Vector3.Dot(yard.Place - end, back) < -0.4f;

                (Vector3 Middle, Vector3 Inwards) DoorOf(string name)
                {
                    var door = doors.Find(door => door.Name == name)!;
                    door.Open();
                    yard.Game.Until(() => door.OpenFraction == 1);
                    Assert.True(door.GetClosedDoorway(out var middle, out var normal, out _));
                    return (middle, Vector3.Dot(new Vector3(x, 0, -16.8f) - middle, normal) > 0 ? normal : -normal);
                }
            }
        Assert.True(stuck.Count == 0, string.Join('\n', stuck));
    }

    [Fact]
    public void It_does_not_set_a_jumper_down_on_the_furniture()
    {
        yard.Stand(new(-6.1f, 0.8f, -13.4f), 0);
        yard.Block(new(-4.6f, 1.2f, -15), new(1, 1, 1));
        yard.Game.Press(Key.Space);
        yard.Game.Until(() => yard.Place.Y > 1.8f);
        front.Open();
        for (var was = yard.Place; front.OpenFraction < 1 && Time.Now < 5; was = yard.Place)
        {
            yard.Game.Frames();
            Assert.InRange((yard.Place - was).Flat.Length(), 0, 0.5f);
        }
        Assert.Equal(1, front.OpenFraction);
    }

    [Theory]
    [InlineData("hammer")]
    [InlineData("snow_shovel")]
    [InlineData("well_bucket_empty")]
    public void What_lies_behind_it_is_not_pushed_through_the_wall(string id)
    {
        yard.Stand(new(-6.1f, 0.8f, -13.9f));
        yard.Give(id);
        yard.LookAt(new(-6.85f, 0.9f, -13.2f));
        yard.Game.Press(Key.G);
        yard.Game.Seconds(1);
        var thing = Scenes.FindAll<InventoryItem>().FindAll(item => item.ItemId == id && !item.Owner.Alive)
            .MinBy(item => Vector3.Distance(item.Object.Position, yard.Place))!;
        var place = thing.Object.Position;
        yard.Stand(new(-3, 0.8f, -16));
        for (var times = 0; times < 12; times++)
        {
            front.Toggle();
            yard.Game.Seconds(1);
        }
        Assert.InRange((thing.Object.Position - place).Flat.Length(), 0, 0.5f);
        Assert.DoesNotContain(thing.AllBelow<Shape>(), shape => Physics.Ignores(front.leafCollider!, shape));      // it has left the swing
    }

    [Fact]
    public void Without_pockets_he_still_opens_it_with_the_key()
    {
        yard.Stand(new(-6.1f, 0.8f, -11.2f), 180);
        yard.Pockets.Destroy();
        yard.Game.Frames(2);
        yard.Game.Press(Key.E);
        Assert.True(front.IsOpen);
    }

    [Fact]
    public void Closed_it_tells_its_doorway_and_managed_by_others_it_is_not_for_his_hand()
    {
        Assert.True(front.GetClosedDoorway(out var center, out var normal, out var half));
        Assert.True(Vector3.Distance(center, new(-6.1f, 2.47f, -12.825f)) < 0.05f && MathF.Abs(normal.Z) > 0.99f);
        Assert.InRange(half, 0.7f, 0.76f);
        front.InteractionManagedExternally = true;
        Assert.False(front.Available || front.TryUse(yard.Pockets, out _));
        front.Open();
        yard.Game.Until(() => front.OpenFraction == 1, within: 2);
    }
}
