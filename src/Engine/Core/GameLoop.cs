namespace Zumel.Engine;

/// <summary>One running game: what happens in a frame, and in which order.</summary>
internal static class GameLoop
{
    private const int MostSteps = 5;            // of physics, in one frame

    private static readonly Service[] services =
    [
        new PlatformService(), new PhysicsService(), new WalkingService(), new MotionService(), new ParticlesService(),
        new RenderingService(), new InterfaceService(), new SoundService(),
    ];
    public static bool IsRunning { get; private set; }
    public static bool Draws { get; private set; }

    /// <summary>Frames come by count, not by the clock: the same input gives the same game.</summary>
    public static bool IsDriven { get; private set; }

    public static void Start(GameOptions options, bool isDriven)
    {
        if (IsRunning) throw new InvalidOperationException("A game is running already: one in a process at a time.");
        IsRunning = true;
        Draws = options.Draws;
        IsDriven = isDriven;
        Time.Begin();
        Dice.Game = new(options.Seed);
        try
        {
            foreach (var service in services) service.Start(options);
            StartMethods.Run(afterFirstScene: false);
            if (options.Scene != "" && !Scenes.Load(options.Scene)) throw new StartException(
                $"There is no scene \"{options.Scene}\". There are: {string.Join(", ", Scenes.Names.ToArray())}.");
            Scenes.Settle();
            if (Scenes.Active.Name != options.Scene) throw Resources.Lacking == ""
                ? new StartException($"The scene \"{options.Scene}\" could not be built. Please send the game's makers the file {LogFile.Path}", StartFault.Crashed)
                : new StartException($"The game cannot begin without its scene \"{options.Scene}\". Files that are missing or damaged: {Resources.Lacking}",
                    StartFault.Files);
            StartMethods.Run(afterFirstScene: true);
        }
        catch
        {
            Stop();
            throw;
        }
    }

    /// <summary>Lets all services make ready for a scene that has been built.</summary>
    public static IEnumerable<float> Warm(Scene scene)
    {
        if (!Draws) yield break;
        foreach (var service in services)
            foreach (var progress in service.Warm(scene)) yield return progress;
    }

    public static void Frame(float realDelta, bool isSeen = true)
    {
        Time.Advance(realDelta);
        foreach (var service in services) service.BeginFrame();
        Hooks.FirstFrames();

        for (var steps = 0; steps < MostSteps && Time.BeginStep(); steps++)
        {
            foreach (var service in services) service.BeforeStep();
            Hooks.PhysicsSteps();
            Routines.PhysicsStep();
            foreach (var service in services) service.Step();
        }
        Time.EndSteps();

        foreach (var service in services) service.Walk();
        Hooks.Frames();
        Routines.Frame();
        foreach (var service in services) service.Animate();
        Hooks.LateFrames();

        foreach (var service in services) service.Drift();
        foreach (var camera in Camera.All) if (camera.IsActive) Hooks.BeforeCamera(camera);
        Hooks.BeforeCanvases();
        if (Draws && isSeen)
        {
            foreach (var service in services) service.Prepare();
            foreach (var service in services) service.Draw();
        }
        foreach (var service in services) service.EndFrame();

        Endings.Settle();
        Scenes.Settle();
        Hooks.Tidy();
    }

    public static void Stop()
    {
        if (!IsRunning) return;
        Hooks.Quitting();
        Scenes.Clear();
        Routines.Clear();
        Endings.Clear();
        Hooks.Tidy();
        for (var i = services.Length - 1; i >= 0; i--) services[i].Stop();
        Log.Reset();
        Resources.Reset();
        IsRunning = false;
    }
}
