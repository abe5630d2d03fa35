namespace Zumel.Leisure;

/// <summary>
/// Decides, once for each hiding, whether he finds the boy in a wardrobe: surely if he saw him run in, otherwise the sooner the
/// worse his mood, and only when he comes by and looks at it.
/// </summary>
internal sealed class WardrobeSearch(DadLeisureAI dad)
{
    public const float StandOff = 1.25f;            // m before the opening
    private const float ScanEvery = 0.08f;          // seconds
    private const float ForgetsAfter = 0.4f;        // seconds that the boy is outside again
    private const float WitnessSeconds = 0.45f;     // between his last sight of the boy and the hiding
    private const float WitnessDistance = 2.5f;     // m between that sight and the opening
    private const float LeastSightRange = 40;       // m
    private const float SpareSight = 2;             // m beyond the range of the search
    private const float BeforeLeaves = 0.18f;       // m
    private const float SameFloor = 1;              // m
    private const float UsualMood = 50;

    private const float MapReach = 0.65f;           // m
    private const float LargestMiss = 0.45f;        // m
    private const float LargestStep = 0.6f;         // m
    private const float ExitOff = 0.55f;            // m before the opening
    private const float ProbeFrom = 1.2f;           // m above it
    private const float ProbeLength = 2.5f;         // m
    private const float FloorSpare = 0.02f;         // m
    private const float FloorAbove = 0.55f;         // upward share of the normal of a floor

    private static readonly (float Mood, float Chance)[] chances = [(10, 0.85f), (20, 0.4f), (30, 0.25f), (40, 0.15f), (50, 0)];

    private readonly WalkPath path = new();
    private double nextHideScan;
    private double? outsideSince;
    private bool hidePursuitStarted;

    /// <summary>When and where he last saw the boy outside a hiding place.</summary>
    public double lastOutsideSight { get; private set; } = double.NegativeInfinity;
    public Vector3 lastOutsidePosition { get; private set; }

    public WardrobeHideSpot? observedHideSpot { get; private set; }
    public bool hideDecisionMade { get; private set; }
    public bool hideDetected { get; private set; }
    public bool hideWitnessed { get; private set; }

    /// <summary>Where he stands to pull the boy out.</summary>
    public Vector3 hideStand { get; private set; }

    private bool IsAlert =>
        (dad.CanNoticeMischief || dad.Is(DadBusy.Angry) && dad.Anger.chasing && dad.Phase is not (DadPhase.Slipping or DadPhase.Knocked))
        && !dad.MoodPursuit.IsAtPeace;

    /// <summary>Of finding a boy whom he did not see go in.</summary>
    public static float WardrobeFindChance(float mood)
    {
        var chance = chances[0].Chance;
        for (var i = 1; i < chances.Length && mood > chances[i - 1].Mood; i++)
            chance = Maths.Lerp(chances[i - 1].Chance, chances[i].Chance, Maths.Unlerp(chances[i - 1].Mood, chances[i].Mood, mood));
        return chance;
    }

    public static bool WardrobeRoll(float mood, bool witnessed, float sample) => witnessed || sample < WardrobeFindChance(mood);

    public void UpdateWardrobeSearch()
    {
        if (Time.Now < nextHideScan || dad.Is(DadBusy.WardrobeCapture)) return;
        nextHideScan = Time.Now + ScanEvery;
        if (Controller.instance is not { IsInCinematic: false, IsAutomaticTraversal: false } boy) return;
        if (!DifficultyManager.PlayerThreatsAllowed || GameRunState.IsRunOver) return;

        if (WardrobeHideSpot.For(boy) is { } spot) Search(spot, boy);
        else WatchOutside(boy);
    }

    /// <summary>Switched off, he keeps nothing in mind.</summary>
    public void Forget()
    {
        Observe(null, isWitnessed: false);
        lastOutsideSight = double.NegativeInfinity;
        outsideSince = null;
    }

    private void Observe(WardrobeHideSpot? spot, bool isWitnessed)
    {
        observedHideSpot = spot;
        hideWitnessed = isWitnessed;
        hideDecisionMade = false;
        hideDetected = false;
        hidePursuitStarted = false;
    }

    private void WatchOutside(Controller boy)
    {
        outsideSince ??= Time.Now;
        if (Time.Since(outsideSince.Value) > ForgetsAfter) Observe(null, isWitnessed: false);

        var range = MathF.Max(dad.furiousPlayerNoticeRange, LeastSightRange);
        if (!dad.Senses.HasRawSight(boy.Object.Position + Vector3.Up * DadSenses.BoyChest, boy.Object, range, facing: true)) return;
        lastOutsideSight = Time.Now;
        lastOutsidePosition = boy.Object.Position;
    }

    private void Search(WardrobeHideSpot spot, Controller boy)
    {
        outsideSince = null;
        if (spot != observedHideSpot)
        {
            var wasNear = (lastOutsidePosition - spot.OpeningFloor).Flat.Length() < WitnessDistance;
            Observe(spot, isWitnessed: wasNear && Time.Since(lastOutsideSight) <= WitnessSeconds);
        }
        if (!IsAlert) return;

        if (!hideDecisionMade && (hideWitnessed || LooksAt(spot)) && TryWardrobeLayout(spot, boy, out var stand, out _))
        {
            hideStand = stand;
            hideDetected = WardrobeRoll(dad.Mood.State?.Mood ?? UsualMood, hideWitnessed, Dice.Game.Range(0f, 1));
            hideDecisionMade = true;
        }
        if (!hideDetected || hidePursuitStarted) return;
        hidePursuitStarted = dad.Is(DadBusy.Angry) || dad.ReceiveProvocation(boy.Object, why: Grievance.InWardrobe);
    }

    private bool LooksAt(WardrobeHideSpot spot)
    {
        var away = dad.Body.Position - spot.OpeningFloor;
        var standsBefore = MathF.Abs(away.Y) <= SameFloor && Vector3.Dot(away, spot.Outward) >= 0;
        var opening = spot.OpeningFloor + spot.Outward * BeforeLeaves + Vector3.Up * DadSenses.BoyChest;
        return standsBefore && away.Flat.Length() <= dad.wardrobeSearchRange
            && dad.Senses.HasRawSight(opening, null, dad.wardrobeSearchRange + SpareSight, facing: true);
    }

    /// <summary>Where he would stand and where the boy would come to stand; false when there is no room for either.</summary>
    public bool TryWardrobeLayout(WardrobeHideSpot spot, Controller player, out Vector3 stand, out Vector3 exit)
    {
        var wanted = spot.OpeningFloor + spot.Outward * StandOff;
        var areas = dad.Body.agent.Areas;
        exit = spot.OpeningFloor + spot.Outward * ExitOff;
        if (!Walking.Nearest(wanted, MapReach, out stand, areas) || !dad.Body.CanWalk) return false;
        if ((stand - wanted).Flat.Length() > LargestMiss || MathF.Abs(stand.Y - wanted.Y) > LargestStep) return false;
        if (Walking.Find(dad.Body.Position, stand, path, areas) != PathStatus.Complete) return false;

        foreach (var hit in Physics.CastRay(exit + Vector3.Up * ProbeFrom, -Vector3.Up, ProbeLength))
        {
            var met = hit.Shape.Object;
            if (hit.Normal.Y < FloorAbove || met.IsBelow(dad.Object) || met.IsBelow(player.Object) || met.IsBelow(spot.Object)) continue;
            exit.Y = hit.Point.Y + player.Object.Position.Y - player.Capsule.Bounds.Min.Y + FloorSpare;
            return true;
        }
        return false;
    }
}
