/*
 * Switches the camera's use of occluders by whether its object is in the courtyard box, looked at
 * in every LateFrame, and gives the camera its former setting back when disabled.
 */
namespace Zumel.Rendering;

/// <summary>Lets its camera leave out what lies behind walls, as long as it is in the courtyard.</summary>
public class DaruzCameraOcclusion : Component
{
    public Bounds courtyard = new(new(4.15f, 3.5f, -20.3f), 2 * new Vector3(65.42f, 11.5f, 57.47f));
    public float boundaryHysteresis = 1;        // m

    private Camera? targetCamera;
    private bool inside;
    private bool original;

    public void Configure(Bounds bounds) => courtyard = bounds;
    public bool UseOcclusionAt(Vector3 position) => courtyard.Contains(position);

    protected override void Enabled()
    {
        targetCamera = Need<Camera>();
        original = targetCamera.UsesOccluders;
        inside = UseOcclusionAt(Object.Position);
        targetCamera.UsesOccluders = inside;
    }

    protected override void LateFrame()
    {
        // Inside, the box is grown, and outside it is shrunk, so between the two borders the last
        // answer holds and a camera lingering at the edge does not flip.
        inside = courtyard.Grown(inside ? boundaryHysteresis : -boundaryHysteresis).Contains(Object.Position);
        targetCamera.IfAlive?.UsesOccluders = inside;
    }

    protected override void Disabled() => targetCamera.IfAlive?.UsesOccluders = original;
}
