namespace Zumel;

/// <summary>What an action puts back into its place at once, done or broken off, goes there within a moment.</summary>
/// <param name="carrier">Between the eye and what he holds.</param>
public sealed class HeldReturn(SceneObject carrier)
{
    private const float Seconds = 0.2f;
    private const float LastStep = 0.03f;       // m: an action that comes to its end by itself goes no farther in a frame

    private readonly Dictionary<SceneObject, (Vector3 Position, Quaternion Rotation)> places = [];     // as each was first taken
    private SceneObject? held;
    private Vector3 restPosition;
    private Quaternion restRotation;
    private bool wasAtRest;
    private Vector3 seenPosition;               // in the last frame
    private Quaternion seenRotation;
    private Vector3 leftPosition;               // where the action left it
    private Quaternion leftRotation;
    private float wayBack;                      // share that is still to go

    public void Take(SceneObject? thing)
    {
        held = thing is { Alive: true } && thing.IsBelow(carrier) ? thing : null;
        wasAtRest = true;
        wayBack = 0;
        if (held == null) return;
        places.TryAdd(held, (held.LocalPosition, held.LocalRotation));      // later an action may still move it
        (restPosition, restRotation) = places[held];
    }

    public void Carry()
    {
        carrier.LocalPosition = default;
        carrier.LocalRotation = Quaternion.Identity;
        if (!held.Alive) return;
        var isAtRest = held.LocalPosition == restPosition && held.LocalRotation == restRotation;
        if (isAtRest && !wasAtRest && Vector3.Distance(seenPosition, restPosition) > LastStep)
        {
            leftPosition = seenPosition;
            leftRotation = seenRotation;
            wayBack = 1;
        }
        wasAtRest = isAtRest;
        wayBack = Maths.Towards(wayBack, 0, Time.Delta / Seconds);

        var share = Maths.Smooth(wayBack);
        seenPosition = Vector3.Lerp(held.LocalPosition, leftPosition, share);
        seenRotation = Quaternion.Slerp(held.LocalRotation, leftRotation, share);
        if (share == 0) return;
        carrier.LocalRotation = seenRotation * Quaternion.Inverse(held.LocalRotation);
        carrier.LocalPosition = seenPosition - carrier.LocalRotation * held.LocalPosition;
    }
}
