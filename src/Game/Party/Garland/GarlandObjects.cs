namespace Zumel.World;

/// <summary>The twinkling of the garlands.</summary>
internal static class GarlandObjects
{
    private static readonly Material onTrees = Bulbs(amberTwinkles: true);
    private static readonly Material amongLamps = Bulbs(amberTwinkles: false);

    /// <summary>Gives a model the clock and the shader for its garlands, if it has any.</summary>
    public static void Light(SceneObject model, string file)
    {
        var bulbs = file switch
        {
            "festive_tree" or "square_tree" or "new_year_tree" => onTrees,
            "house" or "garage" or "gazebo" or "festive_square" or "sledding_hill" or "menu_stage" => amongLamps,
            "room_hall" or "room_living" or "room_attic" or "room_garage" => amongLamps,
            _ => null,
        };
        if (bulbs == null) return;
        Models.Swap(model, "Glow", bulbs);
        model.Add<FestiveTreeGarland>();
    }

    private static Material Bulbs(bool amberTwinkles)
    {
        var bulbs = new Material("garland") { Name = "Garland" };
        bulbs.Values.Set(FestiveTreeGarland.Clock, FestiveTreeGarland.Stopped);
        bulbs.Values.Set("_AmberTwinkles", amberTwinkles ? 1 : 0);
        return bulbs;
    }
}
