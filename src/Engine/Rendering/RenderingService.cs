namespace Zumel.Engine;

/// <summary>Draws what the cameras see.</summary>
internal sealed class RenderingService : Service
{
    private Renderer? renderer;

    public override void Start(GameOptions options)
    {
        Sky.Reset();
        Sketch.IsOn = false;
        if (options.Draws && Window.Gl is { } gl) Graphics.Open(gl);
    }

    public override void BeginFrame() => UiPass.BeginFrame();
    public override void Draw() => (renderer ??= new()).Draw();

    public override void Stop() => renderer = null;
}
