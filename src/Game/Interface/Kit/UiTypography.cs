namespace Zumel.Interface;

/// <summary>The typeface of everything the game writes.</summary>
public static class UiTypography
{
    public static Font? Font => Resources.Load<Font>("fonts/Inter-Medium");
}
