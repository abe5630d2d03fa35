using Zumel.Interface;

namespace Zumel.Cutscenes;

/// <summary>Dresses the fathers of all films in the chosen costume.</summary>
public class DaruzIntro : Component
{
    private static DaruzIntro? current;

    public ZumelSkinCatalog? catalog;

    private readonly Dictionary<Mesh, Mesh> costumes = [];      // by the clothes that they replace

    protected override void Created() => current = this;

    protected override void Destroyed()
    {
        if (current == this) current = null;
    }

    public static void DressActor(SceneObject? root)
    {
        if (root.Alive) current?.Dress(ZumelSkinSwitcher.ClothesOf(root));
    }

    public void Dress(SkinnedVisual? renderer)
    {
        if (renderer?.Mesh is not { } own || catalog?.Find(ZumelSkinSelection.Selected) is not { material: { } material } definition) return;
        try
        {
            if (!costumes.TryGetValue(own, out var costume))
                costumes[own] = costume = ZumelSkinSwitcher.ConvertMesh(definition, own, [.. renderer.Bones]);
            renderer.Mesh = costume;
            renderer.Materials = [material];
            if (renderer.LocalBounds == default) return;        // it is measured by its bones
            var bounds = renderer.LocalBounds;
            bounds.Include(costume.Bounds);
            renderer.LocalBounds = bounds;
        }
        catch (InvalidDataException fault)
        {
            Log.Error(fault.Message, renderer);
        }
    }
}
