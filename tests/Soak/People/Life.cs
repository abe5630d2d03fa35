namespace Zumel.Tests.Soak;

/// <summary>One boy's whole game: how it ended, and what he was caught for.</summary>
internal sealed record Life(string Who, GameDifficulty Difficulty, int Seed, string End, double Seconds, List<Catch> Catches)
{
    public const string Won = "won";

    public int LivesLost(double within) => Catches.Count(caught => caught.At <= within);

    public override string ToString() =>
        $"{Who} {Difficulty} {Seed}: {End} after {Seconds:0} s" + string.Concat(Catches.Select(caught => $"\n  {caught}"));
}
