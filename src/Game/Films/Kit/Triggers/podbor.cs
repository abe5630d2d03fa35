namespace Zumel.Cutscenes;

#pragma warning disable CS8981 // a name in small letters only

/// <summary>Switches objects off whenever the boy walks in.</summary>
public class podbor : WalkInTrigger
{
    public List<SceneObject?> obj = [];

    protected override void Fire() => Switch(obj, on: false);
}
