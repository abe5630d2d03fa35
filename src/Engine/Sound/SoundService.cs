namespace Zumel.Engine;

/// <summary>Plays what the speakers say to the ear.</summary>
internal sealed class SoundService : Service
{
}
