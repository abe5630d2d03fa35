/*
 * Leads the father into the outhouse, through its door and onto the seat, lets him read until his
 * time is up, and brings him out again. Run is the undisturbed course, with Read as its middle,
 * while LeaveInterruptedActivity gets him out when the visit is broken off. Both hand the door
 * back through Release in a finally. The door's InteractionManagedExternally is true while he
 * works it and false while he sits, and isInside records whether he still has to come out.
 */
namespace Zumel.Leisure;

/// <summary>The outhouse, with a newspaper. He works its door himself; only while he sits can the boy open it.</summary>
internal sealed class ToiletVisit(DadLeisureAI dad) : DadVisit(dad)
{
    private const float SeatClearance = 0.8f, SitSeconds = 1.8f, SeatedHeight = 2.2f;
    private const float WalkShare = 0.65f;              // inside he goes slower
    private const float DoorPatience = 3, ReachSeconds = 0.35f;

    private readonly ToiletCabin cabin = new(dad);
    private SceneObject? newspaper;
    /// <summary>
    /// Set before he steps in and cleared once he is back at the approach. Through HoldsHim it
    /// stops TooBusy from treating his steps inside as being on his way, when the dog could get
    /// him.
    /// </summary>
    private bool isInside;

    public override DadActivityKind Kind => DadActivityKind.Toilet;

    public override bool HoldsHim => isInside;
    /// <summary>
    /// The phase has to be checked too: after cabin.End, IsDisturbed is true for any open door,
    /// even the one he opens himself to leave.
    /// </summary>
    public override bool IsAnnoyed => Dad.Busy == DadBusy.Toilet && Dad.Phase == DadPhase.Resting && cabin.IsDisturbed;

    public override void SetUp()
    {
        if (Dad.toiletDoor.Alive) Dad.Doors.LeaveAlone(Dad.toiletDoor);
    }

    public override Steps Run(DadActivityStation station, DadActivityOptions options)
    {
        var (door, seat, doorway) = (Dad.toiletDoor!, station.pose!, Dad.toiletEntry!);
        Dad.Busy = DadBusy.Toilet;
        try
        {
            Dad.Now(DadPhase.Walking, "Идёт к туалету");
            yield return Wait.For(WalkTo(station, options.travelTimeoutSeconds));
            if (!Dad.Walk.arrived) yield break;

            door.InteractionManagedExternally = true;
            yield return Wait.For(Dad.Body.FaceSeat(Facing(doorway), 0.4f));
            yield return Wait.For(MoveDoor(open: true));
            Dad.Now(DadPhase.Entering, "Заходит в туалет");
            isInside = true;
            yield return Wait.For(StepTo(doorway.Position));
            yield return Wait.For(StepTo(seat.Position + seat.Forward * SeatClearance));
            yield return Wait.For(Dad.Body.FaceSeat(seat.Rotation, 0.65f));
            yield return Wait.For(MoveDoor(open: false));
            // Given back only after the door has closed behind him; from here until he gets up, an
            // open door is the boy's doing.
            door.InteractionManagedExternally = false;

            Dad.Now(DadPhase.Entering, "Садится в туалете");
            Dad.Body.Seated = true;
            yield return Wait.For(Dad.Body.HomeMotion("ToiletVisit/Sit", SitSeconds, share => SitBefore(seat, HomeSeatOffset(share, SeatClearance))));
            yield return Wait.For(Read());

            door.InteractionManagedExternally = true;
            Dad.Now(DadPhase.Leaving, "Встаёт в туалете");
            yield return Wait.For(GetUp(seat));
            yield return Wait.For(MoveDoor(open: true));
            Dad.Now(DadPhase.Leaving, "Выходит из туалета");
            yield return Wait.For(StepTo(doorway.Position));
            yield return Wait.For(StepTo(station.approach!.Position));
            isInside = false;
            yield return Wait.For(Dad.Body.FaceSeat(Facing(doorway), 0.4f));
            yield return Wait.For(MoveDoor(open: false));
        }
        finally
        {
            Dad.Busy = DadBusy.Nothing;
            newspaper.IfAlive?.Destroy();
            // If he is angry and still inside, the door is left as it is, because
            // LeaveInterruptedActivity opens it, walks him out and releases it. In all other cases
            // it is closed and released here, even when the walk failed.
            if (door.Alive && !(isInside && Dad.aggressive)) Release(door);     // angry, he still has to get out
        }
    }

