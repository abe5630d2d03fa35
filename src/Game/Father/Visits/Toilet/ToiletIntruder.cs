namespace Zumel.Leisure;

/// <summary>The boy in the outhouse: there is no room for two. His father lets him come out by himself, and otherwise puts him out.</summary>
internal sealed class ToiletIntruder(DadLeisureAI dad)
{
    private const float Patience = 3;               // s that he waits for the boy to come out
    private const float LongestLead = 2;            // s that he takes to put him out
    private const float DoorPatience = 2;           // s
    private const float WideEnough = 0.9f;          // share of the door's swing
    private const float CabinHalfWidth = 1.1f;      // m
    private const float CabinDepth = 2.7f;          // m
    private const float OnThreshold = 0.3f;         // m before the door's leaf that still count as inside
    private const float RoomBeforeDoor = 1.6f;      // m from the doorway to where the boy is set down
    private const float SetDown = 0.3f;             // m from there

    private Vector3 BeforeDoor => dad.toiletEntry!.Position + dad.toiletEntry.Forward * RoomBeforeDoor;

    public bool IsInside
    {
        get
        {
            if (Controller.instance is not { } boy || dad.Shove.StepsOverBoy) return false;
            if (!dad.toiletDoor!.GetClosedDoorway(out var middle, out _, out _)) return false;
            var outwards = dad.toiletEntry!.Forward;
            var place = boy.Object.Position - middle;
            var ahead = Vector3.Dot(place, outwards);
            var aside = MathF.Abs(Vector3.Dot(place, dad.toiletEntry.Right));
            return ahead is > -CabinDepth and < OnThreshold && aside < CabinHalfWidth;
        }
    }

    public Steps ComesOut()
    {
        if (!IsInside) yield break;
        var door = dad.toiletDoor!;
        door.Open();
        for (var passed = 0f; passed < DoorPatience && door.OpenFraction < WideEnough; passed += Time.Delta) yield return Wait.Frame;

        var isPatient = !dad.IsRushingToToilet && !dad.aggressionBusy;
        if (isPatient) dad.Voice.EventLine(dad.toiletWarning);
        if (!dad.Body.Seated) dad.Body.Trigger("Talk");
        for (var passed = 0f; isPatient && passed < Patience && IsInside; passed += Time.Delta) yield return Wait.Frame;
        if (!IsInside) yield break;
        for (var passed = 0f; passed < LongestLead && Controller.instance is { } boy; passed += Time.Delta)
        {
            if ((boy.Object.Position - BeforeDoor).Flat.Length() < SetDown) yield break;
            dad.Shove.Lead(boy, BeforeDoor);
            yield return Wait.Frame;
        }
    }
}
