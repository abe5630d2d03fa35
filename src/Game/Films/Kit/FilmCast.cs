namespace Zumel.World;

/// <summary>The figures, clips and lines that the builders of the films hand out.</summary>
internal static class FilmCast
{
    // The scale at which a film shows a figure as large as he is in the game.
    public const float FatherScale = 1.7f;
    public const float BoyScale = 1.85f;

    public static SceneObject Father() => Template("father_winter", FatherScale);
    public static SceneObject Boy() => Template("boy", BoyScale);

    /// <summary>Films count sizes from those of real people, so the model is shrunk to that below a root of its own.</summary>
    private static SceneObject Template(string model, float scale)
    {
        var root = new SceneObject(model, new SceneObject("Templates"));
        Models.Place(root, model, Vector3.Zero, Quaternion.Identity)?.LocalScale = new(1 / scale);
        return root;
    }

    public static SceneObject Figure(SceneObject template, SceneObject parent, float scale)
    {
        var figure = template.Clone(parent);
        figure.LocalScale = new(scale);
        return figure;
    }

    /// <summary>What another builder has put into the scene.</summary>
    public static T Find<T>(Estate estate) where T : class =>
        estate.Scene.Roots.ToArray().Select(root => root.Below<T>(inactiveToo: true)).First(found => found != null)!;

    /// <summary>As "boy/Run".</summary>
    public static MotionClip Clip(string name) => Resources.Load<MotionClip>("motion/" + name)!;

    public static SoundClip? Line(string name) => Resources.Load<SoundClip>("sounds/endings/" + name);
}
