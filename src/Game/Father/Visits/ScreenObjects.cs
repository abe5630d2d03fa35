namespace Zumel.World;

/// <summary>What the television and the laptop share.</summary>
internal static class ScreenObjects
{
    /// <summary>A shining picture over the dark glass.</summary>
    public static ScreenFrameAtlas Film(MeshVisual glass, string name)
    {
        var mesh = glass.Mesh!.Copy();
        Array.Fill(mesh.Colors, Color.White);
        var material = new Material("unlit") { Name = name, Nearer = 0.005f };
        var picture = new SceneObject("Picture", glass.Object);
        var visual = picture.Add(new MeshVisual { Mesh = mesh, Materials = [material], CastsShadow = false });
        return picture.Add(new ScreenFrameAtlas { screen = visual, frames = Resources.Load<Texture>("pictures/" + name) });
    }
}
