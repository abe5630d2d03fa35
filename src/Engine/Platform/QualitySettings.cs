namespace Zumel.Engine;

public record QualitySettings
{
    public float RenderScale { get; set; } = 1;
    public float DrawDistance { get; set; } = 1;
    public float DetailBias { get; set; } = 1;
    public int Samples { get; set; } = 4;
    public int ShadowSize { get; set; } = 2048;
    public int ShadowEvery { get; set; } = 1;
    public int TextureLimit { get; set; }
    public int FrameRate { get; set; } = 60;
    public int MaxParticles { get; set; } = 5000;

    /// <summary>In a frame, shadows too; a fuller view is drawn coarser. 0: as many as there are.</summary>
    public int MostTriangles { get; set; }

    public bool VSync { get; set; }
    public bool Effects { get; set; } = true;
    public bool SharpTextures { get; set; } = true;
}
