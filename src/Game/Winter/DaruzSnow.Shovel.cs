/*
 * Moves the shovel under the camera through push, lift and return, and adds the sound, chunks and
 * puffs of a hit. BindCamera finds or makes the shovel and hangs it on a pivot; TurnToTarget then
 * turns the pivot while Swing moves the shovel below it, so the two motions add up without
 * overwriting each other. Both read their progress from swingUntil and strokeDuration, and
 * BeginSwing has to reset swung for each stroke. The hit effects are called separately, once snow
 * has really been struck.
 */
namespace Zumel.Winter;

// How the shovel in the boy's hands looks and sounds.
public partial class DaruzSnow
{
    /// <summary>
    /// With a stroke of 0.48 s the push ends after about 0.18 s and the lift after about 0.34 s.
    /// </summary>
    private const float PushEnds = 0.38f, LiftEnds = 0.7f;      // shares of the swing
    private const int MostPuffs = 1400;

    public Particles? shovelPuff;
    public SceneObject? shovelPrefab;           // made under the camera when there is no visual
    public SceneObject? shovelVisual;
    public Sprite? shovelIcon;
    public Vector3 pushOffset = new(-0.08f, -0.2f, 0.42f), liftOffset = new(0.18f, 0.22f, -0.14f);      // m
    public Vector3 pushAngles = new(18, 0, -4), liftAngles = new(-36, -22, 16);                         // degrees
    public int snowBurstCount = 180;
    public Vector2 burstSpeed = new(3.5f, 8);   // m/s
    public Speaker? snowHitAudioSource;
    public SoundClip? snowHitClip;
    public float snowHitVolume = 0.85f;

    private bool ownsVisual;
    private SceneObject? aimPivot;
    /// <summary>
    /// The local pose read in HangShovel, so the shovel must be at rest then. Swing adds its offset
    /// to this and not to the pose of the last frame, so offsets don't pile up.
    /// </summary>
    private Vector3 restPosition;
    private Quaternion restRotation = Quaternion.Identity;
    private Speaker? automaticHitSource;
    private Button? mobileButton;
    private ShovelSnowChunks? chunks;
    private float swung;                        // share of the swing so far, 1 at rest

    private void PreparePuff()
    {
        if (shovelPuff.Alive) (shovelPuff.InWorld, shovelPuff.Max, shovelPuff.Gravity) = (true, MostPuffs, 1.4f);
    }

    /// <summary>
    /// UpdateShovel calls this again each frame until a live camera is found. A shovel already
    /// assigned is kept; the prefab is cloned only when there is none.
    /// </summary>
    private void BindCamera()
    {
        view = Camera.Main;
        inventory = Scenes.Find<PlayerInventory>();
        if (!view.Alive) return;
        playerController = view.Above<Controller>() ?? Controller.instance;
        if (shovelPrefab != null && !shovelVisual.Alive) MakeShovel(view.Object);
        if (shovelVisual.Alive)
        {
            HangShovel(view);
            bladeContact = shovelVisual.Below<ShovelBladeContact>(inactiveToo: true);
            chunks = shovelVisual.Below<ShovelSnowChunks>(inactiveToo: true);
            if (bladeContact.Alive) bladeContact.Bind(this);
            else Log.Warn("Assign ShovelBladeContact to the shovel cutting edge.", this);
        }
        if (!blockFracture.Alive) blockFracture = Get<SnowBlockFracture>();
        BindTouchButton();
    }

    private void MakeShovel(SceneObject camera)
    {
        shovelVisual = shovelPrefab!.Clone();
        // Stays hidden until UpdateShovel finds the shovel usable and calls ShowShovel.
        shovelVisual.IsEnabled = false;
        shovelVisual.SetParent(camera, keepPlace: false);
        shovelVisual.LocalPosition = new(0.38f, -0.22f, 0.95f);
        shovelVisual.LocalRotation = Rotation.Euler(-58, -12, -15);
        shovelVisual.LocalScale = new(0.73f);
        ownsVisual = true;
    }

    /// <summary>Camera, sway of the hand, turn to the target, shovel: each below the one before.</summary>
    private void HangShovel(Camera camera)
    {
        if (!aimPivot.Alive) aimPivot = new("Shovel aim", HeldItemMotion.Ensure(camera).Object);
        if (shovelVisual!.Parent != aimPivot) shovelVisual.SetParent(aimPivot, keepPlace: false);
        (restPosition, restRotation) = (shovelVisual.LocalPosition, shovelVisual.LocalRotation);
    }

    // For scenes where the boy has no pockets.
    private void BindTouchButton()
    {
        // Asked every frame, so the button also appears when touch controls are switched on later;
        // once it lives, this returns at once.
        if (inventory.Alive || mobileButton.Alive || playerController is not { Alive: true, UsesTouchControls: true, TouchControlsRoot: { } root }) return;
        var picture = Ui.Create<Picture>(root.Object, "Shovel");
        picture.Object.Layer = root.Object.Layer;
        (picture.Sprite, picture.KeepsAspect) = (shovelIcon, true);
        picture.Rect.Pin(corner: new(1, 0), position: new(-199, 343), size: new(146, 146));
        picture.Rect.Pivot = new(0.5f, 0.5f);
        mobileButton = picture.Object.Add(new Button { Target = picture });
        mobileButton.Clicked.Add(Shovel);
    }

    /// <summary>
    /// Setting swung to 1 means that Swing sees no threshold crossed and throws no chunks of a
    /// stroke cut short. The touch button stays in view but dead during a pause, and goes away only
    /// when the shovel is unavailable or touch controls are off.
    /// </summary>
    private void HideShovel()
    {
        swung = 1;
        shovelVisual.IfAlive?.IsEnabled = false;
        if (!mobileButton.Alive) return;
        mobileButton.Object.IsEnabled = playerController!.UsesTouchControls && !ShovelUnavailable;
        mobileButton.IsUsable = false;
    }

