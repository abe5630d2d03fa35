/*
 * Checks that the toilet seat, the belt and the grip on the scarf last no longer than the father's
 * state that accounts for them.
 */
namespace Zumel.Tests.Soak;

internal sealed partial class Referee
{
    private const float LongestPanic = 17;      // seconds
    private const float LongestFlight = 5.5f;   // seconds

    private void LookAtSeatAndBelt()
    {
        var seat = dad.frozenToiletSeat!;
        // Attachment and busy state may disagree for up to Moment; beyond that the seat counts as
        // stuck.
        Never("The seat stays stuck to him", seat.IsAttached && !dad.Is(DadBusy.FrozenSeat), Moment);
        Never("His panic does not end", dad.Is(DadBusy.FrozenSeat), LongestPanic);
        Never("The seat does not come home", seat.State == ToiletSeatState.Dropped, LongestFlight);
        Never("He keeps the belt", dad.Belt.Strap != null && !dad.Is(DadBusy.Angry | DadBusy.BeltCapture), Moment);
        Never("He holds nobody by the collar", dad.grippedScarf!.IsActive && !dad.IsSlapping && !dad.Yank.IsYanking, Moment);
    }
}
