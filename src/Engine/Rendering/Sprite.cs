namespace Zumel.Engine;

public class Sprite : Asset
{
    public Sprite(Texture texture, Rect area = default, Vector4 border = default) { }
    public Texture Texture { get; internal set; } = default!;
}
