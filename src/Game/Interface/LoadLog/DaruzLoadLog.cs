namespace Zumel.Interface;

/// <summary>
/// On Android, writes down each stage of loading the estate, when a phone is most likely to run out of memory.
/// Every line is on the disk at once, so the file tells how far a load came. Elsewhere it does nothing.
/// </summary>
public static class DaruzLoadLog
{
    private const int MostErrors = 5;           // of one load
    private const int LongestError = 1200;      // characters
    private const float RunningSeconds = 8;
    private const int FirstApiWithExits = 30;
    private const int MostExits = 8;

    private static bool loading;
    private static int errors;

    public static string FileName => Path.Combine(App.Folder, "Daruz-load.txt");
    private static string Previous => FileName + ".previous";

    /// <summary>Keeps the log of the last launch, and adds how that launch ended.</summary>
    [AtStart]
    public static void CheckPreviousRun()
    {
        if (!Device.IsAndroid) return;
        try
        {
            var rotated = Rotate();
            var exit = LastExit();
            if (rotated || exit != "" && !File.Exists(Previous)) File.AppendAllText(Previous, $"Next launch{exit}\n");
        }
        catch (Exception e) { Log.Warn("Daruz exit history unavailable: " + e.Message); }
    }

    private static string LastExit()
    {
        var device = Device.Current;
        if (device.ApiLevel < FirstApiWithExits) return "";
        foreach (var exit in device.LastExits(MostExits) ?? [])
            if (exit.Process == device.ApplicationId)
                return $" previous exit reason={exit.Reason} status={exit.Status} rssKB={exit.ResidentKB} timestampMs={exit.Timestamp}";
        return "";
    }

    private static bool Rotate()
    {
        try
        {
            if (new FileInfo(FileName) is not { Exists: true, Length: > 0 }) return false;
            File.Copy(FileName, Previous, overwrite: true);
            File.WriteAllText(FileName, "");
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn(e.Message);
            return false;
        }
    }

    public static void Begin()
    {
        if (!Device.IsAndroid) return;
        Finish();
        Rotate();
        loading = true;
        errors = 0;
        var device = Device.Current;
        Write($"Start {App.Version} {device.Model} RAM={device.MemoryMB}MB GPU={device.GraphicsName} {device.GraphicsInterface}");
        device.LowMemory.Add(LowMemory);
        Log.Written.Add(OnLog);
        Scenes.Loaded.Add(Loaded);
    }

    public static void Write(string stage)
    {
        if (!Device.IsAndroid) return;
        try { File.AppendAllText(FileName, $"{DateTime.UtcNow:O} HeapMB={GC.GetTotalMemory(forceFullCollection: false) >> 20} {stage}\n"); }
        catch (Exception) { }                   // the log must never be what spoils a load
    }

    private static void LowMemory() => Write("Android low memory");

    /// <summary>The text of an error holds its stack trace.</summary>
    private static void OnLog((LogLevel Level, string Text, Thing? About) entry)
    {
        if (entry.Level == LogLevel.Error && errors++ < MostErrors) Write(entry.Text[..Math.Min(entry.Text.Length, LongestError)]);
    }

    private static void Loaded(Scene scene)
    {
        var isEstate = scene.Name == DaruzScene.Name;
        if (isEstate) Write("Daruz awake");
        if (isEstate && Scenes.Find<PauseMenu>() is { } pause) pause.Run(FirstFrames());
        else Finish();
    }

    private static Steps FirstFrames()
    {
        yield return Wait.Frame;
        Write("Daruz first frame");
        yield return Wait.RealSeconds(RunningSeconds);
        Write("Daruz running");
        Finish();
    }

    private static void Finish()
    {
        if (!loading) return;
        loading = false;
        Device.Current.LowMemory.Remove(LowMemory);
        Log.Written.Remove(OnLog);
        Scenes.Loaded.Remove(Loaded);
    }
}
