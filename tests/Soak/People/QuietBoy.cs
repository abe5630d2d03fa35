using Zumel.Tests.Roads;
using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Soak;

/// <summary>A boy who means no harm, for ten minutes. Chased, he runs away.</summary>
internal abstract class QuietBoy(int seed) : Road
{
    protected const int EnoughForNow = 10;          // pieces of path, after which his father goes to the garage in peace
    private const float EnoughSeconds = 600;
    private const int LooksRound = 4;
    private const float LookSeconds = 1.5f;

    private static readonly Vector3[] sights =
    [
        new(-13, 0, -5.5f), new(-29.5f, 0, -21), new(-37, 0.2f, -25), new(-32.5f, 0.3f, 7.6f), new(-5.3f, 0, 1), new(8.3f, 0, 8), new(33, 0, -18.5f),
        new(35, 0, -43), new(9, 0, -60), new(45, 0, 1), new(-27, 0, -43), new(-17, 0, 9), new(0, 0.8f, -9), new(9, 0.8f, -10), new(8, 0.8f, -17), new(0, 0.8f, -16),
    ];

    private readonly Random random = new(seed);
    private Vector3 sight = sights[0];

    /// <summary>By name, for a game with this seed.</summary>
    public static readonly Dictionary<string, Func<int, QuietBoy>> All = new()
    {
        ["Stroller"] = seed => new Stroller(seed),
        ["Worker"] = seed => new Worker(seed),
        ["Helper"] = seed => new Helper(seed),
        ["ToldStroller"] = seed => new Stroller(seed) { WasTold = true },
        ["ToldHelper"] = seed => new Helper(seed) { WasTold = true },
    };

    public override EndingId Ending => EndingId.BestMood;
    protected override bool HasEnough => Run.ElapsedSeconds > EnoughSeconds;

    /// <summary>Somebody has told him that the shovel comes first.</summary>
    public bool WasTold { get; init; }

    protected virtual bool RunsErrands => false;

    protected override void SetOut()
    {
        Pilot.KeepsToPaths = true;
        Pilot.IsStartled = () => IsHunted || RunsErrands && IsCalled;
    }

    protected override void Step()
    {
        var care = Dad.Need<DadCareDirector>();
        if (RunsErrands && Dad.CareComplaintActive && care.IsHeldOut) Pilot.HandOver();
        else if (IsHunted) Pilot.Flee();
        else if (RunsErrands && IsCalled) Pilot.RunErrand();
        else if (!WasTold || !Shovels(EnoughForNow)) Spend();
    }

    /// <summary>Time of his own: here and there, with a few seconds to look.</summary>
    protected virtual void Spend()
    {
        if (!Pilot.WalkTo(sight, near: 2, within: 45) && IsHunted) return;
        for (var i = 0; i < LooksRound && !IsHunted; i++)
        {
            Pilot.LookAt(Place + Rotation.Euler(0, random.Next(360), 0) * Vector3.Forward * 4 + Vector3.Up);
            Pilot.Wait(LookSeconds, until: Pilot.IsStartled);
        }
        sight = sights[random.Next(sights.Length)];
    }

    protected bool Shovels(int pieces) =>
        Dad.Mood.Director!.ClearedPathBlockCount < pieces && Pilot.Take("snow_shovel") && Pilot.ClearPaths();
}
