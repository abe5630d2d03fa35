namespace Zumel.Engine;

/// <summary>Draws what the cameras see.</summary>
internal sealed class RenderingService : Service
{
}
