namespace Zumel.Engine;

/// <summary>The few materials that models name: Matte, Ground, Snow, Gloss, Glow. All models share them.</summary>
internal static class Materials
{
    private static readonly Dictionary<string, Material> known = [];

    public static Material Named(string name)
    {
        if (!known.TryGetValue(name, out var material)) known[name] = material = new() { Name = name };
        return material;
    }
}
