namespace Zumel.Interface;

/// <summary>Makes sure that a scene has its texts.</summary>
public class LangLoader : Component
{
    private const string Template = "LangController";

    public LangController? langController;

    protected override void Created() =>
        langController = Scenes.Find<LangController>()
            ?? Resources.Load<SceneObject>(Template)?.Spawn(default, Quaternion.Identity).Get<LangController>();

    [AtStart]
    internal static void Define() => Resources.Define(Template, () =>
    {
        var service = new SceneObject(Template);
        service.Add<LangController>();
        return service;
    });
}
