namespace Zumel.Banya;

/// <summary>The parts of the bath's stove.</summary>
public class BathStove : Component
{
    private const float OpenEnough = 0.75f;     // of the door's swing

    public BathStoveDoor? fireboxDoor;
    public BathStoveDoor? ashDoor;
    public SceneObject? firewoodSocket;         // the mouth of the firebox
    public BoxShape? fuelVolume;

    public BathStoveDoor? FireboxDoor => fireboxDoor;
    public BathStoveDoor? AshDoor => ashDoor;
    public SceneObject? FirewoodSocket => firewoodSocket;
    public BoxShape? FuelVolume => fuelVolume;
    public bool CanLoadFirewood => fireboxDoor is { Alive: true, OpenFraction: > OpenEnough };

    public bool IsInsideFirebox(Vector3 worldPoint) =>
        fuelVolume.Alive && new Bounds(fuelVolume.Center, fuelVolume.Size).Contains(fuelVolume.Object.PointToLocal(worldPoint));
}
