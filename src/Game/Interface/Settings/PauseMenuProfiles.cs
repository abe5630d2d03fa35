namespace Zumel.Interface;

/// <summary>The four qualities of the picture, from the plainest to the finest.</summary>
public sealed class PauseMenuProfiles : Asset
{
    private const string Path = "PauseMenu/PauseMenuProfiles";

    public int defaultProfile = 1;
    public GraphicsProfile[] profiles =
    [
        new()
        {
            label = "Низкое", description = "Для слабых компьютеров", lodBias = 0.4f, textureMipmapLimit = 1,
            pipeline = new() { RenderScale = 0.67f, DrawDistance = 0.6f, Samples = 0, ShadowSize = 1024, ShadowEvery = 0,
                MaxParticles = 600, MostTriangles = 190_000 },
        },
        new()
        {
            label = "Среднее", description = "Для большинства компьютеров", anisotropicFiltering = true, postProcessing = true,
            pipeline = new() { Samples = 0, ShadowSize = 1024, MaxParticles = 1500, MostTriangles = 600_000 },
        },
        new()
        {
            label = "Высокое", description = "Для мощных компьютеров", lodBias = 1.5f, anisotropicFiltering = true, postProcessing = true,
            pipeline = new() { DrawDistance = 1.25f, MaxParticles = 2500, MostTriangles = 880_000 },
        },
        new()
        {
            label = "Ультра", description = "Самая красивая картинка", lodBias = 2, anisotropicFiltering = true, postProcessing = true,
            pipeline = new() { RenderScale = 1.5f, DrawDistance = 1.5f, ShadowSize = 4096, MaxParticles = 5000 },
        },
    ];

    public static PauseMenuProfiles Load() => Resources.Load<PauseMenuProfiles>(Path)!;

    [AtStart]
    private static void Define() => Resources.Define(Path, () => new PauseMenuProfiles());
}
