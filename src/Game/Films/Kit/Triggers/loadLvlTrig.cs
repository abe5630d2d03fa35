namespace Zumel.Cutscenes;

/// <summary>Leads into another scene, behind the turning gears.</summary>
public class loadLvlTrig : WalkInTrigger
{
    public int levelIndex;                      // in Scenes.Names

    protected override void Fire() => LoadingScreenManager.instance?.LoadScene(levelIndex);
}
