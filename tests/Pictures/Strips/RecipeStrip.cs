namespace Zumel.Tests.Pictures;

/// <summary>The board beside a snowman, with the snowman before it.</summary>
internal sealed class RecipeStrip : HandsStrip
{
    protected override void Play()
    {
        var snowman = new Vector3(-17, 0, 9);
        Stand(snowman + new Vector3(-3.2f, 0.2f, 0.6f), yaw: 98, pitch: 0);
        Snowmen.Build(snowman);
        Take("potato");
        Shoot();
    }
}
