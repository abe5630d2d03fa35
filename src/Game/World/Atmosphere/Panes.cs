namespace Zumel.World;

/// <summary>Seen from the yard, the windows of house and bath show a panorama of the room behind them. All other panes have a painted room.</summary>
internal static class Panes
{
    private const string Painted = "Pane";      // the material of the panes in all models
    private const int Corners = 6;              // of a pane: two triangles
    private const float MostApart = 0.5f;       // m from the middle of a pane to that of its window in the plan
    private const float LensInside = 0.65f;     // m inwards from the middle of the wall: clear of the curtains

    public static void Build(Scene scene, Plan plan)
    {
        var all = scene.Create("Panes");
        var shadow = all.Add(new WindowShadow());
        var views = Views(plan).ToArray();
        foreach (var root in scene.Roots)
            foreach (var building in root.AllBelow<MeshVisual>(inactiveToo: true))
                foreach (var painted in PaintedPanes(building))
                {
                    var middle = building.Object.PointToWorld(painted.Bounds.Center);
                    if (Array.Find(views, view => Vector3.Distance(view.Middle, middle) < MostApart) is not { } view) continue;
                    var room = plan.Room(view.Room);
                    var pane = new SceneObject("Pane of " + view.Room, all);
                    pane.Place(building.Object.Position, building.Object.Rotation);
                    var glass = Glass(view, room.Bounds);
                    pane.Add(new MeshVisual { Mesh = painted, Materials = [glass], CastsShadow = false });
                    shadow.panes.Add((room, glass));
                }
    }

    /// <summary>The rooms with the pictures that art/windows.sh takes for them. Of the attic the yard would see nothing but dark boards.</summary>
    public static IEnumerable<Windows.Outlook> Views(Plan plan) =>
        from window in Windows.Outlooks(plan)
        where window.Room != "attic"
        select window with
        {
            Outwards = -window.Outwards,
            Picture = window.Picture.Replace("windows", "rooms"),
            Lens = window.Middle - window.Outwards * LensInside,
        };

    /// <summary>Each as a mesh of its own, with its size and the colour of its curtains.</summary>
    private static IEnumerable<Mesh> PaintedPanes(MeshVisual building)
    {
        var part = Array.FindIndex(building.Materials, material => material.Name == Painted);
        if (part < 0 || building.Mesh is not { } mesh) yield break;
        foreach (var corners in mesh.Faces[part].Chunk(Corners))
        {
            var pane = mesh.Overlay(Painted, corners, lift: 0);
            pane.Uv = Array.ConvertAll(corners, corner => mesh.Uv[corner]);
            pane.Colors = Array.ConvertAll(corners, corner => mesh.Colors[corner]);
            yield return pane;
        }
    }

    /// <summary>It is drawn before the painted pane on which it lies: what is hidden costs nothing.</summary>
    private static Material Glass(Windows.Outlook view, Bounds room)
    {
        var glass = new Material("pane") { Name = "pane", Texture = Resources.Load<Texture>(view.Picture), Nearer = 1, DrawOrder = -1 };
        glass.Values.Set("_Lens", new Vector4(view.Lens, 0));
        glass.Values.Set("_Span", Windows.Span);
        glass.Values.Set("_Low", new Vector4(room.Min, 0));
        glass.Values.Set("_High", new Vector4(room.Max, 0));
        return glass;
    }
}
