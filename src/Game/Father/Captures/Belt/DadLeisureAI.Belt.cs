namespace Zumel.Leisure;

/// <summary>The belt that he takes along when the boy has one life left.</summary>
public partial class DadLeisureAI
{
    public DadBeltVisual? beltTemplate;

    internal BeltHand Belt => field ??= new(this);

    public bool HasChaseBelt => Belt.Strap != null && Belt.IsCarried && !Is(DadBusy.BeltCapture);
}
