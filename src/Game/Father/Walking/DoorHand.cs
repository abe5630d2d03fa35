namespace Zumel.Leisure;

/// <summary>His right hand on the handle of a door that he works: he flings it open, and catches it as it falls shut.</summary>
internal sealed class DoorHand(DadLeisureAI dad)
{
    private const float HandleHeight = 1.5f;    // m above the foot of the hinge
    private const float HandleShare = 1.72f;    // of the way from the hinge to the middle of the leaf
    private const float Reach = 1.55f;          // m from the shoulder
    private const float FistLength = 0.3f;      // m from the wrist to the handle
    private const float HeldSwing = 0.3f;       // share of the swing; the rest it flies by itself
    private const float GripSeconds = 0.2f;

    private VillageDoor? door;
    private Vector3 handle;
    private float weight;

    public void Take(VillageDoor worked) => door = worked;
    public void LetGo() => door = null;

    public void Pose()
    {
        if (door == null && weight == 0 || dad.Body.Find(Bone.RightUpperArm) is not { } shoulder) return;
        var holds = false;
        if (door is { Alive: true, leafBody: { } hinge, leafCollider: { } leaf })
        {
            var now = hinge.Object.Position + (leaf.Bounds.Center - hinge.Object.Position).Flat * HandleShare + Vector3.Up * HandleHeight;
            holds = door.OpenFraction < HeldSwing && Vector3.Distance(shoulder.Position, now) < Reach;
            if (holds) handle = now;
        }
        weight = Maths.Towards(weight, holds ? 1 : 0, Time.Delta / GripSeconds);
        var wrist = Maths.Towards(handle, shoulder.Position, FistLength);
        dad.Arms.SolveSlapArm(left: false, wrist, shoulder.Position + dad.Body.Right - Vector3.Up, Maths.Smooth(weight));
    }
}
