namespace Zumel.Interface;

/// <summary>What the game runs on. A desktop tells nothing of itself; the start of a phone's build puts its own in <see cref="Current"/>.</summary>
public sealed record Device
{
    public enum Kind { Desktop, Android, Ios }

    /// <summary>How a process of the application ended, as the system tells it.</summary>
    public readonly record struct Exit(string Process, int Reason, int Status, long ResidentKB, long Timestamp);

    public static Device Current { get; set; } = new();
    public static bool IsAndroid => Current.System == Kind.Android;

    public Kind System { get; init; }
    public int ApiLevel { get; init; }
    public string ApplicationId { get; init; } = "";
    public string Model { get; init; } = "";
    public int MemoryMB { get; init; }
    public string GraphicsName { get; init; } = "";
    public string GraphicsInterface { get; init; } = "";

    /// <summary>At most so many, the newest first.</summary>
    public Func<int, Exit[]?> LastExits { get; init; } = _ => null;
    public Signal LowMemory { get; } = new();

    /// <summary>Where the screen has holes, as for a camera: pixels from its lower left corner, as it is held now.</summary>
    public Func<Rect[]> CutOuts { get; init; } = () => [];

    /// <summary>The system has put the game in the background.</summary>
    public bool IsSuspended { get; set; }
}
