namespace Zumel.Inventory;

/// <summary>Where a thing is held before the eye. Stands on the root of a hand visual.</summary>
public class InventoryHeldPose : Component
{
    public Vector3 cameraPosition = new(0.25f, -0.19f, 0.65f);
    public Vector3 cameraEuler = new(-63, 10, -12);
    public Vector3 cameraScale = Vector3.One;

    public void Apply(SceneObject? root, Camera? camera)
    {
        if (!root.Alive || !camera.Alive) return;
        var eye = camera.Object;
        root.Place(eye.PointToWorld(cameraPosition), eye.Rotation * Rotation.Euler(cameraEuler));
        var parent = root.Parent is { } above ? Vector3.Max(Vector3.Abs(above.WorldScale), new(0.0001f)) : Vector3.One;
        root.LocalScale = eye.WorldScale * cameraScale / parent;
    }
}
