namespace Zumel.World;

/// <summary>For the small scenes that show one template by itself: the land of the estate, and a camera that follows somebody.</summary>
internal static class FilmSet
{
    public static void Build(Scene scene)
    {
        Ground.Build(scene, Plan.Estate);
        Fences.Build(scene, Plan.Estate);
        Greenery.Build(scene, Plan.Estate);
    }

    public static void Follow(Scene scene, SceneObject target, Vector3 offset)
    {
        var eye = scene.Create("Camera");
        eye.Add(new Camera { FieldOfView = 50 });
        eye.Add<Ear>();
        eye.Add(new FollowingView { target = target, offset = offset });
    }
}
