/*
 * Enters the sandbox and plays one of two scenes there: a tour with random skins, larger figures
 * and flight, or a battle of clones against snowmen. The tour works partly through the window and
 * partly through the director directly; the battle uses no window.
 */
using static Zumel.Tests.Toybox;

namespace Zumel.Tests.Pictures;

/// <summary>The window, a crowd, giants and the estate from the air; or a battle, with one pair from close by.</summary>
internal sealed class SandboxStrip(bool isBattle) : Strip
{
    protected override void Play()
    {
        Begin();
        Run.EnterSandbox();
        var tools = new Toybox(Game);
        tools.GoToMeadow();
        if (isBattle) Battle();
        else Tour(tools);
    }

    private void Tour(Toybox tools)
    {
        tools.Press("Random skins");
        tools.Spawn(CloneCard, 10);
        Shoot();
        tools.Open(1);
        Shoot();
        tools.Close();
        Conjure(CloneCard, 14);
        Yard.Turn(Game, 0, 0);
        Game.Seconds(5);
        Shoot();

        Director.SetDadScale(3);
        Director.SetOriginalScale(6);
        tools.Press("Flight");
        Game.Seconds(4);
        FlyTo(new(-25, 12, -5), Yard.Meadow);
        FlyTo(new(-30, 40, 25), new(5, 0, -15));
        FlyTo(new(10, 40, -45), new(5, 0, 10));
    }

    /// <summary>
    /// Moves the flying boy at once, but turns his view by the mouse.
    /// </summary>
    private void FlyTo(Vector3 from, Vector3 to)
    {
        var flier = Director.View!.Object;
        var now = Rotation.Angles(flier.Rotation);
        var wanted = Rotation.Angles(Rotation.Look(to - from));
        flier.Position = from;
        // The angles are divided by the sensitivity to give mouse travel, and pitch runs the other
        // way. From pitch 10 to 40 with a sensitivity product of 2, the mouse moves -15
        // vertically.
        Game.MoveMouse(new Vector2(Maths.AngleTo(now.Y, wanted.Y), now.X - wanted.X) / (Boy.sensitivity * Boy.Sensa));
        Game.Seconds(1);
        Shoot();
    }

    private void Battle()
    {
        Conjure(CloneCard, 1);
        Conjure(SnowmanCard, 1);
        // The clone was conjured first, so it is expected at index 0 and the snowman at 1.
        var clone = Director.Actors[0];
        Game.Until(() => clone.CurrentPhase == SandboxActor.Phase.Attack);
        var middle = (clone.Object.Position + Director.Actors[1].Object.Position) / 2 + Vector3.Up * 1.6f;
        Watch(middle + Vector3.Cross(Vector3.Up, Director.Actors[1].Object.Position - clone.Object.Position).Normalized * 6, middle);
        Game.Seconds(0.2f);
        Shoot(2, apart: 0.17f);
        Shoot(2, apart: 0.6f);

        // The pair is cleared away before the two sides of twelve are conjured.
        Director.Clear();
        Conjure(CloneCard, 12);
        Conjure(SnowmanCard, 12);
        Watch(Yard.Meadow + new Vector3(0, 6, -13), Yard.Meadow);
        Shoot(5, apart: 0.8f);
    }
}
