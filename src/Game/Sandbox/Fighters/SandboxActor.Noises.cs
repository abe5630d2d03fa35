namespace Zumel.Sandbox;

// What is heard of a fighter's body: steps like the father's, blows, and the fall.
public partial class SandboxActor
{
    private const float Stride = 1.5f;              // m at size 1 between two steps
    private const float StepVolume = 0.35f;         // there may be two dozen of them
    private const float BlowVolume = 0.4f;

    private float walked;                           // m since his last step

    private void HearSteps()
    {
        if (Kind != SandboxKind.Dad) return;
        walked += agent.Velocity.Flat.Length() * Time.Delta;
        if (walked < Stride * scale) return;
        walked = 0;
        Sound.PlayAt(Resources.Load<SoundClip>($"sounds/foley/snow_{Dice.Game.Range(1, 7)}"), Object.Position, StepVolume);
    }

    private void HearFall()
    {
        Sound.PlayAt(Resources.Load<SoundClip>("sounds/hits/slap"), Chest, BlowVolume);
        Sound.PlayAt(Resources.Load<SoundClip>(Kind == SandboxKind.Snowman ? "sounds/snow/block_breaks_1" : "sounds/foley/fall"), Object.Position, BlowVolume);
    }
}
