using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Soak;

/// <summary>
/// What a person needs beside the script: time to react, to read and decide, to turn round, to find a thing or a building for the
/// first time, and longer ways. All of it is spent after one of the script's own frames.
/// </summary>
internal sealed class Human(TestGame game, Action afterFrame)
{
    private const float ReactionSeconds = 0.7f;         // in which he goes on as before
    private const float FirstChaseSeconds = 1.5f;       // of surprise
    private const float FirstCallSeconds = 4;           // to read what his father wants, and to decide
    private const float KnownCallSeconds = 1.5f;        // the same, once he knows this errand
    private const float SearchSeconds = 6;              // to find a new kind of thing, once he is where it lies
    private const float LookRoundSeconds = 3;           // in a building that turns out to be the wrong one
    private const float TurnSpeed = 220;                // degrees/s
    private const float SmallTurn = 25;                 // degrees; it takes him no time
    private const float DawdlesEvery = 0.8f;            // s of walking
    private const float DawdlesFor = 0.12f;             // s: 15 % of each way
    private const float NearChase = 22;                 // m

    private static readonly (string Name, Vector3 Inside, float Reach)[] buildings =
    [
        ("house", new(3.5f, 0.8f, -12.5f), 11),
        ("bath", new(-32.5f, 0.4f, 7.6f), 4),
        ("shed", new(-36.5f, 0.2f, -25), 4),
        ("garage", new(46.5f, 0.2f, -5), 5),
    ];

    private readonly HashSet<string> known = [];
    private bool isBusy;
    private bool wasHunted;
    private string lastCall = "";
    private float lastHeading;
    private float walked;                               // s since he last dawdled

    public bool KnowsThePlace { get; init; }

    private static bool IsHunted => Dad.IsAggressive && (Dad.Body.Position - Place).Flat.Length() < NearChase;

    /// <summary>What his father wants now; empty when it is nothing.</summary>
    public static string Call
    {
        get
        {
            if (Dad.GarageToolQuest is { IsPending: true } garage) return garage.RequestedTool!.ItemId;
            return Dad.Need<DadCareDirector>() is { Pending: true } care ? $"{care.Kind}" : "";
        }
    }

    /// <summary>After each frame of the script.</summary>
    public void Live()
    {
        afterFrame();
        if (isBusy || GameRunState.Active == null || !IsFree) return;
        isBusy = true;
        NoticeChase();
        NoticeCall();
        TurnRound();
        Dawdle();
        if (!KnowsThePlace)
        {
            LookIntoWrongBuilding();
            MarvelAtNewThings();
        }
        isBusy = false;
    }

    private void NoticeChase()
    {
        var isHunted = IsHunted;
        if (isHunted && !wasHunted) GoOn(ReactionSeconds + (known.Add("chase") ? FirstChaseSeconds : 0));
        wasHunted = isHunted;
    }

    private void NoticeCall()
    {
        var call = Call;
        if (call != "" && call != lastCall)
        {
            GoOn(ReactionSeconds);
            Stand(known.Add("call " + call) && !KnowsThePlace ? FirstCallSeconds : KnownCallSeconds);
        }
        lastCall = call;
    }

    private void TurnRound()
    {
        var heading = Rotation.Angles(Boy.cameraTransform!.Rotation).Y;
        var turn = MathF.Abs(MathF.IEEERemainder(heading - lastHeading, 360));
        lastHeading = heading;
        if (turn > SmallTurn) Stand(turn / TurnSpeed);
    }

    private void Dawdle()
    {
        if (!Input.IsHeld(Key.W)) return;
        walked += Time.RealDelta;
        if (walked < DawdlesEvery) return;
        walked = 0;
        Stand(DawdlesFor);
    }

    /// <summary>The first time that he needs something out of a building, he has looked into the nearest wrong one before.</summary>
    private void LookIntoWrongBuilding()
    {
        var here = Place;
        var found = Array.Find(buildings, building => Vector3.Distance(building.Inside, here) < building.Reach);
        if (found.Name == null || !known.Add(found.Name) || IsHunted || Call != "") return;
        var wrong = buildings.Where(building => !known.Contains(building.Name)).OrderBy(building => Vector3.Distance(building.Inside, here)).FirstOrDefault();
        if (wrong.Name == null) return;
        known.Add(wrong.Name);

        var isWalking = Input.IsHeld(Key.W);
        var legs = new Pilot(game, afterFrame) { KeepsToPaths = true, IsStartled = () => IsHunted || Call != "" };
        if (legs.WalkTo(wrong.Inside, near: 3)) GoOn(LookRoundSeconds);
        legs.WalkTo(here, near: 1);
        if (isWalking) game.Hold(Key.W);
    }

    private void MarvelAtNewThings()
    {
        for (var slot = 0; slot < PlayerInventory.Capacity; slot++)
            if (IsFree && Pockets.GetItem(slot)?.ItemId is { } id && known.Add(id)) Stand(SearchSeconds);
    }

    private void GoOn(float seconds)
    {
        for (var end = Time.RealNow + seconds; Time.RealNow < end;)
        {
            game.Frames();
            afterFrame();
        }
    }

    private void Stand(float seconds)
    {
        var isWalking = Input.IsHeld(Key.W);
        if (isWalking) game.Release(Key.W);
        GoOn(seconds);
        if (isWalking) game.Hold(Key.W);
    }
}
