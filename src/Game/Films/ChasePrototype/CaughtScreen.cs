/*
 * Ends the chase when DadChaseAI calls Show: the boy loses control, the father's face is set
 * before the player's camera, and game time stops. Reveal then fades a flash in real time and
 * brings up the button that leads to Restart, which loads the scene again. Time.Scale belongs to
 * the whole game, so Show's zero is undone in Restart and, should the screen go some other way, in
 * Destroyed.
 */
namespace Zumel.ChasePrototype;

/// <summary>The end of the plain chase: time stands still, and the father's face fills the screen until the scene is begun anew.</summary>
public class CaughtScreen : Component
{
    private const float ScreamVolume = 0.55f;
    private const float FlashSeconds = 0.65f;
    private const float FlashFrom = 0.72f;      // opacity
    private const float FlashTo = 0.1f;         // opacity
    private const int StingerSamples = 10584;
    private const int StingerRate = 22050;      // Hz
    private const int StingerSeed = 91;

    // The close-up, in shares of his height.
    private const float FocusAboveHead = 0.015f;
    private const float FocusWithoutHead = 0.89f;
    private const float FaceAhead = 0.035f;
    private const float ViewDistance = 0.24f;
    private const float ViewRise = 0.012f;
    private const float NarrowestAspect = 1.3f;     // on a narrower screen the camera steps back

    private static readonly Color red = new(0.45f, 0.025f, 0.015f);
    private static readonly Color dimmed = Color.Black.Fade(0.42f);
    private static readonly Color backdrop = new(0.04f, 0.029f, 0.031f);
    private static readonly Vector3 belowTheWorld = new(0, -12, 0);     // nothing else is seen there

    public Controller? controller;
    public Camera? playerCamera;
    public SceneObject? overlay;
    public Picture? flash;
    public Button? restartButton;
    public Speaker? screamAudio;
    public SoundClip? screamClip;
    public Canvas?[] gameplayCanvases = [];

    /// <summary>
    /// Lets Show work once, keeps Restart idle before it, and tells Destroyed whether this screen
    /// stopped the clock.
    /// </summary>
    private bool shown;

    protected override void Created()
    {
        overlay?.IsEnabled = false;
        restartButton?.Clicked.Add(Restart);
    }

    public void Show(DadChaseAI? dad)
    {
        if (shown || !dad.Alive) return;
        shown = true;
        if ((controller.IfAlive ?? Controller.instance) is { } boy)
        {
            boy.UnlockCursorAndDisableLook();
            boy.IsEnabled = false;
        }
        foreach (var canvas in gameplayCanvases) canvas.IfAlive?.IsEnabled = false;
        Input.IsMouseLocked = false;

        FrameDad(dad);
        overlay?.IsEnabled = true;
        // Held back until Reveal has finished the flash.
        restartButton?.Object.IsEnabled = false;
        // Without a set clip the stinger is made here and kept for later use.
        screamAudio.IfAlive?.PlayOnce(screamClip ??= CreateStinger(), ScreamVolume);
        Time.Scale = 0;
        Run(Reveal());
    }

    private void FrameDad(DadChaseAI dad)
    {
        var face = dad.ResolveScareFace();
        // The animation is sought upwards from the face, or below the father if he has none, and a
        // speed of 0 holds its pose.
        var animator = face != null ? face.Above<Motion>() : dad.Below<Motion>();
        animator?.Speed = 0;
        var head = animator?.Get<Skeleton>()?.Find(Bone.Head) ?? HeadOf(face);
        if (face != null) Scowl(face);

        playerCamera = playerCamera.IfAlive ?? Camera.Main;
        if (playerCamera is not { } camera) return;
        // Taken before he is moved. Without a face, a box centred one metre above his position
        // stands in for it.
        var bounds = face?.Bounds ?? new(dad.Object.Position + Vector3.Up, new(2));
        var size = MathF.Max(bounds.Size.Y, 1);
        // Only with a head is he moved out of the scene, because the head's position is read again
        // afterwards. The bounds would still describe his old place.
        if (face != null && head != null)
        {
            dad.Get<Walker>()?.IsEnabled = false;
            dad.Object.Place(belowTheWorld, Quaternion.Identity);
            camera.Background = backdrop;
        }

        // Read after the move, which also resets his rotation.
        var ahead = (animator?.Object ?? dad.Object).Forward.Flat.Normalized;
        // Without a head the result is null and the bounds serve: from a bottom at 0 and a size of
        // 2, the focus lies at 1.78.
        var focus = head?.Position + Vector3.Up * (FocusAboveHead * size) ?? bounds.Center with { Y = bounds.Min.Y + FocusWithoutHead * size };
        // For a size of 5 this is 1.2 m. On a screen with an aspect of 0.65 the factor is 2 and
        // the camera stands 2.4 m off.
        var distance = ViewDistance * size * MathF.Max(NarrowestAspect / camera.Aspect, 1);
        var offset = ahead * distance + Vector3.Up * (ViewRise * size);
        camera.Object.Place(focus + ahead * (FaceAhead * size) + offset, Rotation.Look(-offset));
        camera.Near = 0.025f;
        camera.FieldOfView = 48;
        if (face == null) return;
        // Just far enough for the figure, so what lies beyond is cut away and the backdrop shows.
        camera.Far = size + distance;
        foreach (var light in camera.AllBelow<Light>()) light.IsEnabled = false;
    }

