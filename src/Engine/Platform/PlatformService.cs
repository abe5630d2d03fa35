namespace Zumel.Engine;

/// <summary>The window and what the player does with it.</summary>
internal sealed class PlatformService : Service
{
    public override void Start(GameOptions options) => App.IsQuitting = false;
    public override void BeginFrame() => App.RunPosted();
}
