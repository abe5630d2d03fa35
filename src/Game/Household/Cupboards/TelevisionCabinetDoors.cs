namespace Zumel.Interaction;

/// <summary>The two doors under the television. Aiming at the back panel means the door on that side.</summary>
public class TelevisionCabinetDoors : Component
{
    private const int None = -1;
    private const int Left = 0;
    private const int Right = 1;

    public BoxShape? leftDoor;
    public BoxShape? rightDoor;
    public BoxShape? cabinetBack;
    public float leftSwing = 105;
    public float rightSwing = -105;
    public float reach = 2.5f;                  // m
    public float degreesPerSecond = 230;
    public SoundClip? openSound;
    public SoundClip? closeSound;

    private readonly float[] angles = new float[2];
    private readonly bool[] open = new bool[2];
    private BoxShape[] leaves = [];
    private Quaternion[] closed = [];
    private VillageDoorInput[] inputs = [];     // only where the boy has no inventory

    protected override void Created()
    {
        if (!leftDoor.Alive || !rightDoor.Alive || !cabinetBack.Alive)
        {
            IsEnabled = false;
            return;
        }
        leaves = [leftDoor, rightDoor];
        closed = [leftDoor.Object.LocalRotation, rightDoor.Object.LocalRotation];
        if (Scenes.Find<PlayerInventory>(inactiveToo: true) != null) Object.Add<LegacyDoorUseTarget>().Bind(this);
        else inputs = [new(leftDoor), new(rightDoor)];
    }

    /// <summary>0 for the left door, 1 for the right, else -1.</summary>
    public int Target(Ray ray)
    {
        if (!Physics.CastRay(ray.From, ray.Direction, reach, out var hit)) return None;
        if (hit.Shape != cabinetBack) return Array.IndexOf(leaves, hit.Shape);
        return Object.PointToLocal(hit.Point).X * Object.PointToLocal(leftDoor!.Object.Position).X > 0 ? Left : Right;
    }

    /// <summary>What a press does with the door that he looks at; empty where there is none.</summary>
    public string VerbFor(Camera camera)
    {
        var side = Target(camera.CenterRay());
        return side == None ? "" : open[side] ? "Закрыть" : "Открыть";
    }

    public bool InteractFromHud(Camera camera)
    {
        var side = Target(camera.CenterRay());
        Toggle(side);
        return side != None;
    }

    public void ToggleLeft() => Toggle(Left);
    public void ToggleRight() => Toggle(Right);

    public void Toggle(int side)
    {
        if (side == None) return;
        open[side] = !open[side];
        Sound.PlayAt(open[side] ? openSound : closeSound, Object.Position);
    }

    /// <summary>Those that stand in somebody's way.</summary>
    public void Shut(Predicate<Bounds> isInTheWay)
    {
        for (var side = 0; side < leaves.Length; side++)
            if (open[side] && isInTheWay(leaves[side].Bounds)) Toggle(side);
    }

    protected override void Frame()
    {
        if (Time.Scale <= 0 || !App.IsFocused)
        {
            DropTouches();
            return;
        }
        for (var side = 0; side < inputs.Length; side++)
            if (inputs[side].WasUsed(reach)) Toggle(side);
        Turn(Left, leftSwing);
        Turn(Right, rightSwing);
    }

    private void Turn(int side, float swing)
    {
        var next = Maths.Towards(angles[side], open[side] ? swing : 0, degreesPerSecond * Time.Delta);
        if (next == angles[side]) return;
        angles[side] = next;
        leaves[side].Object.LocalRotation = closed[side] * Rotation.About(Vector3.Up, next);
    }

    private void DropTouches()
    {
        foreach (var input in inputs) input.Drop();
    }

    protected override void Disabled() => DropTouches();
}
