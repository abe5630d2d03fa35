/*
 * Catches the boy on the ladder and follows the grab and the slap until he gets up. The father
 * waits in the yard while the ladder is mended, and is moved into the hall only when the climb has
 * begun.
 */
using static Zumel.Tests.CaptureScenes;
using static Zumel.Tests.FireChores;

namespace Zumel.Tests.Pictures;

/// <summary>The boy is plucked off the ladder.</summary>
internal sealed class LadderPullStrip(bool fromSide) : Strip
{
    protected override void Play()
    {
        Begin();
        var boy = new Chores(Game);
        StandFather(new(-10.5f, 0, 8), default);
        boy.MendLadder(Game);
        boy.Use();
        Game.Until(() => Ladder.AboveFirstRungs);
        StandFather(InHall, Rungs);
        Game.Until(() => Dad.IsSlapping);
        // Without this the frames keep the boy's own view.
        if (fromSide) Watch(new(-5, 3, -17), new(-0.35f, 2.6f, -19.2f), 65);
        Game.Seconds(0.15f);
        Shoot(6, 0.23f);
        ShootAt("AggressiveGrab", 0.3f);
        ShootAt("AggressiveGrab", 0.6f);
        ShootAt("AggressiveSlap", 0.3f);
        ShootAt("AggressiveSlap", 0.65f);
        Game.Until(() => Dad.State == "После пощёчины: игрок поднимается");
        Shoot(2, 0.4f);
    }
}