    private Steps Read()
    {
        Dad.Now(DadPhase.Resting, "Отдыхает в туалете с газетой");
        Dad.Body.SetColliderPose(SeatedHeight);
        Dad.Body.Trigger("ToiletVisit/Read");
        TakeNewspaper();
        Dad.activityTimeLeft = Dad.Schedule.RoutineDuration(Dad.toiletSeconds);
        cabin.Begin();
        try
        {
            // An open door holds him past his time until it is shut or the cabin's grace runs out;
            // a request ends the reading at once.
            while ((Dad.activityTimeLeft > 0 || cabin.IsDisturbed) && Dad.Schedule.requested == null)
            {
                Dad.activityTimeLeft = MathF.Max(0, Dad.activityTimeLeft - Time.Delta);
                yield return Wait.Frame;
            }
        }
        finally
        {
            cabin.End();
            // Run's finally destroys it as well, for a visit cut short elsewhere; IfAlive makes
            // the second call harmless.
            newspaper.IfAlive?.Destroy();
        }
    }

    private void TakeNewspaper()
    {
        if (Resources.Load<SceneObject>("models/newspaper") is not { } template) return;
        newspaper = template.Clone(Dad.Object);
        newspaper.Add(new DadToiletNewspaper { body = Dad.Object, actor = Dad.animator });
    }

    private Steps GetUp(SceneObject seat)
    {
        yield return Wait.For(Dad.Body.HomeMotion("ToiletVisit/Stand", SitSeconds, share => SitBefore(seat, HomeSeatOffset(1 - share, SeatClearance))));
        Dad.Body.StandUp();
    }

    /// <summary>By hand, and never in a hurry that would catch his beard.</summary>
    private Steps MoveDoor(bool open)
    {
        var door = Dad.toiletDoor!;
        Dad.Now(Dad.Phase, open ? "Открывает дверь туалета" : "Закрывает дверь туалета");
        Dad.Body.Trigger("ToiletVisit/DoorReach");
        // Gives the hand time to reach the door before it moves.
        yield return Wait.Seconds(ReachSeconds);
        if (open) door.Open(); else door.Close();
        // Waits until the door is nearly at its end, but for three seconds at most; a blocked door
        // doesn't hold him up for good, and he carries on as if it had moved.
        var began = Time.Now;
        while (Time.Since(began) < DoorPatience && (open ? door.OpenFraction < 0.98f : door.OpenFraction > 0.01f)) yield return Wait.Frame;
        Dad.Body.Trigger("Locomotion");
    }

    private Steps StepTo(Vector3 place, float hurry = 1)
    {
        Dad.Body.Trigger("Locomotion");
        // At a routine speed of 1, a step of 1.3 m takes 1.3 / 0.65 = 2 s, or about 0.67 s with a
        // hurry of 3. The floor of 0.4 s below keeps very short steps from being a jump.
        var seconds = Vector3.Distance(Dad.Body.Position, place) / (Dad.Schedule.RoutineWalkSpeed * WalkShare * hurry);
        yield return Wait.For(Dad.Body.Align(place, Dad.Object.Rotation, MathF.Max(0.4f, seconds), faceTravel: true));
    }

    private Quaternion Facing(SceneObject place) => Rotation.Look((place.Position - Dad.Body.Position).Flat);

    private static void Release(VillageDoor door)
    {
        door.Close();
        door.InteractionManagedExternally = false;
    }

    public override Steps LeaveInterruptedActivity(DadActivityStation station)
    {
        var door = Dad.toiletDoor!;
        try
        {
            door.InteractionManagedExternally = true;
            // Opened straight away, without the reach of MoveDoor, so that it swings while he is
            // still getting up; the wait below only covers what is left of it.
            door.Open();
            // The visit may have been broken off while he was on his feet inside, and then there
            // is nothing to get up from.
            if (Dad.Body.Seated) yield return Wait.For(GetUp(station.pose!));
            var began = Time.Now;
            while (Time.Since(began) < DoorPatience && door.OpenFraction < 0.95f) yield return Wait.Frame;
            yield return Wait.For(StepTo(Dad.toiletEntry!.Position, hurry: 3));
            yield return Wait.For(StepTo(station.approach!.Position, hurry: 3));
        }
        finally
        {
            // Run leaves this set when it is broken off inside, so it has to be cleared here, or
            // HoldsHim would stay true after he is out.
            isInside = false;
            if (door.Alive) Release(door);
        }
    }

    public override void Tick() => cabin.Tick();
}
