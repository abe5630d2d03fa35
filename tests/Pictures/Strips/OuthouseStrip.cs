/*
 * Sends the father to the toilet and follows the door through four passes: opened and closed on
 * his way in, then again on his way out. Each pass gives four frames, which fill one row of the
 * four columns.
 */
namespace Zumel.Tests.Pictures;

/// <summary>His hand on the outhouse door: opened and shut behind him, and the same on his way out.</summary>
internal sealed class OuthouseStrip : Strip
{
    /// <summary>
    /// Shares of the door's opening, in the order in which the moving door passes them.
    /// </summary>
    private static readonly float[] opening = [0.02f, 0.3f, 0.6f, 0.85f];
    private static readonly float[] closing = [0.98f, 0.7f, 0.4f, 0.1f];

    protected override int Columns => 4;

    protected override void Play()
    {
        Begin(GameDifficulty.Ghost);
        Mood.SetMood(70);
        PutFatherInTheYard(Dad.toiletStation!.approach!.Position);
        Dad.RequestActivity(DadActivityKind.Toilet);
        foreach (var isOut in (bool[])[false, true])
        {
            foreach (var share in opening) ShootDoor("Открывает", share, door => door >= share);
            foreach (var share in closing) ShootDoor("Закрывает", share, door => door <= share);
        }
    }

    private void ShootDoor(string status, float share, Func<float, bool> isThere)
    {
        // The status is needed too, since the door passes the same shares both when it opens and
        // when it closes.
        Game.Until(() => Dad.State.StartsWith(status, StringComparison.Ordinal) && isThere(Dad.toiletDoor!.OpenFraction), within: 60);
        // The side he is on, told by X alone, decides where the camera goes.
        var isOutside = Dad.Body.Position.X > Dad.toiletDoor!.Object.Position.X;
        if (isOutside) WatchFather(ahead: -0.6f, aside: 3);
        else WatchFather(ahead: 4, aside: 1.2f);
        Shoot();
    }
}
