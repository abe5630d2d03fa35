namespace Zumel.Leisure;

/// <summary>What snow does to his temper: a drift at the door, a way nobody cleared.</summary>
internal sealed class SnowManners(DadLeisureAI dad)
{
    private const int ClearedEnough = 10;                   // path blocks
    private const float NearDoor = 1.7f, FarFromDoor = 3.5f, BesideDoor = 2.6f;
    private const float Grace = 90, UnderRoof = 0.75f, Settled = 3, Walking = 0.2f;

    private bool doorJudged, tripReported;
    private float underRoof, settled;

    /// <summary>Once in a run, on his first way out, he looks at the snow before the house.</summary>
    public bool MindsTheDoor()
    {
        if (doorJudged || !dad.Schedule.leavingHouse || dad.CurrentOutfit != DadOutfit.Winter || dad.Busy == DadBusy.Anger) return false;
        if (dad.houseThreshold is not { } door || Vector3.Dot(dad.Body.agent.WantedVelocity, door.Forward) <= 0) return false;
        var place = dad.Body.Position - door.Position;
        var (ahead, aside) = (Vector3.Dot(place, door.Forward), Vector3.Dot(place, door.Right));
        if (ahead is < NearDoor or > FarFromDoor || MathF.Abs(aside) > BesideDoor) return false;
        doorJudged = true;
        return dad.Mood.Director is { } director && director.ClearedPathBlockCount < ClearedEnough;
    }

    public Steps ProtestAtDoor() => dad.Stomp.Protest(dad.Voice.PickPhrase(dad.eventsVoice.path), "Злится: снег не убран");

    /// <summary>Each trip through uncleared snow spoils his mood once; under a roof or in a seat the trip ends.</summary>
    public void Tick()
    {
        if (Time.Since(dad.Opening.careRoutineBegan) < Grace)
        {
            (tripReported, underRoof, settled) = (false, 0, 0);
            return;
        }
        var onWood = dad.PursuitSurface == PlayerSurfaceKind.Wood;
        var isSettled = dad.Body.Seated;
        underRoof = onWood ? underRoof + Time.Delta : 0;
        settled = isSettled ? settled + Time.Delta : 0;
        if (underRoof >= UnderRoof || settled >= Settled) tripReported = false;

        var inSnow = dad.PursuitSurface is PlayerSurfaceKind.Snow or PlayerSurfaceKind.SnowyPath;
        if (tripReported || isSettled || !inSnow || dad.LocomotionMeasuredSpeed <= Walking || dad.slapSequenceActive) return;
        tripReported = true;
        dad.ReportMood(MoodEventKind.UnclearedSnowWalk);
    }
}
