namespace Zumel.Leisure;

/// <summary>What others may tell him and know of the music in his car.</summary>
public partial class DadLeisureAI
{
    internal RadioReaction RadioPrank => field ??= new(this);

    public bool RadioSabotagePlaying => RadioPrank.RadioSabotagePlaying;
    public bool RadioPrankSearchActive => RadioPrank.radioSearchActive;

    /// <summary>The boy's music has begun to play.</summary>
    public void QueueRadioPrank(CarRadioPrank? source, Controller? culprit) => RadioPrank.QueueRadioPrank(source, culprit);
}
