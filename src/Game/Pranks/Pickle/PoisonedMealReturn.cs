namespace Zumel.Leisure;

/// <summary>The bowl that he left on the table goes back to the stove after a while, wherever he is by then.</summary>
public class PoisonedMealReturn : Component
{
    private DadLeisureAI? owner;
    private double returnAt;

    public void Configure(DadLeisureAI actor, float seconds)
    {
        owner = actor;
        returnAt = Time.Now + seconds;
    }

    protected override void Frame()
    {
        if (Time.Now < returnAt) return;
        owner.IfAlive?.AcceptReturnedPoisonedBowl();
        Destroy();
    }
}
