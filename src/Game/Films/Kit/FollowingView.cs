namespace Zumel.Cutscenes;

/// <summary>Keeps its distance from somebody and looks at him.</summary>
public class FollowingView : Component
{
    public SceneObject target = null!;
    public Vector3 offset;                      // m, along the world's axes

    protected override void LateFrame() => Object.Place(target.Position + offset, Rotation.Look(-offset));
}
