namespace Zumel.Cutscenes;

/// <summary>The first time the boy walks in, it switches the objects of one list on and those of the other off.</summary>
public class otcrPlayer : WalkInTrigger
{
    public List<SceneObject?> otcr = [];
    public List<SceneObject?> podbor = [];
    public bool ACTIVE;                         // it has fired

    protected override void Fire()
    {
        if (ACTIVE) return;
        ACTIVE = true;
        Switch(otcr, on: true);
        Switch(podbor, on: false);
    }
}
