namespace Zumel.Engine;

/// <summary>The few materials that models name: Matte, Ground, Snow, Gloss, Glow. All models share them.</summary>
internal static class Materials
{
    private static readonly Dictionary<string, Material> known = [];

    public static Material Named(string name)
    {
        if (!known.TryGetValue(name, out var material)) known[name] = material = new(ShaderOf(name)) { Name = name };
        return material;
    }

    private static string ShaderOf(string name) => name switch
    {
        "Glow" => "glow",
        "Ground" => "ground",
        _ => "standard",                        // tells snow and gloss by the vertices
    };
}
