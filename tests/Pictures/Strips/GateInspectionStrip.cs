/*
 * Puts the father in the yard and starts his inspection directly, without a crowbar being used.
 * Each wait then ties a shot to how far he has got: near the gate, stopped, and done.
 */
using static Zumel.Tests.Breakout;

namespace Zumel.Tests.Pictures;

/// <summary>The crowbar brings the father running. The boy has stepped aside, and watches him look about.</summary>
internal sealed class GateInspectionStrip : Strip
{
    protected override void Play()
    {
        Begin();
        PutFatherInTheYard(Gate.Object.PointToWorld(new(0, 0, -26)));
        new Chores(Game).Face(Gate.Object.PointToWorld(new(-8.5f, 0.4f, -4)), Gate.Object.PointToWorld(new(0, 2, -9)));
        Dad.InvestigateBackGate(Gate.insidePoint!.Position, crowbar: true);
        // Height is left out of the distance, so only his way over the ground counts.
        Game.Until(() => (Dad.Body.Position - Gate.Object.Position).Flat.Length() < 12, within: 20);
        Shoot();
        new Chores(Game).LookAt(Gate.insidePoint.Position + Vector3.Up * 2.2f);
        Game.Until(() => Dad.Body.agent.IsStopped, within: 10);
        Shoot(4, apart: 0.6f);
        Game.Until(() => !Dad.Is(DadBusy.GateInspection));
        Game.Seconds(2);
        Shoot();
    }
}
