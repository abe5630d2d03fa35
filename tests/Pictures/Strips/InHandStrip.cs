namespace Zumel.Tests.Pictures;

/// <summary>A frame for each of these things in the boy's hand.</summary>
internal sealed class InHandStrip(Func<World.ItemKind, bool> isShown) : HandsStrip
{
    protected override void Play()
    {
        Stand(new(-14, 0.2f, 6), yaw: 120, pitch: -8);
        Stage.HideInterface();
        foreach (var kind in World.ItemKind.All.Where(isShown))
        {
            Take(kind.Id);
            Shoot();
        }
    }
}
