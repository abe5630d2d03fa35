namespace Zumel.Engine;

/// <summary>Moves the walkers along their paths.</summary>
internal sealed class WalkingService : Service
{
    public override void Walk() => Walkers.MoveAll();

    public override void Stop() => Walking.Clear();
}
