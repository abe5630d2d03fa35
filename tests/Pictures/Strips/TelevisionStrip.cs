namespace Zumel.Tests.Pictures;

/// <summary>He watches the match, in the light of the screen.</summary>
internal sealed class TelevisionStrip : Strip
{
    protected override void Play()
    {
        Begin(GameDifficulty.Ghost);
        RestAt(DadActivityKind.Television);
        Game.Seconds(3);
        WatchFather(ahead: 2.8f, aside: 0.5f);
        Shoot();
        WatchFather(ahead: 1.5f, aside: -0.6f);
        Shoot();
        Watch(new(-0.4f, 3, -10.6f), new(2.5f, 2.2f, -8));
        Shoot();
    }
}
