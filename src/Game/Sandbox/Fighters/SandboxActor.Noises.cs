namespace Zumel.Sandbox;

// What is heard of a fighter's body: steps like the father's, blows, and the fall. A giant's are deep, a dwarf's high.
public partial class SandboxActor
{
    private const float Stride = 1.5f;              // m at size 1 between two steps
    private const float StepVolume = 0.7f;          // of one alone; a crowd shares it
    private const float BlowVolume = 0.4f;
    private const float PitchSpread = 0.07f;        // a dozen blows at once, all alike, are one honk
    private const int NoisePriority = 200;          // however many run, wind and music go on

    private Speaker? noises;
    private float walked;                           // m since his last step

    private void HearSteps()
    {
        if (Kind != SandboxKind.Dad || owner!.Original is not { Alive: true } father) return;
        walked += agent.Velocity.Flat.Length() * Time.Delta;
        if (walked < Stride * scale) return;
        walked = 0;
        var takes = father.noises[Plan.Estate.IsIndoors(Object.Position) ? "wood" : "snow"];
        Hear(Dice.Game.Pick(takes), StepVolume / MathF.Sqrt(owner.Actors.Count));
    }

    private void HearFall()
    {
        Hear(Resources.Load<SoundClip>("sounds/hits/slap"), BlowVolume);
        var fall = Kind == SandboxKind.Snowman ? $"snow/block_breaks_{Dice.Game.Range(1, 4)}" : "foley/fall";
        Hear(Resources.Load<SoundClip>("sounds/" + fall), BlowVolume);
    }

    private void Hear(SoundClip? noise, float volume)
    {
        noises ??= Object.Add(new Speaker { Priority = NoisePriority });
        noises.Pitch = VoicePitch * Dice.Game.Range(1 - PitchSpread, 1 + PitchSpread);
        noises.PlayOnce(noise, volume);
    }
}
