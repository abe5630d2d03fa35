namespace Zumel.Tests.Soak;

/// <summary>How many of those who do everything right get away when his father comes by this door.</summary>
internal sealed record RoomChances(string Room, string Door, float Before, GameDifficulty Difficulty, List<RoomChase> Chases)
{
    public override string ToString() => string.Join('\n', Chases);

    public static RoomChances Measure(string room, string door, float before, GameDifficulty difficulty, int chases, int firstSeed)
    {
        var seeds = Enumerable.Range(firstSeed, chases);
        return new(room, door, before, difficulty, [.. seeds.Select(seed => RoomChase.Play(room, door, before, difficulty, seed))]);
    }

    public static void Print(List<RoomChances> all)
    {
        Console.WriteLine("| room | his father comes from | m before it | difficulty | got away |\n|-|-|-|-|-|");
        foreach (var door in all.OrderBy(door => (door.Room, door.Door, door.Before, door.Difficulty)))
        {
            var free = door.Chases.Count(chase => chase.GotAway);
            Console.WriteLine($"| {door.Room} | {door.Door} | {door.Before} | {door.Difficulty} | {free} of {door.Chases.Count} |");
        }
    }
}
