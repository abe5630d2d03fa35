namespace Zumel.Leisure;

/// <summary>The bench as his clips expect it. It belongs with them, and so it lies among the assets.</summary>
internal sealed class BathPlacement
{
    public Vector3 parkedGrip;                          // where the whisk's handle lies, seen from his seat
    public float clearance = 0.9f;                      // m before the seat, where he stands

    public static BathPlacement ReadBathPlacement() =>
        Json.Read<BathPlacement>(Resources.Load<string>("BathMotion/Placement") ?? "") ?? new() { parkedGrip = new(0.62f, 1.15f, -0.3f) };
}
