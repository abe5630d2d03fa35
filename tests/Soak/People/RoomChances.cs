namespace Zumel.Tests.Soak;

/// <summary>How many of those who do everything right get away when his father comes in by this door.</summary>
internal sealed record RoomChances(string Room, string Door, GameDifficulty Difficulty, List<RoomChase> Chases)
{
    public override string ToString() => string.Join('\n', Chases);

    public static RoomChances Measure(string room, string door, GameDifficulty difficulty, int chases, int firstSeed) =>
        new(room, door, difficulty, [.. Enumerable.Range(firstSeed, chases).Select(seed => RoomChase.Play(room, door, difficulty, seed))]);

    public static void Print(List<RoomChances> all)
    {
        Console.WriteLine("| room | his father comes from | difficulty | got away |\n|-|-|-|-|");
        foreach (var door in all.OrderBy(door => (door.Room, door.Door, door.Difficulty)))
            Console.WriteLine($"| {door.Room} | {door.Door} | {door.Difficulty} | {door.Chases.Count(chase => chase.GotAway)} of {door.Chases.Count} |");
    }
}
