namespace Zumel.Pranks;

/// <summary>Notes rise from the car's radio for as long as it plays, his songs or the boy's.</summary>
public class MusicNotes : Component
{
    private const float Before = 0.35f;         // m from the dashboard: behind the windscreen they would be faint
    private const float Above = 0.5f;           // m: nor behind his boots

    public DadLeisureAI? dad;

    private Particles notes = null!;

    protected override void Created()
    {
        var place = Object.Position + Object.Forward * Before + Vector3.Up * Above;
        notes = new SceneObject("Notes", Object) { Position = place }.Add(Rising());
    }

    private static Particles Rising() => new()
    {
        Materials = [new("note") { Name = "Music note", Blend = Blend.Transparent }],
        PlaysAtStart = false,
        Rate = 4,
        Max = 16,
        Emitter = Emitter.Sphere,
        Radius = 0.16f,
        Life = (1.6f, 2.4f),
        Speed = (0.05f, 0.25f),
        Size = (0.24f, 0.38f),
        Drift = new(0, 0.3f, 0),
        Noise = 0.5f,
        Angle = (-18, 18),
        Spin = (-25, 25),
        Tint = (Color.Hex("fff3c4"), Color.Hex("ffc02e")),
        SizeOverLife = new((0, 0.2f), (0.15f, 1), (1, 1)),
        ColorOverLife = new((0, Color.White), (0.7f, Color.White), (1, Color.White.Fade(0))),
    };

    protected override void Frame() =>
        notes.SetEmitting(dad is { Alive: true } && (dad.RadioSabotagePlaying || dad.Garage.Radio.Playing != null));
}
