/*
 * Watches the back gate, the inspection, the hob's bucket and Santa for states that must not occur
 * or must not last. MeetGateAndSanta has to run first, since the three fields are null until it
 * fills them.
 */
namespace Zumel.Tests.Soak;

// The back gate and Santa.
internal sealed partial class Referee
{
    private const float LongestInspection = 100;    // s

    private BackGateEscape gate = null!;
    private BucketBoilingStation hob = null!;
    private SantaFenceReaction santa = null!;

    /// <summary>
    /// Measured in the gate's own space, with the door open: a boy at X 0.5, Z 3 counts, one at Z 0
    /// or Z 5 does not.
    /// </summary>
    private bool IsBeyondGate => gate.door!.IsOpen && gate.Object.PointToLocal(boy.Object.Position) is { X: > -1.2f and < 1.2f, Z: > 0 and < 5 };

    /// <summary>Santa waits as long as the boy is shut away, and that may be long.</summary>
    private bool IsSantaWaiting => santa.Phase == SantaFenceReaction.EncounterPhase.Chasing && !boy.AcceptsGameplayInput;

    private void MeetGateAndSanta()
    {
        gate = Breakout.Gate;
        hob = Breakout.Hob;
        santa = SantaTests.Santa;
    }

    private void LookAtGateAndSanta(GameRunState run)
    {
        Never("The gate is open though it is barred", gate.door!.IsOpen && !gate.Ready);
        Never("The father has gone through the gate", gate.Object.PointToLocal(dad.Body.Position) is { X: > -2 and < 2, Y: < 1, Z: > 0 });
        Never("An inspection does not end", dad.Is(DadBusy.GateInspection), LongestInspection);
        // An occupied hob must have exactly one bucket below it, an empty one none; inactive
        // buckets count too.
        Never("The hob has lost or doubled a bucket", hob.AllBelow(inactiveToo: true, buckets).Count != (hob.Occupied ? 1 : 0));
        Never("Santa is out without a capture", santa.Busy && !run.CaptureInProgress);
        Never("Santa's black stays", santa.FadeOpacity > 0, LongestIdle);
    }
}
