namespace Zumel.Interface;

/// <summary>The four qualities of the picture, from the plainest to the finest.</summary>
public static class PauseMenuProfiles
{
    public const int defaultProfile = 1;

    public static readonly GraphicsProfile[] profiles =
    [
        new("Низкое", "Для слабых компьютеров", new()
        {
            RenderScale = 0.67f, DrawDistance = 0.6f, DetailBias = 0.4f, Samples = 0, ShadowSize = 1024, ShadowEvery = 0,
            TextureLimit = 1, MaxParticles = 600, Effects = false, SharpTextures = false,
        }),
        new("Среднее", "Для большинства компьютеров", new() { Samples = 0, ShadowSize = 1024, MaxParticles = 1500 }),
        new("Высокое", "Для мощных компьютеров", new() { DrawDistance = 1.25f, DetailBias = 1.5f, MaxParticles = 2500 }),
        new("Ультра", "Самая красивая картинка", new()
        {
            RenderScale = 1.5f, DrawDistance = 1.5f, DetailBias = 2, ShadowSize = 4096, MaxParticles = 5000,
        }),
    ];
}
