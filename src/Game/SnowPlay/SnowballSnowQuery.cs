using Zumel.Winter;

namespace Zumel.Snowballs;

public static class SnowballSnowQuery
{
    /// <summary>Whether this is snow a snowball can be made of.</summary>
    public static bool IsSnow(Hit hit, DaruzSnow? dynamicSnow) => false;
}
