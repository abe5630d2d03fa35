namespace Zumel.Tests.Pictures;

/// <summary>A bucket of water onto a snowy path, and another over the father.</summary>
internal sealed class PourStrip : Strip
{
    protected override void Play()
    {
        Begin();
        var chores = new Chores(Game);
        chores.GiveWater();
        chores.FacePath();
        Game.Press(Key.MouseLeft);
        Game.Seconds(0.06f);
        Shoot(3, apart: 0.22f);
        Shoot(3, apart: 0.45f);

        chores.GiveWater();
        PutFatherInTheYard(Chores.OnPath + new Vector3(0, 0, 2.8f));
        chores.LookAt(Dad.Body.Position + Vector3.Up * 2.3f);
        Game.Press(Key.MouseLeft);
        Game.Seconds(0.25f);
        Shoot(3, apart: 0.25f);
    }
}
