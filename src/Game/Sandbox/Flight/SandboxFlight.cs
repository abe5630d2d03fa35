namespace Zumel.Sandbox;

/// <summary>An eye that flies freely, while the boy stays frozen where he stood.</summary>
public partial class SandboxFlight : Component
{
    private const float SpeedFactor = 1.5f;     // times the catalogue's
    private const float TouchLook = 0.175f;     // degrees a pixel, times the player's own setting
    private const float SteepestLook = 85;      // degrees
    private const float LeastHeight = 0.9f;     // m above the ground: above the snow and the floors too
    private const float MostHeight = 60;        // m

    private static readonly Vector3 lowCorner = new(-95, 0, -180);      // of the land that he may fly over
    private static readonly Vector3 highCorner = new(165, 0, 100);

    private SandboxDirector owner = null!;
    private Camera ground = null!;
    private Ear? groundListener;
    private HeldBoy? held;
    private float yaw;
    private float pitch;

    // As they were before the flight.
    private bool cameraEnabled;
    private bool listenerEnabled;

    public bool IsFlying { get; private set; }
    public Camera? View { get; private set; }

    public void Begin(SandboxDirector director)
    {
        if (IsFlying || director.Inventory.IfAlive?.View is not { } eye || director.Player is not { } player) return;
        owner = director;
        ground = eye;

        var flier = new SceneObject("Камера свободного полёта", Object);
        flier.Place(eye.Object.Position, eye.Object.Rotation);
        View = flier.Add<Camera>();
        View.CopyFrom(eye);
        flier.Add<Ear>();
        var angles = Rotation.Angles(flier.Rotation);
        pitch = angles.X;
        yaw = angles.Y;

        groundListener = eye.Get<Ear>();
        cameraEnabled = eye.IsEnabled;
        listenerEnabled = groundListener is { IsEnabled: true };
        eye.IsEnabled = false;
        groundListener?.IsEnabled = false;

        IsFlying = true;
        held = new(player, eye);
        held.Freeze();
        owner.Inventory!.RefreshSelection();
        GameRunState.Active?.Changed.Add(EndWithRun);
        if (hud == null) BuildHud(player);
        hud!.Object.IsEnabled = true;
        ConfigureHud();
    }

    public void End()
    {
        if (!IsFlying) return;
        IsFlying = false;
        GameRunState.Active?.Changed.Remove(EndWithRun);
        hud.IfAlive?.Object.IsEnabled = false;
        View.IfAlive?.Object.IsEnabled = false;
        View.IfAlive?.Object.Destroy();
        View = null;
        if (Scenes.IsUnloading || !ground.Alive) return;

        ground.IsEnabled = cameraEnabled;
        groundListener?.IsEnabled = listenerEnabled;
        held?.Dispose();
        owner.Inventory.IfAlive?.RefreshSelection();
    }

    /// <summary>After the end there is no window to switch it off with, and a film must find the boy as he is.</summary>
    private void EndWithRun()
    {
        if (SandboxActor.GameEnded()) End();
    }

    protected override void Frame()
    {
        EndWithRun();
        if (!IsFlying || owner.MenuOpen || Time.Scale <= 0) return;
        ConfigureHud();
        if (owner.Window.TransitionFrame != Time.Frame && Input.Take(Key.Escape))
        {
            owner.Open();
            return;
        }

        var player = owner.Player!;
        var speed = owner.Catalog!.flightSpeed * SpeedFactor;
        if (player.UsesTouchControls)
        {
            var rise = (up.Held ? 1 : 0) - (down.Held ? 1 : 0);
            Fly(look.ConsumeOffset() * (player.Sensa * TouchLook), stick?.Direction ?? default, rise, speed);
        }
        else
        {
            var rise = Either(Key.Space, Key.E) - Either(Key.Ctrl, Key.Q);
            var boost = Input.IsHeld(Key.Shift) ? owner.Catalog.flightBoost : 1;
            Fly(player.ConsumeVehicleLook(), ControllerInput.Movement, rise, speed * boost);
        }
        Input.IsMouseLocked = !player.UsesTouchControls;

        static int Either(Key one, Key other) => Input.IsHeld(one) || Input.IsHeld(other) ? 1 : 0;
    }

    private void Fly(Vector2 turn, Vector2 push, float rise, float speed)
    {
        yaw += turn.X;
        pitch = Math.Clamp(pitch - turn.Y, -SteepestLook, SteepestLook);
        var flier = View!.Object;
        flier.Rotation = Rotation.Euler(pitch, yaw, 0);

        var way = flier.Right * push.X + flier.Forward * push.Y + Vector3.Up * rise;
        flier.Position = OverLand(flier.Position + (way.Length() > 1 ? way.Normalized : way) * (speed * Time.RealDelta));
    }

    private static Vector3 OverLand(Vector3 place)
    {
        var ground = TerrainSurface.Height(place, null, 0);
        var low = lowCorner with { Y = ground + LeastHeight };
        return Vector3.Clamp(place, low, highCorner with { Y = MathF.Max(low.Y, MostHeight) });
    }

    protected override void Destroyed() => End();
}
