/// <summary>The place at the back gate from which the boy sees five children set off together.</summary>
public class SleddingCutsceneTrigger : Component
{
    public SleddingLoop? sleddingLoop;
    public bool triggerOnce = true;

    private bool triggered;

    protected override void TriggerEntered(Shape other)
    {
        if (other.Object.HasTag("kt")) StartDescent();
    }

    public void StartDescent()
    {
        if (triggerOnce && triggered) return;
        sleddingLoop = sleddingLoop.IfAlive ?? Scenes.Find<SleddingLoop>();
        if (sleddingLoop == null) Log.Warn("[SleddingCutsceneTrigger] Assign the scene's SleddingLoop.", this);
        else if (sleddingLoop.TryForceStartDescent()) triggered = true;
    }

    public void ResetTrigger() => triggered = false;
}
