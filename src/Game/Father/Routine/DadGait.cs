namespace Zumel.Leisure;

/// <summary>Makes his steps match the ground he covers, whoever moves him.</summary>
internal sealed class DadGait(DadLeisureAI dad)
{
    private const float StartsAt = 0.12f, StopsAt = 0.04f;      // m/s: between them he goes on as he was
    private const float Response = 0.12f, BlendSpeed = 10;
    private const float WalkCycle = 2.4f, RunCycle = 4.8f;      // m/s at which the clips fit as they are
    private const float JumpLeast = 2;                          // metres in one frame: he was set down elsewhere

    private Motion? figure;
    private Vector3 last;
    private bool isMoving;
    private float smoothed, blend;

    /// <summary>How fast he really moved in the last frame, in m/s.</summary>
    public float Speed { get; private set; }

    public void Tick(float seconds)
    {
        if (seconds <= 0 || dad.animator is not { } shown) return;
        var (position, walker) = (dad.Body.Position, dad.Body.agent);
        if (shown != figure)
        {
            (figure, isMoving, smoothed, blend) = (shown, false, 0, 0);
            Speed = walker.Velocity.Flat.Length();
        }
        else
        {
            var way = (position - last).Flat.Length();
            Speed = way > MathF.Max(JumpLeast, 4 * walker.Speed * seconds) ? 0 : way / seconds;
        }
        last = position;

        smoothed += (Speed - smoothed) * (1 - MathF.Exp(-seconds / Response));
        isMoving = Speed > (isMoving ? StopsAt : StartsAt);
        blend = Maths.Towards(blend, isMoving ? 1 : 0, BlendSpeed * seconds);

        var clock = shown.Speed > 0 ? shown.Speed : 1;          // a hurried figure still steps in time
        shown.Set("Speed", blend);
        shown.Set("WalkTempo", Math.Clamp(smoothed / WalkCycle, 0.6f, 1.6f) / clock);
        var runTempo = Math.Clamp(smoothed / RunCycle, 0.6f, 3.2f);
        shown.Set("RunTempo", smoothed <= 0.08f ? 0 : runTempo / clock);
        shown.Set("RunStride", smoothed / runTempo);            // steps get shorter where they can't get slower
    }
}
