namespace Zumel.Interface;

/// <summary>Changes the language from buttons or a list and begins a scene anew in it.</summary>
public class LangChanger : Component
{
    private const float ReloadDelay = 0.1f;     // s of real time: also in a pause

    public Dropdown? tmpDropdown;
    public bool restartSceneAfterChange = true;
    public int sceneBuildIndex;

    protected override void FirstFrame()
    {
        if (LangController.instance is { } texts) tmpDropdown.IfAlive?.SetQuietly((int)texts.currLang);
    }

    public void ChangeLanguageByIndex(int index)
    {
        if (LangController.instance is not { } texts)
        {
            Log.Error("LangController.instance was not found.", this);
            return;
        }
        if (!Enum.IsDefined((LangController.Language)index))
        {
            Log.Warn($"Unknown language dropdown index: {index}", this);
            return;
        }
        texts.ChangeLanguageByIndex(index);
        if (restartSceneAfterChange) RestartScene();
    }

    public void ChangeLanguageRUS() => ChangeLanguageByIndex(0);
    public void ChangeLanguageENG() => ChangeLanguageByIndex(1);
    public void ChangeLanguagePOR() => ChangeLanguageByIndex(2);
    public void ChangeLanguageESP() => ChangeLanguageByIndex(3);
    public void ChangeLanguageTUR() => ChangeLanguageByIndex(4);
    public void ChangeLanguageIND() => ChangeLanguageByIndex(5);
    public void ChangeLanguageGER() => ChangeLanguageByIndex(6);
    public void ChangeLanguagePOL() => ChangeLanguageByIndex(7);

    public void RestartScene() => Run(Restart());

    private Steps Restart()
    {
        yield return Wait.RealSeconds(ReloadDelay);
        if (sceneBuildIndex >= 0 && sceneBuildIndex < Scenes.Names.Count) Scenes.Load(Scenes.Names[sceneBuildIndex]);
    }
}
