namespace Zumel.World;

/// <summary>A mirror shows a panorama of its room, which shifts with the viewer as a reflection does.</summary>
internal static class Mirrors
{
    private const string Glass = "Mirror";      // the part of a model that mirrors
    private const float LensBefore = 0.2f;      // m into the room: clear of its frame

    private static readonly (string Room, string Thing)[] hung = [("hall", "Inside of hall"), ("attic", "Dummy and mirror")];

    public static void Build(Scene scene, Plan plan)
    {
        foreach (var (mirror, glass) in Hung(scene, plan)) Models.Swap(glass, "Picture", ViewOf(mirror, plan.Room(mirror.Room).Bounds));
    }

    /// <summary>Every mirror with the picture that art/windows.sh takes for it.</summary>
    public static IEnumerable<(Windows.Outlook Mirror, SceneObject Glass)> Hung(Scene scene, Plan plan)
    {
        foreach (var (name, thing) in hung)
        {
            if (scene.Find(thing)?.Find(Glass) is not { } glass) continue;
            var room = plan.Room(name).Area;
            var toMiddle = (room.Middle - glass.Position) / (room.Size + Vector3.UnitY);
            var isAcross = MathF.Abs(toMiddle.X) > MathF.Abs(toMiddle.Z);
            var facing = isAcross ? Vector3.Right * MathF.Sign(toMiddle.X) : Vector3.Forward * MathF.Sign(toMiddle.Z);
            var lens = glass.Position + facing * LensBefore;
            yield return (new(name, glass.Position, facing, default, "pictures/mirrors/" + Models.FileName(name), lens), glass);
        }
    }

    private static Material ViewOf(Windows.Outlook mirror, Bounds room)
    {
        var view = new Material("mirror") { Name = "mirror", Texture = Resources.Load<Texture>(mirror.Picture), SeesScene = true };
        view.Values.Set("_Lens", new Vector4(mirror.Lens, 0));
        view.Values.Set("_Facing", new Vector4(mirror.Outwards, 0));
        view.Values.Set("_Span", Windows.Span);
        view.Values.Set("_Low", new Vector4(room.Min, 0));
        view.Values.Set("_High", new Vector4(room.Max, 0));
        return view;
    }
}
