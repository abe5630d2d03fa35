using static Zumel.Leisure.SlapPose;

namespace Zumel.Leisure;

// In a room a giant has his head in the attic. He can't lift the boy to it, so he only knocks him down.
internal sealed partial class SlapCapture
{
    private bool knocksDown;

    private bool CanLiftToFace(Vector3 eye)
    {
        if (dad.Body.Size <= 1) return true;
        var way = Vector3.Up * (BeforeFace(eye).Y - eye.Y);
        foreach (var hit in Physics.CastRay(eye, way, way.Length()))
            if (hit.Shape.Body == null) return false;
        return true;
    }

    /// <summary>The life is lost as the palm lands; a boy who has run out of his reach by then keeps it.</summary>
    private Steps KnockDown(Controller player)
    {
        HasStruck = false;
        var isHeldAlready = player.IsInCinematic && !PlayerBootKnockdown.Down(player);      // before the laptop
        knocksDown = true;
        dad.Now(DadPhase.Slapping, "Догнал: замахивается и даёт пощёчину");
        try
        {
            dad.Body.FadeTo("AggressiveSlap", FadeSeconds);
            yield return Wait.For(dad.Body.Follow("AggressiveSlap", SwingSeconds + SwingPatience, share =>
            {
                if (share < Impact || HasStruck || !isHeldAlready && !dad.Senses.CanCatchPlayer()) return;
                if (isHeldAlready) ComputerPrank.Active?.FinishCapture();           // or he could not fall
                HasStruck = PlayerBootKnockdown.Down(player) || PlayerBootKnockdown.TryHit(player, dad.Body.Forward) || isHeldAlready;
                if (!HasStruck) return;
                sounds.PlaySlapSound();
                if (run is not { Alive: true } || !run.TryBeginCapture(out ticket, dad)) return;
                run.CommitCapture(ticket, dad.Reproach.LineOnceCaught);
                run.FinishCapture(ticket);
            }));
        }
        finally
        {
            knocksDown = false;
            dad.Voice.ChatAgainIn(SilenceAfter);
            dad.Body.Trigger("Locomotion");
            if (dad.IsSlapping) dad.Now(DadPhase.Returning, dad.State);
        }
    }
}
