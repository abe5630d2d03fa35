namespace Zumel.Engine;

public record GameOptions
{
    public string Scene { get; set; } = "";
    public string Language { get; set; } = "";
    public int Width { get; set; } = 1280;
    public int Height { get; set; } = 720;
    public int Seed { get; set; }
    public float Seconds { get; set; }
    public string? Picture { get; set; } = default!;
    public string? Folder { get; set; } = default!;
    public bool Window { get; set; } = true;
    public bool Draws { get; set; } = true;
    public bool Touch { get; set; }
}
