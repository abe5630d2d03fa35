/*
 * Judges the father's behaviour one frame at a time for tests that let him live for a while. Look
 * compares his place with that of the call before and adds Time.Delta to its counters, so it has
 * to be called once after each stepped frame. Lasts turns a passing state into a fault only when
 * it goes on too long, and Expect ends the test with the time, place and state. MindTheLeaves
 * keeps nothing between calls and can also be used alone.
 */
namespace Zumel.Tests;

/// <summary>Follows the father frame by frame and fails at anything a player would take for a fault.</summary>
internal sealed class DayWatch(DadLeisureAI dad)
{
    private const float LongestIdle = 1, LongestStand = 1, LongestDraught = 0.5f;       // seconds
    private const float Fastest = 6;                    // m/s; anything above is a jump
    private const float DoorLeftBehind = 6;             // metres
    private const float NearestLeaf = 0.3f;             // metres from his middle
    private const float Forecourt = 13;                 // metres from the car; there he walks to gates and bonnet, on no path

    private readonly List<VillageDoor> doors = Scenes.FindAll<VillageDoor>();
    /// <summary>
    /// Taken when the watch is made, so moving him by hand between then and the first Look counts
    /// as a jump.
    /// </summary>
    private Vector3 last = dad.Body.Position;
    private float idle, standing, draught;
    private int outdoors, onPaths;

    /// <summary>
    /// NaN as long as no outdoor frame has been counted, and then a comparison with it is false.
    /// </summary>
    public float ShareOnPaths => (float)onPaths / outdoors;

    public void Look()
    {
        // The distance must be worked out before last is overwritten; it leaves out height, so
        // stairs add nothing.
        var (place, moved) = (dad.Body.Position, (dad.Body.Position - last).Flat.Length());
        last = place;
        // At 0.02 s a frame this allows 0.12 m. The comparison is strict, so a frame in which time
        // stands still must not be looked at.
        Expect(moved < Fastest * Time.Delta, "He jumped");
        Expect(dad.lastNavigationError == "", dad.lastNavigationError);
        Expect(Lasts(ref idle, !dad.HasCurrentActivity && !dad.Is(DadBusy.Angry)) < LongestIdle, "He has no place to go");
        // Standing counts against him only while the agent is moving him along a path; waiting,
        // resting and anger do not.
        Expect(Lasts(ref standing, dad.Body.agent is { MovesObject: true, HasPath: true } && !dad.Is(DadBusy.Angry) && moved < 0.002f) < LongestStand, "He is stuck");
        Expect(Lasts(ref draught, doors.Exists(IsLeftOpen)) < LongestDraught, "He left a door open");
        MindTheLeaves();

        var isOutdoors = place.Y < 0.1f;
        var isIndoorsAtRest = dad.Phase == DadPhase.Resting && DadWardrobe.IsHouseActivity(dad.CurrentActivity);
        // Inside, the clothes are judged only once he rests, for on his way to or from the rack
        // either outfit can be right.
        if (!dad.Is(DadBusy.Angry) && (isIndoorsAtRest || isOutdoors))
            Expect(dad.CurrentOutfit == (isOutdoors ? DadOutfit.Winter : DadOutfit.House), "He wears " + dad.CurrentOutfit);
        var isAtTheCar = Vector3.Distance(place, dad.garageCar!.Object.Position) < Forecourt;
        if (dad.Phase != DadPhase.Walking || !isOutdoors || isAtTheCar) return;
        outdoors++;
        if (DaruzPathLayout.Covers(new(place.X, place.Z))) onPaths++;
    }

    public void MindTheLeaves(float nearest = NearestLeaf)
    {
        foreach (var door in doors)
            if (ToLeaf(door) < nearest) Expect(false, "He walks through " + door.Object.Name);
    }

    /// <summary>
    /// While he rests any open door counts; while he is about, only one more than 6 m behind him.
    /// Look has already set last to his present place.
    /// </summary>
    private bool IsLeftOpen(VillageDoor door) =>
        door.IsOpen && dad.Phase != DadPhase.Stomping && !dad.Garage.Gates.IsGarageGate(door)
        && (dad.Phase == DadPhase.Resting || Vector3.Distance(door.Object.Position, last) > DoorLeftBehind);

    private float ToLeaf(VillageDoor door)
    {
        var (hinge, middle) = (door.Object.Position, door.leafCollider!.Bounds.Center);
        var (from, place) = (new Vector2(hinge.X, hinge.Z), new Vector2(dad.Body.Position.X, dad.Body.Position.Z));
        // The middle of the leaf lies half way from hinge to free edge, so twice the middle less
        // the hinge is that edge: hinge at 0 and middle at 0.4 give 0.8. The distance is to the
        // nearest point between the two.
        return Vector2.Distance(place, DaruzPathLayout.Nearest(place, from, 2 * new Vector2(middle.X, middle.Z) - from, out _));
    }

    /// <summary>
    /// Starts again from zero as soon as the state breaks off, so short spells do not add up.
    /// </summary>
    private static float Lasts(ref float seconds, bool holds) => seconds = holds ? seconds + Time.Delta : 0;

    private void Expect(bool holds, string otherwise)
    {
        if (!holds) Assert.Fail($"{otherwise} at {Time.Now:0.0} s, {dad.Body.Position:0.0}: {dad.State}");
    }
}
