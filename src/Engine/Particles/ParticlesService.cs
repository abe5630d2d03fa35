namespace Zumel.Engine;

/// <summary>Lets particles be born, move and die.</summary>
internal sealed class ParticlesService : Service
{
}
