namespace Zumel.Banya;

/// <summary>Heat and steam of the bath house.</summary>
public class BathClimate : Component
{
    public SceneObject? roomRoot;

    /// <summary>The frame of the whole bath house.</summary>
    public SceneObject? RoomRoot => roomRoot ?? Object.Parent;
}