    private void ShowShovel() => shovelVisual.IfAlive?.IsEnabled = true;

    private void ReadyTouchButton()
    {
        if (!mobileButton.Alive) return;
        mobileButton.Object.IsEnabled = playerController!.UsesTouchControls;
        mobileButton.IsUsable = Time.Now >= nextStroke && !animatorDigging;
    }

    /// <summary>
    /// The turn follows half a sine wave: none at the start, full at mid-swing, none at the end. A
    /// quarter into the swing left is 0.75 and the weight sin(45°), about 0.71. After the swing
    /// left is negative and the pivot is back at identity.
    /// </summary>
    private void TurnToTarget()
    {
        if (!aimPivot.Alive) return;
        var left = (float)(swingUntil - Time.Now) / strokeDuration;
        var weight = left < 0 ? 0 : MathF.Sin(MathF.PI * (1 - Math.Clamp(left, 0, 1)));
        aimPivot.LocalRotation = Quaternion.Slerp(Quaternion.Identity, strokeAim, weight);
    }

    private void BeginSwing()
    {
        swung = 0;
        chunks.IfAlive?.BeginDig();
    }

    /// <summary>Pushes the blade into the snow, lifts it, and comes back.</summary>
    private void Swing()
    {
        // A live animator moves the shovel itself; loading and throwing of chunks from here are
        // then left out as well.
        if (!shovelVisual.Alive || shovelAnimator.Alive) return;
        var left = (float)(swingUntil - Time.Now) / strokeDuration;
        var progress = left < 0 ? 1 : 1 - Math.Clamp(left, 0, 1);
        var (offset, angles) = SwingAt(progress);
        shovelVisual.LocalPosition = restPosition + offset;
        shovelVisual.LocalRotation = restRotation * Rotation.Euler(angles.X, angles.Y, angles.Z);
        // Compares the last frame's progress with this one's, so each event fires once per swing.
        // If a slow frame jumps from 0.3 to 0.8, both fire in it, loading before throwing.
        if (swung < PushEnds && progress >= PushEnds) chunks.IfAlive?.LoadSnowChunks();
        if (swung < LiftEnds && progress >= LiftEnds) chunks.IfAlive?.ThrowSnowChunks();
        swung = progress;
    }

    /// <summary>
    /// The three phases join without a jump, as each starts from the pose where the one before
    /// ended, and the last returns to zero. Progress 0.54 is halfway through the lift: (0.54 -
    /// 0.38) / 0.32 = 0.5.
    /// </summary>
    private (Vector3 Offset, Vector3 Angles) SwingAt(float progress)
    {
        if (progress < PushEnds)
        {
            var push = Maths.Smooth(progress / PushEnds);
            return (pushOffset * push, pushAngles * push);
        }
        if (progress < LiftEnds)
        {
            var lift = Maths.Smooth((progress - PushEnds) / (LiftEnds - PushEnds));
            return (Vector3.Lerp(pushOffset, liftOffset, lift), Vector3.Lerp(pushAngles, liftAngles, lift));
        }
        var back = 1 - Maths.Smooth((progress - LiftEnds) / (1 - LiftEnds));
        return (liftOffset * back, liftAngles * back);
    }

    private void MeetSnow()
    {
        chunks.IfAlive?.RegisterSnowHit();
        onSnowHit.Call();
    }

    private void PlaySnowHit(Vector3 at)
    {
        if (snowHitClip == null) return;
        // An assigned speaker plays from where it stands; only the automatic one is moved to the
        // hit.
        var source = snowHitAudioSource.IfAlive ?? HitSourceAt(at);
        source.PlayOnce(snowHitClip, snowHitVolume);
    }

    private Speaker HitSourceAt(Vector3 at)
    {
        if (!automaticHitSource.Alive)
            automaticHitSource = new SceneObject("Shovel snow impact audio", Object).Add(new Speaker { Space = 1, Near = 1, Far = 15 });
        automaticHitSource.Object.Position = at;
        return automaticHitSource;
    }

    private void PuffAt(Vector3 at, bool isIce)
    {
        if (!shovelPuff.Alive) return;
        shovelPuff.Object.IsEnabled = true;
        shovelPuff.IsHidden = false;
        shovelPuff.Object.Position = at + Vector3.Up * 0.04f;
        // snowBurstCount only counts above 180: a setting of 50 still gives 180 puffs, 36 of them
        // large, since every fifth one is.
        var (dice, count) = (Dice.Game, Math.Max(snowBurstCount, 180));
        for (var i = 0; i < count; i++)
        {
            var aside = dice.InDisc();
            shovelPuff.Emit(new Particle
            {
                Position = shovelPuff.Object.Position + new Vector3(dice.Range(-0.65f, 0.65f), 0, dice.Range(-0.65f, 0.65f)),
                Velocity = new Vector3(aside.X, dice.Range(0.6f, 1.2f), aside.Y).Normalized * dice.Range(burstSpeed.X, burstSpeed.Y),
                Size = i % 5 == 0 ? dice.Range(0.22f, 0.38f) : dice.Range(0.07f, 0.16f),
                Life = dice.Range(0.65f, 1.35f),
                Color = isIce ? new(0.55f, 0.78f, 0.9f) : new(0.9f, 0.96f, 1),
                Angle = dice.Range(-180f, 180f),
                Spin = dice.Range(-220f, 220f),
            });
        }
    }

    private void PuffAtGate(Vector3 at)
    {
        if (!shovelPuff.Alive) return;
        shovelPuff.Object.IsEnabled = true;
        shovelPuff.Object.Position = at;
        shovelPuff.Emit(60);
    }
}
