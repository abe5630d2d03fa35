namespace Zumel.Engine;

/// <summary>Moves the walkers along their paths.</summary>
internal sealed class WalkingService : Service
{
}
