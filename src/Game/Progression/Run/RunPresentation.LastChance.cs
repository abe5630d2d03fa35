namespace Zumel.Progression;

// The one life that is given back.
public sealed partial class RunPresentation
{
    private const float OfferHeight = 352;
    private const float FadeDuringOffer = 0.28f;
    private const float ReadingSeconds = 2.5f;      // before Escape counts: whoever is caught presses it for a pause

    /// <summary>Offers the life that a final capture took, once in a run. The father goes on when it is answered.</summary>
    public static Steps OfferLife(GameRunState state, CaptureTicket ticket, Canvas? fade)
    {
        if (!state.CanRescue) yield break;
        var wasLocked = Input.IsMouseLocked;
        var canvas = MakeCanvas("Last chance", null, CanvasOrder.LastChance, out var safe, interactive: true);
        Foreground = canvas;
        try
        {
            var isDone = false;
            Shade(canvas, Color.Black.Fade(0.52f));
            var sheet = Sheet(safe, OfferHeight, 660, 0.75f);
            Reason(sheet, state.CaptureReason, OfferHeight);
            Text(sheet, "Title", "Последний шанс", 0, 31, 580, 60, 38, Color.White, isBold: true);
            Text(sheet, "Offer", "Вуня смягчился: ещё одна жизнь, последняя!", 0, 102, 590, 44, 23, WinterMenuLayout.Gold, smallest: 16);
            Choice(sheet, "Life", "Продолжить", 0, 169, 548, primary: true, () =>
            {
                if (!isDone) state.Rescue(ticket);
                isDone = true;
            });
            Choice(sheet, "Finish", "Закончить игру", 0, 252, 548, primary: false, () => isDone = true);

            if (fade.IfAlive?.Get<UiGroup>() is { } veil) veil.Alpha = FadeDuringOffer;
            Standstill.Hold(canvas);
            var opened = Time.RealNow;
            while (!isDone && state.IsActive)
            {
                Input.IsMouseLocked = false;
                yield return Wait.Frame;
                isDone |= Input.Take(Key.Escape) && Time.RealSince(opened) > ReadingSeconds;
            }
        }
        finally
        {
            if (Foreground == canvas) Foreground = null;
            canvas.Object.Destroy();
            Standstill.Release(canvas);
            Input.IsMouseLocked = wasLocked;
        }
    }
}
