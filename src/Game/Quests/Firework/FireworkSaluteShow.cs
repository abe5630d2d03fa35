using static Zumel.Quests.Firework.FireworkRocketEffects;

namespace Zumel.Quests.Firework;

/// <summary>
/// Six volleys of coloured stars. Each lights the snow below it and leaves a golden rain.
/// The higher the show bursts, the larger it is, so that it fills the sky. All measures are in its own space.
/// </summary>
public class FireworkSaluteShow : Component
{
    public const int VolleyCount = 6;
    public const float ShowSeconds = 8.6f;

    private const float ClearHeight = 19;       // m: a show of the scale 1 that bursts so high stays above the roofs
    private const float LargestScale = 3;
    private const float RoomScale = 0.15f;      // a larger show would burst beyond the ceiling and the walls
    private const float BelowCeiling = 1.1f;    // m
    private const float DriftSpeed = 6;         // m/s down to which the air slows a star
    private const float AirBrake = 3.2f;        // per second: a tenth of the excess, thirty times a second
    private const float TrailSeconds = 0.9f;
    private const float GlitterEvery = 0.05f;   // s
    private const int GlitterShare = 9;        // each time, one star in so many sheds a spark
    private const float GlowStrength = 1600;    // of a show of the scale 1
    private const float GlowRange = 150;        // m
    private const float GlowFade = 1.5f;        // per second

    private static readonly float[] Times = [0, 1.35f, 2.7f, 4.1f, 4.8f, 5.5f];
    private static readonly Vector3[] Offsets =
        [new(0, 0, 0), new(-4, 1.8f, 0.5f), new(4, 3, -0.5f), new(-3, 3.6f, 0), new(3.5f, 1.3f, 0.6f), new(0, 5, 0)];
    private static readonly Color[] Colors =
        [new(1, 0.65f, 0.12f), new(1, 0.12f, 0.1f), new(0.15f, 0.7f, 1), new(0.25f, 1, 0.48f), new(1, 0.28f, 0.65f), new(1, 0.82f, 0.3f)];
    private static readonly Color ember = new(1, 0.74f, 0.42f);
    private static readonly Material hazeLook = new("exhaust") { Name = "Salute haze", Blend = Blend.Transparent, DrawOrder = -1 };

    private readonly List<Particles> volleys = [];
    private readonly Dice chance = new(0);      // its own: what is only seen changes nothing in the game
    private Material? material;
    private SoundClip? boom;
    private Light glow = null!;
    private Particles? glitter;
    private float nextGlitter;

    public int VolleysFired { get; private set; }
    public float Age { get; private set; }

    public static FireworkSaluteShow Play(Vector3 position, Material? material, SoundClip? boom)
    {
        var place = Scenes.Active.Create("Салют — шесть залпов");
        var isInRoom = Array.Exists(Plan.Estate.Rooms, room => room.Bounds.Contains(position));
        place.Position = isInRoom ? position - Vector3.Up * BelowCeiling : position;
        place.LocalScale = new(isInRoom ? RoomScale : Math.Clamp(position.Y / ClearHeight, 1, LargestScale));
        var show = place.Add(new FireworkSaluteShow { material = material, boom = boom });
        show.glow = place.Add(new Light { Kind = LightKind.Point, Intensity = 0, Range = GlowRange });
        show.Run(show.Sequence());
        return show;
    }

    private Steps Sequence()
    {
        while (Age < ShowSeconds)
        {
            glow.Intensity = Maths.Ease(glow.Intensity, 0, GlowFade);
            while (VolleysFired < VolleyCount && Times[VolleysFired] <= Age) EmitVolley(VolleysFired);
            BrakeStars();
            ShedGlitter();
            Age += Time.Delta;
            yield return Wait.Frame;
        }
        Object.Destroy();
    }

