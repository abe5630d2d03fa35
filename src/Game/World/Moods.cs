namespace Zumel.World;

/// <summary>The light of the day's hours on the estate. Blend two of them as time passes.</summary>
internal static class Moods
{
    /// <summary>Early dusk on New Year's Eve: cool light throws the shadows, the last peach light fills them.</summary>
    public static Mood Dusk { get; } = new()
    {
        SkyLow = Mood.Light("FFA878", 0.9f), SkyMiddle = Mood.Light("7C86C8", 0.8f, 0.2f), SkyTop = Mood.Light("1C3C88", 0.78f, 0.6f),
        Bounce = Mood.Light("D8A090", 0.75f, 0.9f),
        Sun = Mood.Light("9DB4F5", 2), SunTowards = new(0.42f, 0.61f, 0.67f, 0),
        Fill = Mood.Light("FF9660", 1.1f, 0.05f), FillTowards = new(-0.87f, 0.24f, 0.43f, 0.6f),
        Glow = Mood.Light("FF8A48", 0.5f, 8), GlowTowards = new(-0.5f, 0.07f, -0.86f, 0),
        Fog = Mood.Light("6A86C4", 0.5f, 0.01f), LowFog = new(0.004f, 0.7f, 0, 0.3f), Clouds = Mood.Light("D08CA8", 0.7f, 0.16f),
        Rim = Mood.Light("BFD0FF", 0.6f, 0.16f), Snow = new(0.1f, 1.6f, 0.03f, 1), Lit = new(0.9f, 1.1f, 1.6f, 0), Look = new(1, 0.08f, 0.25f, 1.12f),
    };

    /// <summary>Golden afternoon: the low sun throws long shadows.</summary>
    public static Mood Gold { get; } = new()
    {
        SkyLow = Mood.Light("FFCF90", 0.95f), SkyMiddle = Mood.Light("88A8E0", 0.75f, 0.25f), SkyTop = Mood.Light("2E5CB0", 0.7f, 0.8f),
        Bounce = Mood.Light("C8A8A0", 0.55f, 0.75f),
        Sun = Mood.Light("FFA45C", 4.8f), SunTowards = new(-0.79f, 0.37f, 0.49f, 0),
        Fill = Mood.Light("8CA8F5", 0.6f, 0.4f), FillTowards = new(0.59f, 0.64f, 0.49f, 1),
        Glow = Mood.Light("FFB060", 0.5f, 5), GlowTowards = new(-0.85f, 0.17f, -0.49f, 0),
        Fog = Mood.Light("90A4D8", 0.55f, 0.008f), LowFog = new(0.008f, 0.7f, 0, 0.5f), Clouds = Mood.Light("FFD8B8", 0.95f, 0.4f),
        Rim = Mood.Light("FFD8A0", 0.6f, 0.08f), Snow = new(0.12f, 2, 0.04f, 0), Lit = new(0.5f, 0.9f, 0.4f, 0), Look = new(1, 0.07f, 0.25f, 1.08f),
    };

    public static Mood Noon { get; } = new()
    {
        SkyLow = Mood.Light("CFE4F8", 1.05f), SkyMiddle = Mood.Light("8FBDEB", 1, 0.25f), SkyTop = Mood.Light("3A78C8", 0.9f, 0.9f),
        Bounce = Mood.Light("D8DCE8", 0.75f, 0.85f),
        Sun = Mood.Light("FFE8C8", 5.2f), SunTowards = new(-0.57f, 0.67f, 0.48f, 0),
        Fill = Mood.Light("9DC0FF", 0.5f, 0.5f), FillTowards = new(0.66f, 0.64f, 0.38f, 1),
        Glow = Mood.Light("FFF0D0", 0.1f, 8), GlowTowards = new(-0.66f, 0.5f, 0.56f, 0),
        Fog = Mood.Light("B8D0EE", 0.9f, 0.006f), LowFog = new(0.008f, 0.7f, 0, 0.5f), Clouds = Mood.Light("FFFFFF", 1.15f, 0.7f),
        Rim = Mood.Light("FFFFFF", 0.3f, 0.15f), Snow = new(0.15f, 2.5f, 0.06f, 0), Lit = new(0.1f, 0.3f, 0, 0), Look = new(0.8f, 0.05f, 0.15f, 1.08f),
    };

    public static Mood Night { get; } = new()
    {
        SkyLow = Mood.Light("3E5C9C", 0.42f), SkyMiddle = Mood.Light("22386F", 0.38f, 0.25f), SkyTop = Mood.Light("0A1533", 0.35f, 0.8f),
        Bounce = Mood.Light("3A4C80", 0.35f, 1),
        Sun = Mood.Light("8FB0FF", 1.05f), SunTowards = new(0.57f, 0.64f, 0.51f, 0),
        Fill = Mood.Light("5070C0", 0.25f, 0.4f), FillTowards = new(-0.81f, 0.5f, 0.3f, 1),
        Glow = Mood.Light("6E90E0", 0.12f, 14), GlowTowards = new(-0.33f, 0.45f, -0.83f, 0),
        Fog = Mood.Light("2C4684", 0.3f, 0.012f), LowFog = new(0.02f, 0.7f, 0, 0.4f), Clouds = Mood.Light("4A66A8", 0.4f, 0.4f),
        Rim = Mood.Light("9DB8FF", 0.7f, 0.16f), Snow = new(0.2f, 3, 0.1f, 1), Lit = new(0.9f, 1.3f, 2.2f, 0), Look = new(1.25f, 0.12f, 0.35f, 1.05f),
        Night = new(1.4f, 2.5f, 0, 0),
    };
}
