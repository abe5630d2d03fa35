namespace Zumel.Engine;

/// <summary>Lets every motion write its pose.</summary>
internal sealed class MotionService : Service
{
}
