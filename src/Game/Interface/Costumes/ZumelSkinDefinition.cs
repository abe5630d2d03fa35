namespace Zumel.Interface;

/// <summary>One costume. What is not set comes from its files, which are not read before somebody puts it on.</summary>
public sealed class ZumelSkinDefinition
{
    public ZumelSkin id;
    public string displayName = "";

    /// <summary>Its model among the assets; the hanging copy has "_hanging" behind that name.</summary>
    public string? file;

    /// <summary>A body that is joined to the outfit. Ours need none: the father keeps his own head and hands.</summary>
    public Mesh? sharedBody;

    public Mesh? mesh { get => field ??= Worn?.Mesh; set; }
    public Material? material { get => field ??= Worn?.Materials[0]; set; }

    /// <summary>One for each bind pose of the mesh.</summary>
    public string[]? boneNames { get => field ??= mesh?.BoneNames; set; }

    public SceneObject? hangingTemplate { get => field ??= LoadHanging(); set; }

    private (Mesh? Clothes, Mesh Costume) fitted;

    private SkinnedVisual? Worn => file == null ? null : Resources.Load<Model>(file)?.Template.Below<SkinnedVisual>(inactiveToo: true);

    /// <summary>In place of these clothes. All who wear it share one mesh, and with it its far versions.</summary>
    internal Mesh FittedTo(Mesh clothes, SkinnedVisual wearer)
    {
        if (fitted.Clothes != clothes) fitted = (clothes, ZumelSkinSwitcher.ConvertMesh(this, clothes, [.. wearer.Bones]));
        return fitted.Costume;
    }

    private SceneObject? LoadHanging()
    {
        var template = file == null ? null : Resources.Load<SceneObject>(file + "_hanging");
        if (template?.Get<Skeleton>() != null) template.GetOrAdd<HangingClothes>();
        return template;
    }
}
