namespace Zumel.World;

/// <summary>From outside light falls through them onto the snow, from inside they show the evening.</summary>
internal static class Windows
{
    private const float OuterPane = 0.2f;       // m outwards from the middle of the wall
    private const float InnerPane = 0.09f;      // m outwards from the room's own wall
    private const float Frame = 0.3f;           // m of wood on each side of the glass, with its share of the cross

    public static void Build(Scene scene, Plan plan)
    {
        var all = scene.Create("Windows");
        var evening = new Material("evening") { Name = "evening" };
        foreach (var window in plan.Windows)
        {
            var room = plan.Room(window.Room).Area;
            var middle = new Vector3(window.Centre[0], window.Centre[1], window.Centre[2]);
            var axis = window.Wall == "z" ? Vector3.Forward : Vector3.Right;
            var outwards = axis * MathF.Sign(Vector3.Dot(middle - room.Middle, axis));

            var lit = new SceneObject("Window of " + window.Room, all);
            lit.Place(middle + outwards * OuterPane, Rotation.Look(outwards));
            lit.Add(new WindowLight { Size = new(window.Width - 2 * Frame, window.Height - 2 * Frame) });

            var toWall = Vector3.Dot(room.Middle - middle, outwards) + Vector3.Dot(room.Size / 2, axis);
            var view = new SceneObject("Evening", lit);
            view.Place(middle + outwards * (toWall + InnerPane), lit.Rotation);
            view.Add(new MeshVisual { Mesh = Mesh.Quad(window.Width, window.Height), Materials = [evening] });
        }
    }
}
