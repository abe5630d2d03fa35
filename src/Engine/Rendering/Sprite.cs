namespace Zumel.Engine;

/// <summary>A picture for the interface: a part of a texture.</summary>
public class Sprite : Asset
{
    /// <param name="area">In pixels from the lower left; the whole texture when empty.</param>
    /// <param name="border">Left, bottom, right, top, in pixels: what keeps its size when the sprite is stretched.</param>
    public Sprite(Texture texture, Rect area = default, Vector4 border = default)
    {
        Texture = texture;
        Area = area.Width > 0 ? area : new(0, 0, texture.Width, texture.Height);
        Border = border;
    }

    public Texture Texture { get; }
    internal Rect Area { get; }
    internal Vector4 Border { get; }
}
