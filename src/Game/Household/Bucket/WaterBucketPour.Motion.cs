namespace Zumel.Inventory;

// The pour from his hand: tip, stream, tip back. And the puddle that it leaves on snow.
public partial class WaterBucketPour
{
    private const float TiltSeconds = 0.18f;
    private const float PourVolume = 0.7f;

    public WaterStream stream = null!;
    public Speaker sound = null!;
    public SoundClip? pourClip;
    public float pourSeconds = 0.7f;
    public float streamWidth = 0.32f;           // m, with the drops round the jet; at the spout it is half as wide
    public float impactWidth = 0.7f;            // m, likewise where it lands
    public float dropletsPerSecond = 1800;
    public float splashesPerSecond = 420;

    public Material? puddleSurfaceMaterial;
    public float puddleSeconds = 1.8f;
    public float puddleSurfaceOffset = 0.035f;  // m above the snow

    private static readonly Vector3 spoutWithoutHand = new(0.3f, -0.2f, 0.55f);     // m from his eye

    private HeldBucket? held;

    public Vector3 Spout => held.Alive ? held.Mouth : Eye.PointToWorld(spoutWithoutHand);

    private WaterStream.Look Gush => new()
    {
        IsFromHand = true,
        Width = new((0, 0.2f * streamWidth), (0.15f, 0.4f * streamWidth), (0.6f, 0.8f * streamWidth), (1, 0.45f * impactWidth)),
        Speed = 6,
        FlightSeconds = (0.18f, 0.5f),
        DropsPerSecond = dropletsPerSecond,
        DropSpread = 0.22f * streamWidth,
        DropScatter = 0.45f,
        DropLingers = 0.08f,
        DropSize = (0.025f, 0.06f),
        SplashesFrom = 0.22f,
        FirstSplash = 24,
        SplashesPerSecond = splashesPerSecond,
        SplashSpread = 0.55f * impactWidth,
        SplashLift = 0.045f,
        SplashOutwards = 3,
        SplashUpwards = (1.2f, 3.5f),
        SplashSize = (0.03f, 0.075f),
        SplashLife = (0.4f, 0.65f),
    };

    protected override void Disabled()
    {
        StopRoutines();
        sound.IfAlive?.Stop();
    }

    private bool BeginPour(Vector3 landing, Action effect, SceneObject? movesWith = null)
    {
        inventory.PlayHeldItemAction(inventory.SelectedItem);
        Run(Pour(inventory.SelectedItem!, landing, effect, movesWith));
        return true;
    }

    private Steps Pour(InventoryItem item, Vector3 landing, Action effect, SceneObject? movesWith)
    {
        var offset = landing - (movesWith?.Position ?? default);
        held = HeldBucket.Of(inventory);
        pouring = true;
        try
        {
            yield return Phase(TiltSeconds, share => held?.Tilt(Maths.Smooth(share)), () => item.Alive);
            if (WasStopped || !item.Alive) yield break;

            item.Need<WaterBucketItem>().SetFilled(false);
            effect();
            BeginWater(Gush);
            yield return Phase(pourSeconds, Flow, () => IsHeld(item));
            if (WasStopped) yield break;

            stream.End();
            yield return Phase(TiltSeconds, share => held?.Tilt(1 - Maths.Smooth(share)));
        }
        finally
        {
            held.IfAlive?.Tilt(0);
            held = null;
            stream.End();
            pouring = false;
        }

        void Flow(float share)
        {
            if (movesWith.Alive) landing = movesWith.Position + offset;
            stream.Flow(held.IfAlive?.Source ?? Spout, Spout, landing, share * pourSeconds, pourSeconds);
        }
    }

    private void BeginWater(WaterStream.Look look)
    {
        stream.Begin(look);
        sound.PlayOnce(pourClip, PourVolume);
    }

    private void SpawnPuddle(Vector3 point)
    {
        if (puddleSurfaceMaterial == null || snow!.CreateFrozenBlockWaterSurface(point, puddleSurfaceOffset) is not { } sheet) return;
        var puddle = Scenes.Active.Create("Bucket puddle - above snow").Add<BucketWaterPuddleSurface>();
        puddle.Initialize(sheet, puddleSurfaceMaterial, point, puddleSeconds);
    }
}
