using static Zumel.Tests.Breakout;

namespace Zumel.Tests.Pictures;

/// <summary>Water is boiled, each obstacle gets its tool, and the gate swings open.</summary>
internal sealed class BackGateStrip : Strip
{
    private Chores boy = null!;

    protected override void Play()
    {
        Begin(isPeaceful: true);
        boy = new(Game);
        boy.SendFatherAway();
        Hob.stove!.AddFuel();
        boy.GiveWater();
        boy.Face(Chores.AtStove, Hob.Object.Position);
        boy.Use();
        boy.LookAt(Hob.Object.Position + Vector3.Up * 0.4f);
        Game.Seconds(11);
        Shoot();
        Game.Seconds(5);
        boy.LookAt(Hob.Object.Position + Vector3.Up * 0.2f);
        boy.Use();
        boy.Face(AtGate + Vector3.Forward * 1.5f, Middle(Leaf));
        Game.Seconds(1.5f);
        Shoot();

        boy.Face(AtGate, Outside);
        boy.Muffle(Game);
        boy.Take(ItemIds.Crowbar);
        ShootWork(Nails[0], 0.3f);
        boy.DigOut(Game);
        boy.Face(AtGate - Vector3.Forward * 1.1f, Outside);
        boy.Take(ItemIds.Crowbar);
        ShootWork(Nails[1], 0.7f);
        boy.PullNails(Game);
        boy.Take(ItemIds.Pliers);
        ShootWork(Gate.wires[0], 0.35f);
        boy.Take("oil_can");
        ShootWork(Gate.hinges[1], 0.52f);
        boy.Work(Game, Gate.hinges[0]);
        boy.TakeHotWater();
        ShootWork(Bolt, 0.4f);

        boy.Face(AtGate + Vector3.Forward * 1.5f, Middle(Leaf));
        Shoot();
        Gate.Toggle(Chores.Pockets, out _);
        Game.Seconds(1);
        Shoot();
    }

    private void ShootWork(GateWork part, float share)
    {
        boy.LookAt(Middle(part));
        boy.Hold();
        Game.Until(() => part.Progress >= share);
        Shoot();
        Game.Until(() => !part.ShowsProgress);
        boy.LetGo();
    }
}
