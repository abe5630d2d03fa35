using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Soak;

/// <summary>
/// His father comes in by a door, sees him, and is cross. The boy reacts as late as a person does, and from then on does everything
/// right.
/// </summary>
internal sealed record RoomChase(string Room, string Door, int Seed, bool GotAway, double Seconds, float From, string Start)
{
    private const float InsideDoor = 1.4f;              // m
    private const float LeastDistance = 2.5f;           // m between the two
    private const float QuickestReaction = 1;           // s
    private const float SlowestReaction = 1.8f;         // s
    private const float HeadStart = 3;                  // s, as he knows
    private const float LongestChase = 60;              // s
    private const float DoorSeconds = 1.5f;             // in which a leaf swings open
    private const float AimsEvery = 0.1f;               // s
    private const float Chest = 1.8f;                   // m
    private const float Yard = 4;                       // m round a building that belong to its map

    private static readonly Dictionary<(string Building, bool IsCareful), ChaseMap> maps = [];

    /// <summary>Where his father goes in and out. The porch is a part of the yard.</summary>
    public static IEnumerable<string> Rooms => Plan.Estate.Rooms.Select(room => room.Id).Where(room => room != "porch" && DoorsOf(room).Any());

    public static IEnumerable<string> DoorsOf(string room) => Plan.Estate.Doors.Where(door => door.Rooms.Contains(room)).Select(door => door.Name);

    public override string ToString() =>
        $"{Room}, from {Door}, {Seed}: {(GotAway ? "got away" : "caught")} after {Seconds:0.0} s; began {From:0.0} m from him at {Start}";

    /// <summary>From a random place for each seed. The best way is a bold one or a careful one.</summary>
    public static RoomChase Play(string room, string door, GameDifficulty difficulty, int seed)
    {
        var bold = Play(room, door, difficulty, seed, isCareful: false);
        return bold.GotAway ? bold : Play(room, door, difficulty, seed, isCareful: true);
    }

    private static RoomChase Play(string roomName, string doorName, GameDifficulty difficulty, int seed, bool isCareful)
    {
        var random = new Random(seed);
        using var game = Begin(difficulty, seed);
        var room = Plan.Estate.Room(roomName);
        var door = Array.Find(Plan.Estate.Doors, door => door.Name == doorName)!;
        var doorway = new Vector3(door.Centre[0], room.FloorY, door.Centre[^1]);
        var across = door.Wall == "x" ? Vector3.Right : Vector3.Forward;
        var inwards = across * MathF.Sign(Vector3.Dot(room.Area.Middle - doorway, across));
        OpenDoorAt(game, doorway);

        var fathersPlace = doorway + inwards * InsideDoor;
        var place = RandomPlace(random, room, fathersPlace);
        PutBoy(game, place);
        Dad.CleanupActivity();
        Dad.StartActivityFlow(Dad.Schedule.Run());
        Assert.True(Dad.Body.agent.Warp(fathersPlace));
        Dad.Object.Rotation = Rotation.Look(inwards);
        var map = MapOf(room.Place, isCareful);
        var run = GameRunState.Active!;
        Assert.True(Dad.ReceiveProvocation(Boy.Object, why: Grievance.Mood));

        var began = Time.Now;
        var pilot = new Pilot(game, () => { });
        pilot.LookAt(Dad.Body.Position + Vector3.Up * Chest);
        pilot.Wait(Maths.Lerp(QuickestReaction, SlowestReaction, random.NextSingle()));
        while (Dad.IsAggressive && !run.CaptureInProgress && Time.Since(began) < LongestChase)
            RunOn(pilot, map, MathF.Max(0, HeadStart - Time.Since(began)));
        return new(roomName, doorName, seed, !run.CaptureInProgress, Time.Since(began), Vector3.Distance(place, fathersPlace), $"{place.X:0.0}, {place.Z:0.0}");
    }

    private static TestGame Begin(GameDifficulty difficulty, int seed)
    {
        var game = new TestGame(new() { Draws = false, Seed = seed });
        GameRunContext.BeginNew(difficulty, false);
        Scenes.Load("Daruz");
        game.Until(() => GameRunState.Active != null);
        game.Frames(3);
        Dad.careDirector!.IsEnabled = false;
        Dad.GarageToolQuest!.IsEnabled = false;
        Dad.Opening.openingProvoked = true;
        Dad.Opening.StopWaitingForMeal();
        Dad.CareSoup!.ClearRecipe();
        return game;
    }

    private static void OpenDoorAt(TestGame game, Vector3 doorway)
    {
        foreach (var leaf in Scenes.FindAll<VillageDoor>())
            if (leaf.GetClosedDoorway(out var middle, out _, out var halfWidth) && (middle - doorway).Flat.Length() < 2 * halfWidth) leaf.Open();
        game.Seconds(DoorSeconds);
    }

    private static Vector3 RandomPlace(Random random, Room room, Vector3 father)
    {
        while (true)
        {
            var aside = new Vector3(random.NextSingle() - 0.5f, 0, random.NextSingle() - 0.5f);
            var place = (room.Area.Middle + aside * room.Area.Size) with { Y = room.FloorY };
            if ((place - father).Flat.Length() > LeastDistance && Walking.Nearest(place, 0.1f, out var ground)) return ground;
        }
    }

    private static void PutBoy(TestGame game, Vector3 place)
    {
        Boy.Body.Position = place + Vector3.Up * 0.1f;
        Boy.Body.Velocity = default;
        game.Frames(3);
    }

    private static ChaseMap MapOf(string building, bool isCareful)
    {
        if (maps.TryGetValue((building, isCareful), out var map)) return map;
        var place = Plan.Estate.Place(building);
        var lots = place.Lots.Select(Area.From).ToList();
        var from = new Vector3(lots.Min(lot => lot.Left) - Yard, place.FloorY, lots.Min(lot => lot.Near) - Yard);
        var to = new Vector3(lots.Max(lot => lot.Right) + Yard, place.FloorY, lots.Max(lot => lot.Far) + Yard);
        var pace = Dad.AggressionSpeed / Boy.MaximumGroundSpeed;
        return maps[(building, isCareful)] = isCareful
            ? new(from, to, MathF.Min(1, 1.2f * pace), Dad.catchPlayerDistance + 0.5f)
            : new(from, to, pace, Dad.catchPlayerDistance + 0.1f);
    }

    /// <summary>A tenth of a second.</summary>
    private static void RunOn(Pilot pilot, ChaseMap map, float headStart)
    {
        if (map.BestWay(Place, Dad.Body.Position, headStart) is not { } aim)
        {
            pilot.Flee();
            return;
        }
        if (Pockets.InteractionTarget is VillageDoor { IsOpen: false }) pilot.Press(Key.E);
        pilot.Down(Key.W);
        for (var end = Time.RealNow + AimsEvery; Time.RealNow < end;)
        {
            if (!IsFree || (aim - Place).Flat.Length() < 0.1f) pilot.Up(Key.W);
            if (IsFree) pilot.LookAt(aim with { Y = Place.Y + Chest });
            else pilot.Frame();
        }
    }
}
