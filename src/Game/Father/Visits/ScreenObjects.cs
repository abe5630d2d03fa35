namespace Zumel.World;

/// <summary>What the television and the laptop share.</summary>
internal static class ScreenObjects
{
    public const float Television = 16;         // brightness: it is seen from across the room
    public const float Laptop = 0.7f;           // his face is before the glass
    private const float ShineAhead = 0.5f;      // m from the glass

    private static readonly Color usualShine = Color.Hex("9fc0ff");

    /// <summary>A shining picture over the dark glass. Its light falls on whoever sits before it.</summary>
    public static ScreenFrameAtlas Film(MeshVisual glass, string name, float brightness = Television) =>
        Film(glass, name, usualShine, nearer: 0.005f, brightness);

    /// <param name="nearer">Of two films on one glass, the one that is nearer to the eye is seen.</param>
    public static ScreenFrameAtlas Film(MeshVisual glass, string name, Color shine, float nearer, float brightness = Television)
    {
        var mesh = glass.Mesh!.Copy();
        Array.Fill(mesh.Colors, Color.White);
        var material = new Material("unlit") { Name = name, Nearer = nearer };
        var picture = new SceneObject("Picture", glass.Object);
        new SceneObject("Shine", picture) { LocalPosition = mesh.Bounds.Center + mesh.Normals[0] * ShineAhead }.Add(new Light
        {
            Kind = LightKind.Point,
            Color = shine,
            Intensity = brightness,
            Range = 11,
            Flicker = 0.3f,
            Room = Plan.Estate.RoomAt(glass.Object.Position)?.Bounds,
        });
        var visual = picture.Add(new MeshVisual { Mesh = mesh, Materials = [material], CastsShadow = false });
        return picture.Add(new ScreenFrameAtlas { screen = visual, frames = Resources.Load<Texture>("pictures/" + name) });
    }
}
