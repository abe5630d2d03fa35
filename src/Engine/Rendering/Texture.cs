namespace Zumel.Engine;

public class Texture : Asset
{
    public Texture(int width, int height, bool mipmaps = false) { }
    public int Width { get; internal set; }
    public int Height { get; internal set; }
    public byte[] Pixels { get; set; } = default!;
    public void Changed() { }
    internal void Changed(int x, int y, int width, int height) { }  // a part, for a growing atlas
    public bool Repeats { get; set; }
    public bool IsSmooth { get; set; } = true;
}
