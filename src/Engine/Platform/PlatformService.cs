namespace Zumel.Engine;

/// <summary>The window and what the player does with it.</summary>
internal sealed class PlatformService : Service
{
    private const string FullScreenKey = "Zumel.FullScreen";

    public override void Start(GameOptions options)
    {
        App.Begin(options);
        Resources.Check();
        Prefs.Open(App.Folder);
        if (options.Window) LogFile.Begin();
        var isFull = options.Window && !options.IsSizeFixed && Prefs.Get(FullScreenKey, 0) != 0;
        if (options.Draws) Window.Open(options, isFull);
        else Window.Resize(options.Width, options.Height);
        Input.Reset();
        Quality.Current = new();
        Screen.NoteFull(isFull);
    }

    public override void BeginFrame()
    {
        Window.ReadEvents();
        Input.BeginFrame();
        var isAltDown = Input.IsHeld(Key.Alt) || Input.WasReleased(Key.Alt);
        if (Input.Take(Key.F11) || isAltDown && Input.Take(Key.Enter))
        {
            Screen.IsFull = !Screen.IsFull;
            Prefs.Set(FullScreenKey, Screen.IsFull ? 1 : 0);
        }
        App.RunPosted();
    }

    public override void Stop()
    {
        Prefs.Close();
        App.End();
        Screen.Resized.Clear();
        Screen.NoteFull(false);
        Window.Close();
    }
}
