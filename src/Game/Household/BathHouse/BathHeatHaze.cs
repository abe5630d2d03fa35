namespace Zumel.Banya;

/// <summary>
/// The hot air of the steam room: mist and shimmer, painted on a box by a shader that knows how much of the room lies behind
/// each pixel. Seen from outside, the box is the room; from inside, it is a small one round the eye.
/// </summary>
public class BathHeatHaze : Component
{
    // Shares a second.
    private const float RiseRate = 1.5f;
    private const float FallRate = 2.5f;
    private const float PulseDecay = 0.4f;

    private const float AroundEye = 0.5f;       // m, the side of the small box

    private static readonly Vector3 heatSource = new(0.18f, 1, -0.17f);     // in the stove's frame

    public BathClimate? climate;
    public Bounds room;
    public float density = 0.26f;
    public float roomDistortion = 0.0015f;
    public float stoveDistortionBoost = 3.5f;
    public float flowSpeed = 0.07f;
    public Color mistColor = new(0.93f, 0.95f, 0.97f);

    private MeshVisual surface = null!;
    private float intensity;
    private float pulse;
    private float steamAge;                     // s since the bath became hot
    private bool wasHot;

    public float Intensity => intensity;
    public BathClimate? Climate => climate;

    protected override void Created()
    {
        surface = Need<MeshVisual>();
        surface.IsEnabled = false;
    }

    public void PulseSteam(float strength) => pulse = MathF.Max(pulse, Math.Clamp(strength, 0, 1));

    protected override void LateFrame()
    {
        var hot = climate is { Alive: true, IsHot: true };
        if (hot) steamAge = (wasHot ? steamAge : 0) + Time.Delta;
        wasHot = hot;
        intensity = Maths.Towards(intensity, hot ? 1 : 0, (hot ? RiseRate : FallRate) * Time.Delta);
        pulse = Maths.Towards(pulse, 0, PulseDecay * Time.Delta);
        surface.IsEnabled = intensity > 0.0001f && !FarViewQuality.IsLow;
        if (!surface.IsEnabled) return;

        var values = surface.Own;
        values.Set("_Intensity", intensity);
        values.Set("_SteamAge", steamAge);
        values.Set("_Pulse", pulse);
        values.Set("_Density", density * (1 + 0.1f * pulse));
        values.Set("_Distortion", roomDistortion * (1 + 0.2f * pulse) * (climate is { IsOverheated: true } ? 1.5f : 1));
        values.Set("_StoveBoost", stoveDistortionBoost);
        values.Set("_FlowTime", (float)Time.Now * flowSpeed);
        values.Set("_HeatSourceWS", new Vector4(climate?.Stove?.Object.PointToWorld(heatSource) ?? room.Center, 1));
        values.Set("_FogColor", new Vector4(mistColor.R, mistColor.G, mistColor.B, mistColor.A));
        values.Set("_RoomLow", new Vector4(room.Min, 0));
        values.Set("_RoomHigh", new Vector4(room.Max, 0));
    }

    protected override void BeforeCamera(Camera camera)
    {
        if (!surface.IsEnabled) return;
        var eye = camera.Object.Position;
        var isInside = Vector3.Distance(room.Closest(eye), eye) < AroundEye / 2;
        Object.Position = isInside ? eye : room.Center;
        Object.LocalScale = isInside ? new(AroundEye) : room.Size;
        surface.Own.Set("_Inside", isInside ? 1 : 0);
    }

    protected override void Disabled()
    {
        surface.IsEnabled = false;
        intensity = 0;
        pulse = 0;
        steamAge = 0;
        wasHot = false;
    }
}
