/*
 * Ties the physics world to the engine's step, walk and stop calls.
 */
namespace Zumel.Engine;

/// <summary>Moves the bodies and tells who touched whom.</summary>
internal sealed class PhysicsService : Service
{
    public override void BeforeStep() => PhysicsWorld.BeforeHooks();
    public override void Step() => PhysicsWorld.Step();
    public override void Walk() => PhysicsWorld.ShowBetween(Time.StepShare);

    public override void Stop()
    {
        PhysicsWorld.Clear();
        // After Clear there is no world left to change, so this sets what the next one starts
        // with.
        Physics.Gravity = Physics.UsualGravity;
    }
}
