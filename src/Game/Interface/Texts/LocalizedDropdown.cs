namespace Zumel.Interface;

/// <summary>Fills the dropdown beside it with the texts of these ids.</summary>
public class LocalizedDropdown : Component
{
    public string[] textIDs = [];

    protected override void FirstFrame() => Refresh();

    public void Refresh()
    {
        if (LangController.instance is not { } texts || Get<Dropdown>() is not { } dropdown) return;
        var chosen = dropdown.Value;
        dropdown.Options = [.. textIDs.Select(texts.GetText)];
        dropdown.SetQuietly(chosen);
    }
}
