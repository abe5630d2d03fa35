namespace Zumel.Engine;

/// <summary>Moves the bodies and tells who touched whom.</summary>
internal sealed class PhysicsService : Service
{
}
