/*
 * Fires a rocket at the father and times the shots by the flight's own clock, so time spent on one
 * frame does not delay the next. The view goes from the boy's eyes to a camera beside the rocket,
 * then to one at the landing point.
 */
using static Zumel.Tests.Rockets;

namespace Zumel.Tests.Pictures;

/// <summary>The father's flight as the boy sees it, then from close by, and his landing.</summary>
internal sealed class RocketRideStrip : Strip
{
    protected override void Play()
    {
        Begin();
        var boy = new Chores(Game);
        PutFatherInTheYard(new(-9, 0, -32));
        Dad.CancelActivityFlow();
        boy.FireAt(Game, Dad);
        Boy.Object.Position = new(-5, 0.3f, -41);
        foreach (var seconds in (float[])[0.12f, 0.7f, 2, 5])
        {
            Game.Until(() => Dad.Ride.FlightElapsed >= seconds - 0.07f);
            boy.LookAt(Dad.Body.Position);
            Shoot();
        }
        foreach (var (seconds, ahead) in ((float, float)[])[(6.3f, 0), (8.9f, 5)])
        {
            Game.Until(() => Dad.Ride.FlightElapsed >= seconds);
            // The camera is set in the rocket's own space: 0 ahead puts it at X 6, Z 0, and 5
            // ahead at X 3, Z 5.
            Watch(Ridden!.PointToWorld(new(6 - ahead * 0.6f, 1.5f, ahead)), Ridden.PointToWorld(new(0, 0.6f, 0)));
            Shoot();
        }

        var landing = Quest.landingPoint!;
        Watch(landing.PointToWorld(new(7, 2.3f, 4)), landing.Position + Vector3.Up * 1.6f);
        ShootIn("Падает головой в снег", 0.76f);
        Game.Until(() => Dad.FireworkPhase == "Fall");
        Shoot(8, 0.3f);
    }
}
