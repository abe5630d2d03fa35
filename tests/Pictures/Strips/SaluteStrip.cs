/*
 * Fires one rocket from a fixed place and shoots the burst at set ages, with the father disabled.
 * The low variant changes the graphics after the first frame.
 */
using static Zumel.Tests.Rockets;

namespace Zumel.Tests.Pictures;

/// <summary>The rocket climbs from the yard and bursts above the house.</summary>
internal sealed class SaluteStrip(bool isLow) : Strip
{
    private static readonly Vector3 inTheYard = new(-4, 0.3f, 14);

    protected override void Play()
    {
        Begin(isPeaceful: true);
        Dad.IsEnabled = false;
        var boy = new Chores(Game);
        var aboveTheRoof = new Vector3(2, 13, -12);
        boy.Face(inTheYard, aboveTheRoof);
        boy.Fire(Game, aboveTheRoof);
        Game.Seconds(0.2f);
        Shoot();
        // Applied for this run only, without saving.
        if (isLow) new PauseGraphicsSettings(PauseMenuProfiles.Load()).Apply(0, save: false);
        boy.LookAt(inTheYard + new Vector3(2.3f, 15, -10));
        Game.Seconds(1.9f);
        Shoot();
        foreach (var age in (float[])[0.12f, 1, 2.2f, 3.7f, 5.4f, 6.4f, 7.4f])
        {
            // Until there is a show its age is null, and the comparison is false.
            Game.Until(() => Show?.Age >= age);
            Shoot();
        }
    }
}
