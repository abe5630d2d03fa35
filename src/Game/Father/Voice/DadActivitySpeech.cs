namespace Zumel.Leisure;

/// <summary>What he mutters to himself around one kind of visit, moment by moment.</summary>
public class DadActivitySpeech
{
    public DadActivityKind activity;
    public DadPhraseBank approach = new(), preparation = new(), entering = new(), active = new(), leaving = new(), wardrobe = new();

    internal DadPhraseBank? For(DadPhase phase) => phase switch
    {
        DadPhase.Walking => approach,
        DadPhase.Dressing => wardrobe,
        DadPhase.Preparing => preparation,
        DadPhase.Entering => entering,
        DadPhase.Resting => active,
        DadPhase.Leaving => leaving,
        _ => null,
    };
}
