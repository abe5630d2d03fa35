namespace Zumel.Tests;

/// <summary>Whoever walks along a wall, and leans towards it, gets past what juts out of it.</summary>
public sealed class AlongWallsTests : IDisposable
{
    private readonly Yard yard = new();

    public AlongWallsTests()
    {
        Scenes.Find<DadLeisureAI>()!.IsEnabled = false;
        foreach (var door in Scenes.FindAll<VillageDoor>())
            if (door.Name is "HouseFrontDoor" or "GateLeft" or "GateRight") door.Open();
        yard.Game.Seconds(2);
    }

    public void Dispose() => yard.Dispose();

    [Theory, InlineData(0.0167f), InlineData(0.04f), InlineData(0.1f)]
    public void He_passes_posts_log_ends_and_coats(float frame)
    {
        var caught = new List<string>();
        foreach (var (what, x, y, z, yaw, side, metres) in (ReadOnlySpan<(string, float, float, float, float, int, float)>)
        [
            ("the corner of the house, on the porch", -5.5f, 0.8f, -9.6f, 180, -1, 3.6f),
            ("the corner of the house, in the south", -2.5f, 0.5f, -21.9f, 270, 1, 3.5f),
            ("the corner of the bath", -40.5f, 0.5f, 12.2f, 270, -1, 2.5f),
            ("the front wall of the garage", 46.6f, 0.3f, -6, 0, 1, 5),
            ("the coats in the hall", -6.4f, 0.8f, -13.9f, 180, 1, 2),
            ("the barrel at the bath", -29.4f, 0.3f, 8.9f, 0, -1, 2.6f),
        ])
            foreach (var degrees in (ReadOnlySpan<float>)[10, 25, 40])
            {
                var along = Rotation.Euler(0, yaw, 0) * Vector3.Forward;
                yard.Stand(new(x, y, z), yaw + degrees * side);
                var start = yard.Place;
                yard.Game.Hold(Key.W);
                for (var passed = 0f; passed < 7 && Vector3.Dot(yard.Place - start, along) < metres; passed += frame) yard.Game.Frames(1, frame);
                yard.Game.Release(Key.W);
                if (Vector3.Dot(yard.Place - start, along) < metres) caught.Add($"{what}, {degrees} degrees: {yard.Place}");
            }
        Assert.True(caught.Count == 0, string.Join('\n', caught));
    }

    [Theory, InlineData(0.0167f), InlineData(0.04f), InlineData(0.1f)]
    public void Neither_a_trunk_nor_the_corner_beside_the_porch_holds_him_when_he_runs_straight_at_them(float frame)
    {
        var trunk = Scenes.FindObject("apple")!.Position;
        yard.Stand(trunk + new Vector3(0, 0.8f, -1.8f));
        Run(trunk + new Vector3(0, 2, 20), 3.5f);
        Assert.True(yard.Place.Z > trunk.Z + 0.8f, $"{yard.Place}");

        yard.Stand(new(-14, 0.3f, -11));
        Run(new(-6.1f, 2.4f, -12.8f), 5);           // the open front door
        Assert.True(yard.Place.X > -6.9f, $"{yard.Place}");

        void Run(Vector3 goal, float seconds)
        {
            yard.LookAt(goal);
            yard.Game.Hold(Key.W);
            for (var passed = 0f; passed < seconds; passed += frame)
            {
                var angles = Rotation.Angles(Rotation.Look(goal - yard.Eye));
                Yard.Turn(yard.Game, angles.Y, -angles.X);
                yard.Game.Frames(1, frame);
            }
            yard.Game.Release(Key.W);
        }
    }

    [Fact]
    public void What_is_deeper_than_he_is_broad_or_leaves_no_gap_stops_him_as_a_wall_does()
    {
        yard.Block(new(-12, 2, 15), new(0.4f, 4, 12));
        yard.Block(new(-11.2f, 2, 18), new(1.2f, 4, 0.4f));             // juts out 1 m
        yard.Stand(new(-11.3f, 0.3f, 15), -25);
        yard.Walk(4);
        Assert.True(yard.Place.Z < 17.8f, $"{yard.Place}");

        yard.Block(new(-9.9f, 2, 13), new(0.4f, 4, 12));
        yard.Block(new(-11.6f, 2, 12), new(0.8f, 4, 0.4f));             // 1.1 m are left, and then nothing
        yard.Block(new(-10.6f, 2, 11.6f), new(1.6f, 4, 0.4f));
        yard.Stand(new(-11.3f, 0.3f, 14), 205);
        yard.Walk(4);
        Assert.True(yard.Place.Z > 12.2f, $"{yard.Place}");
    }
}
