namespace Zumel.Leisure;

// What it does to him to be hit by things.
public partial class DadLeisureAI
{
    public bool lastImpactStaggered { get; private set; }

    /// <summary>True when he takes the hit.</summary>
    public bool ReceiveThrownImpact(float power, float chance, bool knockDown, float staggerSeconds, float downSeconds,
        Vector3 direction, SceneObject? thrower) => false;

    public void ReceiveSnowball(SceneObject? thrower) { }
    public void ReceivePoop(Vector3 point, Vector3 velocity, SceneObject? thrower) { }
}
