using System.Text;

namespace Zumel.World;

/// <summary>Sets the models of the plan in their places.</summary>
internal static class Models
{
    private const string CloseUp = "Near";      // the part of a plant that shows from close by only

    private static readonly Material plain = new() { Name = "plain", Color = Color.Hex("b08060") };
    private static readonly HashSet<string> inTheWind = ["fir_tall", "fir_wide", "fir_young", "birch", "apple", "festive_tree", "square_tree", "bush", "dry_grass", "meadow_grass", "sunflowers"];

    /// <summary>Null when there is no such model; then its solids are shown instead.</summary>
    public static SceneObject? Place(SceneObject parent, string file, Vector3 position, Quaternion rotation, SceneObject? solids = null)
    {
        if (Resources.Load<SceneObject>("models/" + file) is { } template)
        {
            var model = template.Clone(parent);
            model.Place(position, rotation);
            if (inTheWind.Contains(file))
                foreach (var visual in model.AllBelow<MeshVisual>(inactiveToo: true))
                {
                    visual.Sways = true;
                    visual.HasFaintShadow = file is "birch" or "apple";
                }
            if (model.Find(CloseUp)?.Get<MeshVisual>() is { } twigs)
            {
                twigs.CastsShadow = false;
                twigs.Object.Add(new CloseDetail { Visuals = [twigs] });
            }
            GarlandObjects.Light(model, file);
            if (file == "father_winter") model.Add<CoatTails>();
            return model;
        }
        if (solids != null)
            foreach (var box in solids.AllBelow<BoxShape>(inactiveToo: true))
                box.Object.Add(new MeshVisual { Mesh = Mesh.Box(box.Size), Materials = [plain] });
        return null;
    }

    /// <summary>A model under a name of its own, by which others find it.</summary>
    public static SceneObject? Put(SceneObject parent, string name, string file, Vector3 position, Quaternion rotation)
    {
        var thing = Place(parent, file, position, rotation);
        thing?.Name = name;
        return thing;
    }

    public static SceneObject? Put(SceneObject parent, string name, string file, Spot spot) =>
        Put(parent, name, file, spot.Position, spot.Rotation);

    /// <summary>Gives all below an object another material in place of the one of this name.</summary>
    public static void Swap(SceneObject thing, string name, Material other)
    {
        foreach (var visual in thing.AllBelow<Visual>(inactiveToo: true))
            if (Array.Exists(visual.Materials, material => material.Name == name))
                visual.Materials = Array.ConvertAll(visual.Materials, material => material.Name == name ? other : material);
    }

    /// <summary>Floor, walls and ceiling with their baked light.</summary>
    public static void PlaceRoom(SceneObject parent, Room room) =>
        Place(parent, "room_" + FileName(room.Id), Vector3.Zero, Quaternion.Identity)?.Name = NameOf(room);

    public static string NameOf(Room room) => "Inside of " + room.Id;

    /// <summary>How a name of the plan is written as a file: "Bath bench" and "BathStove" become "bath_bench" and "bath_stove".</summary>
    public static string FileName(string name)
    {
        var file = new StringBuilder();
        for (var i = 0; i < name.Length; i++)
        {
            if (char.IsUpper(name[i]) && i > 0 && char.IsLower(name[i - 1])) file.Append('_');
            if (name[i] == ' ') file.Append('_');
            else if (name[i] != '\'') file.Append(char.ToLowerInvariant(name[i]));
        }
        return file.ToString();
    }
}
