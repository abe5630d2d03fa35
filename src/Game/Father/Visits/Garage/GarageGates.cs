namespace Zumel.Leisure;

/// <summary>The two leaves of the garage. He opens and shuts them from a place that their swing does not reach.</summary>
internal sealed class GarageGates(DadLeisureAI dad)
{
    private const float CarRange = 15;                  // m: leaves further from the car belong to another garage
    private const float SwingMargin = 0.95f;            // m
    private const float MapReach = 2;                   // m
    private const float OpenShare = 0.92f;              // of their swing
    private const float ShutShare = 0.01f;
    private const float OpenPatience = 3;               // s
    private const float ShutPatience = 4;               // s
    private const float GestureLead = 0.3f;             // s until they obey his arms

    private readonly List<VillageDoor> garageGates = [];

    public bool AreOpen => garageGates.TrueForAll(gate => gate.OpenFraction >= OpenShare);
    private bool AreShut => garageGates.TrueForAll(gate => gate.OpenFraction <= ShutShare);

    public void Bind(SceneObject car)
    {
        Scenes.FindAll(into: garageGates);
        garageGates.RemoveAll(door => !IsGate(door) || Vector3.Distance(door.Object.Position, car.Position) >= CarRange);
    }

    private static bool IsGate(VillageDoor door) => door.Name is "GateLeft" or "GateRight";

    /// <summary>They do not fly open whenever he passes: only for his anger, or when his way leads through.</summary>
    public bool DeferGarageAutoOpen(VillageDoor door)
    {
        if (dad.IsAggressive || !garageGates.Contains(door)) return false;
        foreach (var gate in garageGates)
            if (dad.Doors.IsAhead(gate)) return false;
        return true;
    }

    /// <summary>They do not fall shut during his visit, nor while he is still inside.</summary>
    public bool IsGarageGate(VillageDoor door) =>
        garageGates.Contains(door) && (dad.Is(DadBusy.Garage) || dad.garageRoom.Contains(dad.Body.Position + Vector3.Up));

    /// <summary>Where he begins and ends his visit, looking at the car.</summary>
    public (Vector3 Place, Quaternion Facing) GarageGateWait(DadActivityStation station, SceneObject car)
    {
        var approach = station.approach!;
        if (garageGates.Count < 2) return (approach.Position, approach.Rotation);
        var centre = garageGates.Aggregate(Vector3.Zero, (sum, gate) => sum + gate.Object.Position) / garageGates.Count;
        var reach = garageGates.Max(gate => Vector3.Distance(gate.Object.Position, centre));
        var place = centre - car.Forward * (reach + SwingMargin);
        place.Y = Walking.Nearest(place, MapReach, out var ground, dad.Body.agent.Areas) ? ground.Y : approach.Position.Y;
        return (place, Rotation.Look(car.Forward));
    }

    public Steps Open()
    {
        dad.Now(DadPhase.Entering, "Открывает гаражные ворота");
        if (!AreOpen) yield return Wait.For(Gesture("GarageGatesOpen"));
        foreach (var gate in garageGates) dad.Doors.OpenByHand(gate);
        for (var passed = 0f; passed < OpenPatience && !AreOpen; passed += Time.Delta) yield return Wait.Frame;
    }

    public Steps Shut()
    {
        dad.Now(DadPhase.Leaving, "Закрывает гаражные ворота");
        yield return Wait.For(Gesture("GarageGatesShut"));
        foreach (var gate in garageGates) dad.Doors.CloseByHand(gate);
        for (var passed = 0f; passed < ShutPatience && !AreShut; passed += Time.Delta) yield return Wait.Frame;
    }

    private Steps Gesture(string clip)
    {
        dad.Body.Trigger(clip);
        yield return Wait.Seconds(GestureLead);
    }
}
