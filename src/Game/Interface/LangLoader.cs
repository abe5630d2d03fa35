/*
 * Defines at start a template with one LangController, and on creation spawns it only if the scene
 * has none, so a second loader adds no second controller.
 */
namespace Zumel.Interface;

/// <summary>Makes sure that a scene has its texts.</summary>
public class LangLoader : Component
{
    private const string Template = "LangController";

    protected override void Created()
    {
        if (Scenes.Find<LangController>() == null) Resources.Load<SceneObject>(Template)?.Spawn(default, Quaternion.Identity);
    }

    [AtStart]
    internal static void Define() => Resources.Define(Template, () =>
    {
        var service = new SceneObject(Template);
        service.Add<LangController>();
        return service;
    });
}
