namespace Zumel.Rendering;

/// <summary>Whether what is far away is drawn with less detail.</summary>
public static class FarViewQuality
{
    internal const float CheckSeconds = 0.25f;      // between two looks at a distance

    public static bool IsLow { get; private set; }
    public static Signal<bool> Changed { get; } = new();

    public static void SetLow(bool low)
    {
        if (low == IsLow) return;
        IsLow = low;
        Changed.Call(low);
    }
}
