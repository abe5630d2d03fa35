namespace Zumel.Leisure;

/// <summary>How long he waits for what he has called for.</summary>
internal sealed class Patience(DadLeisureAI dad)
{
    private const float AlmostDoneSeconds = 12;         // that he waits beyond the deadline for a boy who is about to finish
    private const float FewSteps = 5;                   // m from him

    private string itemId = "";
    private double began;
    private double deadline;

    public static bool IsEasy => GameRunState.Active is { Difficulty: GameDifficulty.Easy };

    public float SecondsRemaining => MathF.Max(0, -Time.Since(deadline));
    public float RemainingFraction => MathF.Min(1, SecondsRemaining / MathF.Max(1, (float)(deadline - began)));

    /// <summary>Nobody is told off one step short of the end. But he does not wait for ever.</summary>
    public bool IsOver => Time.Now >= deadline && (Time.Now >= deadline + AlmostDoneSeconds || !IsAlmostDone);

    /// <summary>He has come, with the thing in his hand if one is wanted.</summary>
    private bool IsAlmostDone => Controller.instance?.Get<PlayerInventory>() is { } pockets
        && (itemId == "" || pockets.SelectedItem?.ItemId == itemId)
        && Vector3.Distance(pockets.Object.Position, dad.Body.Position) < FewSteps;

    /// <summary>On Easy the boy is only told the first time.</summary>
    public static bool IsToLearn(bool isFirstTime) => isFirstTime && IsEasy;

    /// <param name="itemId">What he has to bring; empty when he has to go and do something.</param>
    public void Begin(float seconds, string itemId)
    {
        this.itemId = itemId;
        began = Time.Now;
        deadline = began + seconds;
    }

    /// <summary>The clock stands still for a frame.</summary>
    public void Hold() => deadline += Time.Delta;
}
