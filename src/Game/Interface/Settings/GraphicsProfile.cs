namespace Zumel.Interface;

/// <summary>One of the four qualities to choose from.</summary>
public sealed class GraphicsProfile
{
    public string label = "";
    public string description = "";

    /// <summary>Shadows, sharpness and reach; without it they stay as they are.</summary>
    public QualitySettings? pipeline;
    public float lodBias = 1;
    public int textureMipmapLimit;
    public bool anisotropicFiltering;
    public bool postProcessing;
}
