namespace Zumel.Leisure;

/// <summary>How he hunts and what he notices. The difficulty scales these once, as the scene starts.</summary>
public partial class DadLeisureAI
{
    public float neutralPursuitSpeedRatio = 0.62f, furiousPursuitSpeedRatio = 0.96f;               // shares of his top speed
    public float aggressionSeconds = 15, maximumAggressionSeconds = 30, calmSearchSeconds = 2.5f, furiousSearchSeconds = 22, overheatedChaseSeconds = 30;
    public float calmPlayerNoticeRange = 16, furiousPlayerNoticeRange = 26;                        // metres
    public float moodRecognitionSeconds = 0.15f;

    /// <summary>True when he takes the clearing as a peace offering in the middle of a chase.</summary>
    public bool TryObserveChaseShovelBlock(DaruzSnow snow, int block, Vector3 point, Controller player) => false;
}