    /// <summary>
    /// Accepts "Head" and names such as "rig:Head", but not "HeadTop".
    /// </summary>
    private static SceneObject? HeadOf(SkinnedVisual? face) =>
        face?.Bones.ToArray().FirstOrDefault(bone => bone.Name == "Head" || bone.Name.EndsWith(":Head", StringComparison.Ordinal));

    private static void Scowl(SkinnedVisual face)
    {
        // Clears what speech and mood left behind, or it would mix with the scowl.
        for (var i = 0; i < face.Mesh!.Morphs.Length; i++) face.SetMorph(i, 0);
        // One furious shape is enough by itself; only without it are an angry look and an open
        // mouth combined.
        if (DadChaseAI.FindFaceShape(face, "Furious") is >= 0 and var furious)
        {
            face.SetMorph(furious, 75);
            return;
        }
        face.SetMorph(DadChaseAI.FindFaceShape(face, "Angry"), 72);
        face.SetMorph(DadChaseAI.FindFaceShape(face, "MouthOpen"), 82);
    }

    private Steps Reveal()
    {
        // Counts real time, as game time stands still by now. Halfway, the red has an opacity of
        // 0.41.
        for (var passed = 0f; passed < FlashSeconds; passed += Time.RealDelta)
        {
            flash?.Color = red.Fade(Maths.Lerp(FlashFrom, FlashTo, passed / FlashSeconds));
            yield return Wait.Frame;
        }
        flash?.Color = dimmed;
        // Without a button the dimmed picture simply stays.
        if (restartButton == null) yield break;
        restartButton.Object.IsEnabled = true;
        Ui.Selected = restartButton;
    }

    public void Restart()
    {
        if (!shown) return;
        // The scale outlives the scene, so the new one would begin frozen without this.
        Time.Scale = 1;
        Sound.IsPaused = false;
        Scenes.Load(Scenes.Active.Name);
    }

    protected override void Destroyed()
    {
        if (shown) Time.Scale = 1;
    }

    /// <summary>A tone, a falling chirp and noise, which swell and die away together.</summary>
    public static SoundClip CreateStinger()
    {
        // The fixed seed gives the same noise each time. 10584 samples at 22050 Hz last 0.48 s.
        var dice = new Dice(StingerSeed);
        var samples = new float[StingerSamples];
        for (var i = 0; i < samples.Length; i++)
        {
            var t = (float)i / StingerRate;
            var noise = 0.17f * dice.Range(-1f, 1f);
            var tone = 0.14f * MathF.Sin(MathF.Tau * 343 * t);
            // The phase 190t - 100t² means a pitch of 190 - 200t, which falls from 190 Hz to 94 Hz
            // over the clip.
            var chirp = 0.27f * MathF.Sin(MathF.Tau * (190 * t - 100 * t * t));
            // Starts at zero and comes back close to it, so there is no click at either end. The
            // three parts add up to 0.58 at most and stay within full scale.
            var swell = MathF.Sin(MathF.PI * i / samples.Length) * MathF.Exp(-3 * t);
            samples[i] = swell * (tone + chirp + noise);
        }
        return new("Zumel caught stinger", samples, StingerRate);
    }
}
