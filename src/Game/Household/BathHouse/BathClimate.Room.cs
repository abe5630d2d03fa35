namespace Zumel.Banya;

// The things of the bath house that show its climate or change it.
public partial class BathClimate
{
    private const float DoorDegrees = 105;
    private const float GlowIntensity = 0.5f;

    // The steam room, in the frame of the bath house.
    private const float SteamHalfWidth = 1.92f;
    private const float SteamBottom = 0.34f;
    private const float SteamTop = 2.38f;
    private const float SteamBack = -4.95f;
    private const float SteamFront = -2.25f;    // where it has no door
    private const float BehindDoor = 0.05f;

    public SceneObject? roomRoot;
    public SceneObject? stoveAttachment;
    public BathStove? stove;
    public BathThermometer? thermometer;
    public VillageDoor? outsideDoor;
    public VillageDoor? insideDoor;
    public BathSteamFX? steamFX;
    public SceneObject[] fuelVisuals = [];
    public Light? fireGlow;
    public Particles? fireParticles;
    public Speaker? audioSource;
    public SoundClip? addLogClip;
    public SoundClip[] otherAddLogClips = [];
    public SoundClip? waterHissClip;

    /// <summary>The frame of the whole bath house.</summary>
    public SceneObject? RoomRoot => roomRoot ?? Object.Parent;

    public BathStove? Stove => stove;
    public VillageDoor? OutsideDoor => outsideDoor;
    public VillageDoor? InsideDoor => insideDoor;

    private bool IsFireboxOpen => stove is { Alive: true, CanLoadFirewood: true };

    protected override void Created()
    {
        Initialize();
        BindScene();
    }

    public void BindScene()
    {
        roomRoot = RoomRoot ?? Object;
        stove ??= roomRoot.Below<BathStove>(inactiveToo: true);
        thermometer ??= roomRoot.Below<BathThermometer>(inactiveToo: true);
        outsideDoor ??= DoorOf(roomRoot.Find("EntryDoor"));
        insideDoor ??= DoorOf(roomRoot.Find("SteamDoor"));
        stove?.AshDoor?.SetInteractive(false);
        steamFX?.BindVents(roomRoot, insideDoor, outsideDoor);
        if (stove != null && stoveAttachment != null)
        {
            stoveAttachment.SetParent(stove.Object);
            stoveAttachment.Place(stove.Object.Position, stove.Object.Rotation);
            stoveAttachment.LocalScale = Vector3.One;
        }
        UpdateVisuals();
    }

    /// <summary>A plain leaf is given its hinge.</summary>
    private static VillageDoor? DoorOf(SceneObject? leaf)
    {
        if (leaf?.Get<VillageDoor>() is { } known) return known;
        if (leaf?.Get<Shape>() is not { } shape) return null;
        var body = leaf.Get<Body>() ?? leaf.Add(new Body { IsKinematic = true, HasGravity = false });
        var door = leaf.Add<VillageDoor>();
        door.Configure(body, shape, DoorDegrees);
        return door;
    }

    protected override void Frame()
    {
        Simulate(Time.Delta, Opening(insideDoor), Opening(outsideDoor));
        UpdateVisuals();
    }

    private static float Opening(VillageDoor? door) => door.IfAlive?.OpenFraction ?? 0;

    public void UpdateVisuals()
    {
        if (fireParticles.Alive && fireParticles.IsEmitting != IsBurning)
        {
            if (IsBurning) fireParticles.Play();
            else fireParticles.Stop(clear: true);
        }
        thermometer.IfAlive?.SetTemperatureCelsius(temperature);
        for (var i = 0; i < fuelVisuals.Length; i++) CrumblesAway.Show(fuelVisuals[i], fuelSeconds > secondsPerLog * i);
        fireGlow?.Intensity = IsBurning ? GlowIntensity : 0;
        steamFX.IfAlive?.SetState(steam, Opening(insideDoor), Opening(outsideDoor));
    }

    public void WaterSound() => audioSource.IfAlive?.PlayOnce(waterHissClip);

    public bool ContainsSteam(Vector3 worldPoint)
    {
        var frame = RoomRoot ?? Object;
        var at = frame.PointToLocal(worldPoint);
        var front = insideDoor.Alive ? frame.PointToLocal(insideDoor.Object.Position).Z - BehindDoor : SteamFront;
        return MathF.Abs(at.X) < SteamHalfWidth && at.Y is > SteamBottom and < SteamTop && at.Z > SteamBack && at.Z < front;
    }

    protected override void Disabled() => fireParticles.IfAlive?.Stop(clear: true);
}
