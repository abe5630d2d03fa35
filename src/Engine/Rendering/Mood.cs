namespace Zumel.Engine;

/// <summary>
/// The light of an hour. Colours are amounts of light; the fourth number is said beside each.
/// Directions point to where the light comes from, with y up.
/// </summary>
public record struct Mood
{
    // w of the last two: height (sine) where that colour is reached
    public Vector4 SkyLow;
    public Vector4 SkyMiddle;
    public Vector4 SkyTop;
    public Vector4 Bounce;                      // light thrown up by the ground; w: factor for all ambient light
    // the main light: it throws the shadows
    public Vector4 Sun;
    public Vector4 SunTowards;
    // a soft one against it; w: how far it reaches round things; its share left in shadow
    public Vector4 Fill;
    public Vector4 FillTowards;
    public Vector4 Glow;                        // round the place where sun or moon stands
    public Vector4 GlowTowards;                 // w: how narrow
    // w: per metre. Low-lying: density, fall-off by height, height of the ground, share of the sky's colour
    public Vector4 Fog;
    public Vector4 LowFog;
    public Vector4 Clouds;                      // w: cover
    public Vector4 Rim;                         // round people; w: light on faces
    public Vector4 Snow;                        // softness, sparkle, blue of shadows, 1 when it falls
    public Vector4 Lit;                         // strength of lamps, of window panes, of their light on the snow
    public Vector4 Look;                        // exposure, bloom, vignette, saturation

    /// <summary>A colour as on the screen, made into so much light.</summary>
    public static Vector4 Light(string hex, float strength, float w = 0) => new(Linear.Of(Color.Hex(hex)) * strength, w);
}
