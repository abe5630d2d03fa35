namespace Zumel.Tests.Soak;

// On a phone round buttons stand for the keys: each is there for what the screen offers, and long enough to be hit.
internal sealed partial class Referee
{
    private const float Blink = 0.2f;           // s
    private const float Steady = 0.003f;        // m that his eye may move, or a point 1 m before it

    private readonly List<GameplayHudFeedback> faces = [];
    private readonly Dictionary<Button, double> switchedAt = [];
    private HashSet<Button> lit = [];
    private HashSet<Button> litBefore = [];
    private (Vector3 At, Vector3 Along) steadyEye;
    private (Vector3 At, Vector3 Along) steadyTarget;
    private SceneObject? target;                // that he aims at
    private double steadySince;                 // he has done nothing, and neither he nor what he aims at has moved

    /// <summary>By their names.</summary>
    private string LitButtons()
    {
        (lit, litBefore) = (litBefore, lit);
        lit.Clear();
        foreach (var face in Scenes.FindAll(into: faces))
            if (face is { Canvas.IsEnabled: true } && face.Get<Button>() is { CanUse: true } button) lit.Add(button);
        return string.Join('\n', lit.Select(button => button.Name));
    }

    /// <summary>The lit button that has just had its tap. In the air he cannot jump, nor under a low roof.</summary>
    private Button? Tapped()
    {
        if (Ui.Selected is not Button button || !litBefore.Contains(button)) return null;
        var jumps = button.Get<JumpButton>() != null;
        if (jumps && (!boy.IsGrounded || boy.IsCrouchingForClearance)) return null;
        var actsAt = jumps || button.Get<InventoryInteractHoldButton>() != null ? TouchPhase.Began : TouchPhase.Ended;
        var isTapped = false;
        foreach (var touch in Input.Touches)
        {
            if (!button.Rect.Screen.Contains(touch.Position)) continue;
            if (touch.Phase == actsAt) isTapped = true;
            else if (touch.Phase == TouchPhase.Ended) return null;      // it was there only for the finger that has just left it
        }
        return isTapped ? button : null;
    }

    private void LookAtButtons()
    {
        LookForBlinks();
        if (!pockets.CanControl || pockets.IsInVehicleSeat || pockets.SuppressStandardActionUI) return;
        var isHandLit = lit.Contains(pockets.hud!.interactButton);
        var isLit = isHandLit || lit.Contains(pockets.hud.ActionButton);
        Never($"No button does \"{signs.Detail}\"", pockets.IsPressOffered && !isLit, Moment);
        Never("Nothing says what the hand's button does", isHandLit && signs is { Prompt: "", Detail: "" }, Moment);
    }

    /// <summary>
    /// Buttons come and go with what he looks at, and with what he does: a thing that he drops falls past his eye.
    /// So do his father who walks through his look, the gate that he swings, and the door that he takes in his hand.
    /// </summary>
    private void LookForBlinks()
    {
        var look = eye.Object;
        var looksOn = IsSteady(look, steadyEye) & !HasTargetMoved() && !IsSomebodyBefore(look);
        var isAtIt = Time.RealSince(pressedAt) < LongestAnswer || Time.Frame - handledIn < Handling;
        if (!signs.IsFree || !looksOn || isAtIt) (steadyEye, steadySince) = ((look.Position, look.Forward), Time.RealNow);
        lit.SymmetricExceptWith(litBefore);
        foreach (var button in lit)
        {
            var last = switchedAt.GetValueOrDefault(button, double.NegativeInfinity);
            switchedAt[button] = Time.RealNow;
            if (button.Alive) Never($"The button {button.Name} blinks", last > steadySince && Time.RealSince(last) < Blink);
        }
        lit.SymmetricExceptWith(litBefore);
    }

    /// <summary>Also in the frame in which it leaves his look.</summary>
    private bool HasTargetMoved()
    {
        var before = target;
        var isInFathersHand = before.IfAlive?.Get<VillageDoor>() is { Available: false };
        var hasMoved = isInFathersHand || before.Alive && !IsSteady(before, steadyTarget);
        target = pockets.AimedThing ?? pockets.InteractionTarget.IfAlive?.Object;
        if (target != null && (hasMoved || target != before)) steadyTarget = (target.Position, target.Forward);
        return hasMoved;
    }

    private bool IsSomebodyBefore(SceneObject look)
    {
        foreach (var hit in Physics.CastRay(look.Position, look.Forward, ArmsLength))
            if (!boy.IsOwn(hit.Shape) && hit.Shape.Above<Walker>() != null) return true;
        return false;
    }

    private static bool IsSteady(SceneObject thing, (Vector3 At, Vector3 Along) before) =>
        Vector3.Distance(thing.Position, before.At) < Steady && Vector3.Distance(thing.Forward, before.Along) < Steady;
}
