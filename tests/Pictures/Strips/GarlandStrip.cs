namespace Zumel.Tests.Pictures;

/// <summary>The garlands of the tree, the porch and the living room, half a beat apart.</summary>
internal sealed class GarlandStrip : Strip
{
    protected override void Play()
    {
        Begin(isPeaceful: true);
        Watch(new(-16, 2.4f, 8), new(-7, 3.6f, 0), 55);
        Shoot(3, apart: 0.7f);
        Watch(new(3.6f, 2.9f, -10.9f), new(-3, 3.8f, -7), 60);
        Shoot(3, apart: 0.7f);
    }
}
