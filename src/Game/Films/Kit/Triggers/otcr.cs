namespace Zumel.Cutscenes;

#pragma warning disable CS8981 // a name in small letters only

/// <summary>Switches objects on whenever the boy walks in.</summary>
public class otcr : WalkInTrigger
{
    public List<SceneObject?> obj = [];

    protected override void Fire() => Switch(obj, on: true);
}
