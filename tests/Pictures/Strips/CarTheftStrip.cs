/*
 * Plays a car theft to one of three ends, chosen by the scene argument. Play places the father and
 * the boy, hands over the key and boards the car; then DriveAway, BeStopped or BeEvicted takes
 * over. The last two both finish in ShootYank. ShootIn ties a picture to a beat of the escape, so
 * beats must be asked for in the order in which they come.
 */
using Zumel.Tests.Soak;
using static Zumel.Escape.CarEscapeBeat;
using static Zumel.Tests.Joyride;

namespace Zumel.Tests.Pictures;

/// <summary>The boy gets into the car and drives off, is stopped on the road, or is fetched out in the garage.</summary>
internal sealed class CarTheftStrip(CarTheftStrip.Scene scene, bool fromSide = false) : Strip
{
    public enum Scene { Away, Stopped, Evicted }

    protected override void Play()
    {
        // Ghost is for the getaway alone; the other two scenes need a father who steps in.
        Begin(scene == Scene.Away ? GameDifficulty.Ghost : GameDifficulty.Normal);
        var pilot = new Pilot(Game, () => { });
        PutFatherInTheYard(new(40, 0, 2));
        PutBoy(Beside(CarEntrySide.Driver));
        GiveBoy(CarEscapeDirector.KeyId);
        pilot.Board();
        if (scene == Scene.Away) Shoot(6, apart: 0.7f);
        pilot.AwaitSeat();

        if (scene == Scene.Away) DriveAway(pilot);
        else if (scene == Scene.Stopped) BeStopped(pilot);
        else BeEvicted();
    }

    private void DriveAway(Pilot pilot)
    {
        Game.Seconds(0.6f);
        foreach (var turn in (Vector2[])[new(0, 0), new(30, -25), new(-110, 10), new(-80, 10)])
        {
            // Dividing by both sensitivities cancels them out: with a product of 2, a turn of 30
            // is sent as 15.
            Game.MoveMouse(turn / (Boy.sensitivity * Boy.Sensa));
            Game.Frames();
            Shoot();
        }
        pilot.TurnKey();
        ShootIn(Driving, 0);
        Game.Seconds(2);
        Shoot(4, apart: 2.4f);
    }

    private void BeStopped(Pilot pilot)
    {
        pilot.TurnKey();
        Game.Until(() => Theft.CurrentBeat == StopSignal, within: 60);
        WatchCar(new(3.6f, 2.3f, 2.4f), new(1, 0.9f, -0.9f));
        ShootIn(StopSignal, 0.6f);
        ShootIn(WalkToDriver, 0.6f);
        ShootIn(OpenDriverDoor, 0.4f);
        Game.Seconds(0.4f);
        Shoot(3, apart: 0.6f);
        WatchCar(new(1.7f, 2, 3), new(1.2f, 1.1f, 0));
        ShootYank();
    }

    /// <summary>
    /// The key is not turned here, so the car stays where it is and the father comes to it for his
    /// engine task.
    /// </summary>
    private void BeEvicted()
    {
        SendToGarage(DadGarageTask.Engine);
        Game.Until(() => Theft.CurrentBeat == WalkToDriver, within: 60);
        Game.Seconds(2);
        Shoot(2, apart: 1.2f);
        WatchCar(new(2.2f, 2.3f, 2.6f), new(1.2f, 1, 0));
        ShootIn(OpenDriverDoor, 0.4f);
        Game.Seconds(0.3f);
        Shoot(3, apart: 0.35f);
        ShootYank();
    }

    private void ShootYank()
    {
        ShootIn(GrabDriver, 0.4f);
        Game.Seconds(0.9f);
        Shoot();
        ShootIn(PullDriver, 0.45f);
        Game.Seconds(0.15f);
        Shoot(2, apart: 0.35f);
        ShootIn(ThrowDriver, 0.2f);
        Game.Seconds(0.3f);
        Shoot(3, apart: 0.3f);
    }

    /// <summary>
    /// Both points are in the car's own space, so the view fits wherever it has stopped. Without
    /// fromSide the call does nothing and the camera is left alone.
    /// </summary>
    private void WatchCar(Vector3 from, Vector3 to)
    {
        if (fromSide) Watch(Theft.Vehicle.PointToWorld(from), Theft.Vehicle.PointToWorld(to));
    }

    /// <summary>
    /// Waits for the beat and then lets the given seconds pass, so they must be fewer than the beat
    /// lasts for the picture to show it. The test is for equality: a beat already gone by is not
    /// found.
    /// </summary>
    private void ShootIn(CarEscapeBeat beat, float seconds)
    {
        Game.Until(() => Theft.CurrentBeat == beat, within: 60);
        Game.Seconds(seconds);
        Shoot();
    }
}
