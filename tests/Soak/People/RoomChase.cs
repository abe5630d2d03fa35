using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Soak;

/// <summary>
/// His father comes to an open door, sees him, and is cross. The boy reacts as late as a person does, and from then on does everything
/// right.
/// </summary>
internal sealed record RoomChase(string Room, string Door, float Before, int Seed, bool GotAway, double Seconds, float From, string Start)
{
    public const float Inside = -1.4f;                  // m before the doorway, where his father is when he begins to look for him
    private const float Outside = 3;                    // likewise
    private const float InTheYard = 7;                  // likewise
    private const float LeastDistance = 2.5f;           // m between the two
    private const float QuickestReaction = 1;           // s
    private const float SlowestReaction = 1.8f;         // s
    private const float HeadStart = 3;                  // s, as he knows
    private const float RageLeft = 1;                   // s, on which he counts until his father runs after him
    private const float LongestWalk = 10;               // s, until his father sees him
    private const float FarSight = 45;                  // m
    private const float DoorSeconds = 1.5f;             // in which a leaf swings open
    private const float AimsEvery = 0.1f;               // s
    private const float Chest = 1.8f;                   // m
    private const float Yard = 4;                       // m round a building and his father that belong to its map

    private static readonly Dictionary<(string Building, Vector3 Father, bool IsCareful), ChaseMap> maps = [];

    /// <summary>Where his father goes in and out. The porch is a part of the yard.</summary>
    public static IEnumerable<string> Rooms => Plan.Estate.Rooms.Select(room => room.Id).Where(room => room != "porch" && DoorsOf(room).Any());

    public static IEnumerable<string> DoorsOf(string room) => Plan.Estate.Doors.Where(door => door.Rooms.Contains(room)).Select(door => door.Name);

    public static IEnumerable<float> PlacesBefore(string door) =>
        DoorNamed(door).Rooms.Any(room => room is "outside" or "porch") ? [Inside, Outside, InTheYard] : [Inside, Outside];

    private static Opening DoorNamed(string name) => Plan.Estate.Doors.Single(door => door.Name == name);

    public override string ToString() =>
        $"{Room}, from {Before} m before {Door}, {Seed}: {(GotAway ? "got away" : "caught")} after {Seconds:0.0} s; began {From:0.0} m from him at {Start}";

    /// <summary>From a random place for each seed. The best way is a bold one or a careful one.</summary>
    public static RoomChase Play(string room, string door, float before, GameDifficulty difficulty, int seed)
    {
        var bold = Play(room, door, before, difficulty, seed, isCareful: false);
        return bold.GotAway ? bold : Play(room, door, before, difficulty, seed, isCareful: true);
    }

    private static RoomChase Play(string roomName, string doorName, float before, GameDifficulty difficulty, int seed, bool isCareful)
    {
        var random = new Random(seed);
        using var game = Begin(difficulty, seed);
        var room = Plan.Estate.Room(roomName);
        var door = DoorNamed(doorName);
        var doorway = new Vector3(door.Centre[0], room.FloorY, door.Centre[^1]);
        var across = door.Wall == "x" ? Vector3.Right : Vector3.Forward;
        var inwards = across * MathF.Sign(Vector3.Dot(room.Area.Middle - doorway, across));
        OpenDoorAt(game, doorway);

        var place = RandomPlace(random, room, doorway - inwards * Inside);
        PutBoy(game, place);
        Dad.CleanupActivity();
        var fathersPlace = doorway - inwards * before;
        Assert.True(Dad.Body.agent.Warp(fathersPlace));
        Dad.Object.Rotation = Rotation.Look(inwards);
        Dad.StartActivityFlow(Dad.Walk.MoveDirect(place, LongestWalk));
        var chest = Boy.Object.Position + Vector3.Up * DadSenses.BoyChest;
        game.Until(() => Dad.SeesMischiefPoint(chest, Boy.Object, FarSight), within: LongestWalk);
        var apart = Vector3.Distance(place, Dad.Body.Position);
        var map = MapOf(room.Place, fathersPlace, isCareful);
        var run = GameRunState.Active!;
        Assert.True(Dad.ReceiveProvocation(Boy.Object, why: Grievance.Mood));

        var began = Time.Now;
        var pilot = new Pilot(game, () => { });
        pilot.LookAt(Dad.Body.Position + Vector3.Up * Chest);
        pilot.Wait(Maths.Lerp(QuickestReaction, SlowestReaction, random.NextSingle()));
        while (Dad.IsAggressive && !run.CaptureInProgress && BestWay() is { } aim) RunTo(pilot, aim);
        return new(roomName, doorName, before, seed, !run.CaptureInProgress, Time.Since(began), apart, $"{place.X:0.0}, {place.Z:0.0}");

        // Until his father runs after him, he counts on another moment, and sees where he storms to.
        Vector3? BestWay()
        {
            if (Dad.Anger.chasing) return map.BestWay(Place, Dad.Body.Position, 0);
            var agent = Dad.Body.agent;
            return map.BestWay(Place, agent.HasPath ? agent.Goal : Dad.Body.Position, MathF.Max(RageLeft, HeadStart - Time.Since(began)));
        }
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

    private static ChaseMap MapOf(string building, Vector3 father, bool isCareful)
    {
        if (maps.TryGetValue((building, father, isCareful), out var map)) return map;
        var place = Plan.Estate.Place(building);
        var lots = place.Lots.Append([father.X, father.Z, father.X, father.Z]).Select(Area.From).ToList();
        var from = new Vector3(lots.Min(lot => lot.Left) - Yard, place.FloorY, lots.Min(lot => lot.Near) - Yard);
        var to = new Vector3(lots.Max(lot => lot.Right) + Yard, place.FloorY, lots.Max(lot => lot.Far) + Yard);
        var pace = Dad.AggressionSpeed / Dad.Ground.pursuitSurfaceFactor / Boy.MaximumGroundSpeed;
        return maps[(building, father, isCareful)] = isCareful
            ? new(from, to, MathF.Min(1, 1.2f * pace), Dad.catchPlayerDistance + 0.5f)
            : new(from, to, pace, Dad.catchPlayerDistance + 0.1f);
    }

    /// <summary>A tenth of a second.</summary>
    private static void RunTo(Pilot pilot, Vector3 aim)
    {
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
