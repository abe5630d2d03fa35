using static Zumel.HillSledding.SleddingChild;

namespace Zumel.Tests.Pictures;

/// <summary>The queue, a round on a sled and on a pan from close by, and the hill as the boy sees it from the back gate.</summary>
internal sealed class SleddingStrip : Strip
{
    protected override void Play()
    {
        Begin();
        var hill = Scenes.Find<SleddingLoop>()!;
        Watch(hill.StartPoint + new Vector3(3, 3, -3.5f), hill.StartPoint + new Vector3(-8, 1, -3.7f));
        ShootPosed();
        Follow(hill.Riders[0], Phase.Sitting, after: 0.7f);
        Follow(hill.Riders[0], Phase.Sliding, after: 2);
        Follow(hill.Riders[3], Phase.Sliding, after: 2);
        Follow(hill.Riders[3], Phase.Standing, after: 0.5f);
        Follow(hill.Riders[1], Phase.Returning, after: 12);

        LookFrom(new(8.8f, 0.3f, -61.5f), hill);
        LookFrom(new(2, 1, -63.5f), hill);
        LookFrom(new(9, 0.3f, -45), hill);
    }

    private void LookFrom(Vector3 place, SleddingLoop hill)
    {
        PutBoy(place);
        Game.Seconds(0.7f);
        Watch(Boy.cameraTransform!.Position, hill.StartPoint + new Vector3(14, -5, 0), fieldOfView: 35);
        hill.ForceStartDescent();
        Game.Seconds(1.5f);
        ShootPosed();
    }

    private void Follow(SleddingChild child, Phase phase, float after)
    {
        Game.Until(() => child.State == phase, within: 120);
        Game.Seconds(after);
        var middle = child.Position + Vector3.Up;
        Watch(middle + child.Object.Forward * 3 + child.Object.Right * 4.5f + Vector3.Up, middle);
        ShootPosed();
    }

    /// <summary>A child is only posed once he has been seen.</summary>
    private void ShootPosed()
    {
        Game.Draws = true;
        Game.Frames();
        Shoot();
    }
}
