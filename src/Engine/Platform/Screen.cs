/*
 * Keeps the size, density and safe area that Window reports through Change, and hands a wish for
 * full screen to Window.SetFullScreen.
 */
namespace Zumel.Engine;

public static class Screen
{
    private static bool isFull;

    /// <summary>In pixels.</summary>
    public static int Width { get; private set; } = 1280;
    public static int Height { get; private set; } = 720;

    /// <summary>How much larger than usual the system draws: pixels per unit.</summary>
    public static float Density { get; private set; } = 1;

    /// <summary>Free of notches and rounded corners.</summary>
    public static Rect SafeArea { get; private set; }

    public static Signal Resized { get; } = new();

    public static bool IsFull
    {
        get => isFull;
        set
        {
            if (value == isFull) return;
            isFull = value;
            Window.SetFullScreen(value);
        }
    }

    /// <summary>
    /// Takes over what the system reports; going through the setter would ask the window again.
    /// </summary>
    internal static void NoteFull(bool full) => isFull = full;

    internal static void Change(int width, int height, float density, Rect safeArea)
    {
        if ((width, height, safeArea) == (Width, Height, SafeArea) && density == Density) return;
        Width = Math.Max(1, width);
        Height = Math.Max(1, height);
        Density = density > 0 ? density : 1;
        SafeArea = safeArea;
        // Comes last, so that listeners read the new values; an unchanged report ends above
        // without a call.
        Resized.Call();
    }
}