    private void EmitVolley(int index)
    {
        var position = Offsets[index];
        var color = Colors[index];
        var isFinale = index == VolleyCount - 1;

        var stars = Create($"Залп {index + 1}", position);
        stars.Life = (1.85f, 2.65f);
        stars.Speed = isFinale ? (10, 15) : (8, 12);
        stars.Size = (0.3f, 0.48f);
        stars.Tint = (color, Color.Lerp(color, Color.White, 0.35f));
        stars.Gravity = 0.3f;
        stars.Max = 190;
        stars.Emitter = Emitter.Sphere;
        stars.Radius = 0.16f;
        stars.Burst = isFinale ? 180 : 145;
        stars.SizeOverLife = new((0, 0.45f), (0.15f, 1), (0.7f, 0.8f), (1, 0));
        stars.ColorOverLife = new((0, Color.White), (0.55f, Color.Lerp(Color.White, ember, 0.55f)), (1, ember.Fade(0)));
        stars.TrailLife = TrailSeconds;
        stars.TrailWidth = new((0, 0.65f), (1, 0));
        stars.ShowsAll = true;
        volleys.Add(stars);

        var flash = Create($"Вспышка {index + 1}", position);
        flash.ShowsAll = true;
        flash.Burst = 1;
        flash.Life = (0.22f, 0.22f);
        flash.Speed = (0, 0);
        flash.Size = isFinale ? (6, 6) : (4.5f, 4.5f);
        flash.Tint = Both(Color.Lerp(color, Color.White, 0.8f));
        flash.ColorOverLife = Gradient(Color.White.Fade(0.85f), Color.White.Fade(0));

        LightUp(position, color);
        VolleysFired++;
        if (boom != null) Bang(boom, position, isFinale ? 0.95f : 0.8f, 1 + 0.06f * (index % 3 - 1));
    }

    private Particles Create(string name, Vector3 position)
    {
        var particles = Configure(new(name, Object) { LocalPosition = position }, material, looping: false, scale: 0);
        particles.InWorld = false;
        particles.Duration = 0.15f;
        return particles;
    }

    /// <summary>The sky behind a volley and the snow below it take its colour. A low show is dim, or it would blind.</summary>
    private void LightUp(Vector3 position, Color color)
    {
        var haze = Create("Зарево", position);
        haze.Materials = [hazeLook];
        haze.ShowsAll = true;
        haze.Burst = 1;
        haze.Life = (1.8f, 1.8f);
        haze.Speed = (0, 0);
        haze.Size = (26, 26);
        haze.Tint = Both(color);
        haze.SizeOverLife = new((0, 0.4f), (0.25f, 0.85f), (1, 1));
        haze.ColorOverLife = new((0, Color.White.Fade(0.6f)), (0.3f, Color.White.Fade(0.22f)), (1, Color.White.Fade(0)));

        var share = Math.Clamp(Object.Position.Y / ClearHeight, 0.15f, LargestScale);
        if (Object.LocalScale.X < 1) share = RoomScale / 2;
        glow.Color = color;
        glow.Intensity = GlowStrength * share * share;
    }

    private void Bang(SoundClip clip, Vector3 position, float volume, float pitch)
    {
        var place = new SceneObject("Хлопок залпа", Object) { LocalPosition = position };
        place.Add(new Speaker { Clip = clip, Near = 18, Far = 140, Volume = volume, Pitch = pitch }).Play();
        place.Destroy(clip.Length / pitch + 0.2f);
    }

    private void BrakeStars()
    {
        foreach (var volley in volleys)
            foreach (ref var star in volley.Living)
            {
                var speed = star.Velocity.Length();
                if (speed > DriftSpeed) star.Velocity *= Maths.Ease(speed, DriftSpeed, AirBrake) / speed;
            }
    }

    private void ShedGlitter()
    {
        if (Age < nextGlitter) return;
        nextGlitter = Age + GlitterEvery;
        if (glitter == null)
        {
            glitter = Create("Блёстки", Vector3.Zero);
            glitter.Gravity = 0.2f;
            glitter.Drag = 1.5f;
            glitter.ColorOverLife =
                new((0, Color.Clear), (0.2f, Color.White), (0.4f, ember.Fade(0.2f)), (0.6f, Color.White), (1, ember.Fade(0)));
        }
        foreach (var volley in volleys)
            foreach (ref var star in volley.Living)
            {
                if (star.Age < star.Life / 3 || chance.Range(0, GlitterShare) != 0) continue;
                glitter.Emit(new Particle
                {
                    Position = volley.Object.LocalPosition + star.Position,
                    Velocity = chance.InSphere(),
                    Color = Color.Lerp(star.Color, ember, 0.7f).Fade(0.8f),
                    Size = 0.14f,
                    Life = MathF.Min(chance.Range(0.6f, 1.1f), ShowSeconds - Age),
                });
            }
    }
}
