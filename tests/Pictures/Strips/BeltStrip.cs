/*
 * Leaves the boy one life, provokes the father with a snowball and follows the capture to defeat.
 * The waits compare his state text, so the strings here must match the game's wording letter for
 * letter.
 */
namespace Zumel.Tests.Pictures;

/// <summary>The last chase and its end.</summary>
internal sealed class BeltStrip(bool fromSide) : Strip
{
    protected override void Play()
    {
        Begin();
        // Must come before the catch, since the states awaited below belong to the last capture.
        CaptureScenes.LeaveOneLife(Game);
        PutFatherInTheYard(new(-0.4f, 0, 2));
        PutBoy(new(-0.4f, 0.3f, 7.5f));
        Aim(Dad.Body.Position + Vector3.Up * 1.5f);
        Dad.ReceiveSnowball(Boy.Object);
        Game.Seconds(0.5f);
        // From the side the camera is set here; otherwise it stays with the boy, and the rest of
        // the run is the same.
        if (fromSide) Watch(new(3.6f, 2.2f, 7), new(-0.4f, 1.8f, 5), 55);
        Shoot(3, 0.2f);
        Game.Until(() => Dad.State == "Последняя поимка: достаёт ремень");
        Game.Seconds(1);
        Shoot();
        Game.Until(() => Dad.State == "Последняя поимка: замахивается ремнём");
        Game.Seconds(0.4f);
        Shoot(2, 0.22f);
        Game.Until(() => Dad.State == "Последняя поимка: ремень");
        Game.Seconds(0.04f);
        Shoot(2, 0.05f);
        Game.Seconds(1);
        Shoot();
        Game.Seconds(2);                        // who presses it at once wants a pause
        Game.Press(Key.Escape);                 // no further life
        Game.Until(() => GameRunState.Active!.IsDefeated);
        Game.Frames(5);
        Shoot();
    }
}
