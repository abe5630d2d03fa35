namespace Zumel.Leisure;

/// <summary>What he carries in his hands.</summary>
internal sealed class HeldProps(DadLeisureAI dad)
{
    private readonly List<SceneObject> held = [];

    /// <summary>Into a hand, as the station says. What the left one carries stands upright, like a plate.</summary>
    public void Hold(SceneObject? prop, bool left, DadActivityStation station)
    {
        if (!prop.Alive || dad.Body.Find(left ? Bone.LeftHand : Bone.RightHand) is not { } hand) return;
        prop.SetParent(hand);
        prop.LocalPosition = station.heldPosition;
        prop.LocalScale = Vector3.One;
        prop.LocalRotation = Rotation.Euler(station.heldEuler);
        if (left) prop.Rotation = Rotation.Look(dad.Body.Forward.Flat);
        prop.IsEnabled = true;
        if (!held.Contains(prop)) held.Add(prop);
    }

    public void HideHeld()
    {
        foreach (var prop in held) prop.IfAlive?.IsEnabled = false;
        held.Clear();
    }
}
