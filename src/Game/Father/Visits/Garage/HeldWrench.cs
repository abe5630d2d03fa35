namespace Zumel.Leisure;

/// <summary>His own wrench: any model whose longest side is the handle. It lies across the knuckles of his right fist.</summary>
internal sealed class HeldWrench(DadLeisureAI dad)
{
    /// <summary>With these the middle of the wrench is in the fist. Against them, y runs along the handle.</summary>
    public static readonly Vector3 UsualPosition = new(0, 0.055f, 0.035f);
    public static readonly Vector3 UsualEuler = new(0, 90, 90);

    private const float DrawSeconds = 0.15f;            // as if drawn from his sleeve, and put back

    private SceneObject? garageHeldWrench;
    private Bounds box = new(Vector3.Zero, new(0, 0.26f, 0));
    private bool isHeld;
    private float drawn;                                // share of its size

    public bool IsShown => garageHeldWrench is { Alive: true, IsEnabled: true };

    public void GarageWrench(bool visible)
    {
        if (visible && !garageHeldWrench.Alive && dad.garageWrenchTemplate.Alive)
        {
            garageHeldWrench = dad.garageWrenchTemplate.Clone(dad.Object);
            garageHeldWrench.Name = "Dad garage wrench (held)";
            box = garageHeldWrench.Below<MeshVisual>(inactiveToo: true)?.Mesh?.Bounds ?? box;
        }
        isHeld = visible;
        if (visible || !dad.IsActive) garageHeldWrench.IfAlive?.IsEnabled = visible;
        if (!dad.IsActive) drawn = 0;
        PutIntoFist();
    }

    public void Pose()
    {
        if (!isHeld && drawn == 0) garageHeldWrench.IfAlive?.IsEnabled = false;
        PutIntoFist();
        drawn = Maths.Towards(drawn, isHeld ? 1 : 0, Time.Delta / DrawSeconds);
    }

    private void PutIntoFist()
    {
        if (!IsShown) return;
        var size = box.Size;
        var longest = MathF.Max(size.X, MathF.Max(size.Y, size.Z));
        var shortest = MathF.Min(size.X, MathF.Min(size.Y, size.Z));
        var grown = MathF.Max(0.01f, Maths.Smooth(drawn));
        var scale = grown * dad.garageWrenchLength / MathF.Max(0.001f, longest);

        var inFist = dad.Arms.HandleRotation;
        var tweak = Quaternion.Inverse(Rotation.Euler(UsualEuler)) * Rotation.Euler(dad.garageWrenchEuler);
        var rotation = inFist * Quaternion.Inverse(Rotation.Look(Axis(shortest), Axis(longest))) * tweak;
        var middle = dad.Arms.Fist(left: false) + inFist * (dad.garageWrenchPosition - UsualPosition) * grown;
        garageHeldWrench!.Place(middle - rotation * box.Center * scale, rotation);
        garageHeldWrench.LocalScale = new(scale);
    }

    private Vector3 Axis(float side) => side == box.Size.Y ? Vector3.UnitY : side == box.Size.X ? Vector3.UnitX : Vector3.UnitZ;
}
