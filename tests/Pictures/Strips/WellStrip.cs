namespace Zumel.Tests.Pictures;

/// <summary>From empty hands at the well to a full bucket, with what the screen says at each step.</summary>
internal sealed class WellStrip : Strip
{
    protected override void Play()
    {
        Begin(isPeaceful: true);
        var chores = new Chores(Game);
        chores.SendFatherAway();
        chores.Face(Chores.AtWell, new(-12.4f, 0.4f, -9.3f));
        Shoot();
        chores.FaceWell();
        Shoot();
        chores.Give(WaterBucketItem.EmptyId);
        Game.Seconds(0.3f);
        Shoot();
        chores.Use();
        Game.Seconds(0.2f);
        Shoot();
        chores.LookAt(Chores.Winch - Vector3.Up * 0.8f);
        Game.Until(() => Chores.Well.State == WellMinigame.Phase.ReadyToRaise);
        Shoot();
        chores.Hold();
        Game.Until(() => Chores.Well.Progress > 0.82f);
        Shoot();
        chores.LookAt(Chores.Winch);
        Game.Until(() => Chores.Well.State == WellMinigame.Phase.Collecting);
        Shoot(3, apart: 0.11f);
    }
}
