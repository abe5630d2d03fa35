namespace Zumel.Progression;

/// <summary>The colours that result sheets and collections share.</summary>
public static class CollectionCardStyle
{
    public static readonly Color Gold = new(0.898f, 0.8f, 0.588f);
    public static readonly Color Ivory = new(0.957f, 0.945f, 0.898f);
    public static readonly Color LockedIcon = new(0.549f, 0.6f, 0.616f);
    public static readonly Color SheetColor = new(0.055f, 0.07f, 0.075f, 0.96f);
}
