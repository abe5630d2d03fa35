namespace Zumel.Engine;

public class Dropdown : Chooser<int>
{
    public List<string> Options { get; set; } = default!;
    public Label? Caption { get; set; } = default!;
    public SceneObject? ListTemplate { get; set; } = default!;
    public SceneObject? OpenList { get; internal set; } = default!;
    public void Open() { }
    public void Close() { }
}
