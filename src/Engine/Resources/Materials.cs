namespace Zumel.Engine;

/// <summary>The few materials that models name: Matte, Tree, Snow, Dusting, Ground, Gloss, Brass, Glow, Baked, Glass, Pane and Picture. All models share them.</summary>
internal static class Materials
{
    private static readonly Dictionary<string, Material> known = [];

    public static Material Named(string name)
    {
        if (!known.TryGetValue(name, out var material)) known[name] = material = Make(name);
        return material;
    }

    private static Material Make(string name) => name switch
    {
        "Tree" => new("tree") { Name = name, Blend = Blend.CutOut },            // needles and bark
        "Snow" => new("snow") { Name = name },
        "Dusting" => new("snow") { Name = "Snow", Blend = Blend.CutOut },       // it runs out in crumbs
        "Ground" => new("ground") { Name = name },
        "Gloss" => new() { Name = name, Smoothness = 1 },
        "Brass" => new("brass") { Name = name },            // in a room with its light in the vertex colours
        "Glass" => new() { Name = name, Smoothness = 1, Blend = Blend.Transparent, Color = Color.White.Fade(0.3f) },
        "Glow" => new("glow") { Name = name },
        "Pane" => new("pane") { Name = name },              // a lit window from outside
        "Baked" => new("baked") { Name = name },            // a room with its light in the vertex colours
        "Picture" => new("unlit") { Name = name },          // the game puts a picture there
        _ => new() { Name = name },
    };
}
