namespace Zumel.Leisure;

/// <summary>The icy seat of the outhouse.</summary>
public partial class DadLeisureAI
{
    public FrozenToiletSeat? frozenToiletSeat;
    public float frozenToiletPanicSeconds = 15;     // until he tears it off

    internal FrozenSeatPanic SeatPanic => field ??= new(this);

    /// <summary>True when the seat under him is frozen, and from now on stuck to him.</summary>
    internal bool AttachFrozenToilet() => frozenToiletSeat.Alive && frozenToiletSeat.TryAttach(animator, Object);
}
