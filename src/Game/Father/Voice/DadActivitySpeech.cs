namespace Zumel.Leisure;

/// <summary>What he mutters to himself around one kind of visit, moment by moment.</summary>
public class DadActivitySpeech
{
    public DadActivityKind activity;
    public DadPhraseBank approach = new();
    public DadPhraseBank preparation = new();
    public DadPhraseBank entering = new();
    public DadPhraseBank active = new();
    public DadPhraseBank leaving = new();
    public DadPhraseBank wardrobe = new();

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
