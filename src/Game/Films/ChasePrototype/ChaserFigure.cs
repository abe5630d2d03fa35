/*
 * Matches the father's run to the speed of his walker in Frame, and sets his look and lips in
 * LateFrame. Both leave off once the chaser has caught the boy, because CaughtScreen then halts
 * the animation and shapes the face itself.
 */
namespace Zumel.ChasePrototype;

/// <summary>The legs and the face of the chaser, until the caught screen takes them over.</summary>
internal sealed class ChaserFigure : Component
{
    private const float ClipSpeed = 4.8f;       // m/s that the feet of his run cover
    private const string Pace = "Pace";
    private const string Tempo = "Tempo";

    public DadChaseAI chaser = null!;

    private readonly DialogueMouth mouth = new();
    private Motion motion = null!;
    private Walker walker = null!;
    private FilmFace face = null!;

    protected override void Created()
    {
        motion = Need<Motion>();
        motion.Graph = new(new MotionState
        {
            Name = "Run",
            Blend = [(0, FilmCast.Clip("father/Idle")), (2, FilmCast.Clip("father/Trot")), (ClipSpeed, FilmCast.Clip("father/Run"))],
            BlendBy = Pace,
            SpeedBy = Tempo,
        });
        walker = chaser.Need<Walker>();
        face = new(Object);
    }

    protected override void Frame()
    {
        if (chaser.Caught) return;
        var speed = walker.Velocity.Flat.Length();
        motion.Set(Pace, speed);
        // Up to 4.8 m/s the blend alone slows the legs. Above that the run is played faster, so
        // 5.5 m/s gives 1.15 and the feet do not slide.
        motion.Set(Tempo, MathF.Max(speed / ClipSpeed, 1));
    }

    protected override void LateFrame()
    {
        if (!chaser.Caught) face.Show(DadLook.Cross, mouth.Read(chaser.chaseVoice));
    }
}
