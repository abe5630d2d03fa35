namespace Zumel.Leisure;

/// <summary>His right hand on the handle of a door that he works. He leans after it as far as he can; the rest the door flies by itself.</summary>
internal sealed class DoorHand(DadLeisureAI dad)
{
    private const float HandleHeight = 1.5f;    // m above the foot of the hinge
    private const float HandleShare = 1.72f;    // of the way from the hinge to the middle of the leaf
    private const float Reach = 1.17f;          // m from the shoulder to his palm
    private const float LeanReach = 0.9f;       // m more, when he leans over
    private const float GripSeconds = 0.2f;
    private const float LeanSeconds = 0.35f;
    private const float WidestLean = 25;        // degrees of each of two joints
    private const float WidestTurn = 25;        // degrees of each
    private const float HeldHead = 40;          // degrees that his head does not go along, or his hat would come through the door
    private const float Grip = 0.6f;            // how far the fingers close

    private VillageDoor? door;
    private Vector3 handle;
    private float weight;
    private float lean;                         // 0 upright, 1 as far as he can

    public void Take(VillageDoor worked) => door = worked;
    public void LetGo() => door = null;

    /// <summary>Where the handle of this door is now.</summary>
    public static Vector3 HandleOf(VillageDoor door)
    {
        var hinge = door.leafBody!.Object.Position;
        return hinge + (door.leafCollider!.Bounds.Center - hinge).Flat * HandleShare + Vector3.Up * HandleHeight;
    }

    public void Pose()
    {
        if (door == null && weight == 0 && lean == 0 || dad.Body.Find(Bone.RightUpperArm) is not { } shoulder) return;
        var now = door.Alive ? HandleOf(door) : handle;
        var canReach = door.Alive && Vector3.Distance(shoulder.Position, now) < Reach + LeanReach;
        if (canReach) handle = now;
        weight = Maths.Towards(weight, canReach ? 1 : 0, Time.Delta / GripSeconds);
        LeanTo(handle);
        var missing = Vector3.Distance(shoulder.Position, handle) - Reach;
        lean = Maths.Towards(lean, canReach ? Math.Clamp(lean + missing, 0, 1) : 0, Time.Delta / LeanSeconds);

        var share = Maths.Smooth(weight);
        var way = (handle - shoulder.Position).Flat;
        var elbow = shoulder.Position + dad.Body.Right - Vector3.Up;
        dad.Arms.LayHand(left: false, handle, fingers: way, palm: -Vector3.Up, elbow, share);
        dad.Arms.CloseFingers(left: false, Grip, share);
        TuckLeftArm(share);
    }

    /// <summary>Before his belly: from his side it would stick out through the leaf that he pulls shut.</summary>
    private void TuckLeftArm(float share)
    {
        var belly = dad.Object.PointToWorld(new(0, 1.4f, 0.55f));
        var elbow = dad.Body.Find(Bone.LeftUpperArm)!.Position - Vector3.Up - dad.Body.Forward * 0.3f;
        dad.Arms.LayHand(left: true, belly, fingers: dad.Body.Right, palm: -dad.Body.Forward, elbow, share);
    }

    private void LeanTo(Vector3 place)
    {
        if (lean == 0) return;
        var share = Maths.Smooth(lean);
        var side = Rotation.SignedAngle(dad.Body.Forward, (place - dad.Body.Position).Flat, Vector3.Up) / 2;
        var turn = share * Math.Clamp(side, -WidestTurn, WidestTurn);
        dad.Body.Bend(Bone.Spine, share * WidestLean, turn);
        dad.Body.Bend(Bone.Chest, share * WidestLean, turn);
        dad.Body.Bend(Bone.Head, -share * HeldHead, 0);
    }
}
