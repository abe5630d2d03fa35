namespace Zumel.Progression;

// The seconds until an advertising break.
public sealed partial class RunPresentation
{
    private const float CountdownWidth = 220;
    private const float NarrowestCountdown = 160;
    private const float CountdownHeight = 32;
    private const float CountdownMargin = 8;    // between its words and the ends of its plate
    private const float PlateMargin = 4;        // its plate is lower than the place of its words, or it would touch his mood's neighbours
    private const float WalletEnd = GameplayHudTheme.WalletX + GameplayHudTheme.WalletWidth * GameplayHudTheme.WalletScale + 20;
    private const float JournalReach = 294;     // from the middle of the screen, of the journal's button beside the mood

    private Canvas? adCanvas;
    private UiRect adSafe = null!;
    private UiRect adPlate = null!;
    private Label adLabel = null!;
    private int lastSeconds = -1;

    /// <summary>Between the wallet and the mood, or below the mood where there is no room. Zero or less hides it.</summary>
    public void ShowWarning(int seconds)
    {
        if (seconds <= 0)
        {
            adCanvas.IfAlive?.IsEnabled = false;
            lastSeconds = -1;
            return;
        }
        if (adCanvas == null)
        {
            adCanvas = MakeCanvas("Ad countdown", Object, CanvasOrder.AdvertCountdown, out adSafe, interactive: false);
            adPlate = WinterMenuLayout.Rect("Plate", adSafe);
            adPlate.Object.Add(new Plaque { strength = GameplayHudTheme.HintStrength, CatchesPointer = false });
            adLabel = Text(adSafe, "Countdown", "", 0, 0, CountdownWidth, CountdownHeight, 17, Color.White, smallest: 13);
            adLabel.CutsOff = true;
            Sides.Keep(adPlate);
            Scenes.Find<MechanicsWarningStack>(inactiveToo: true)?.Avoid(adPlate);
        }
        adCanvas.IsEnabled = true;
        if (seconds != lastSeconds)
            adLabel.Text = string.Format(AchievementCatalog.Text("session_ad_notice", "Реклама через {0} сек.", "Ad in {0} sec."), seconds);
        lastSeconds = seconds;
        PlaceCountdown(MathF.Max(adCanvas.Scale, 0.01f));
    }

    private void PlaceCountdown(float scale)
    {
        var whole = Screen.SafeArea.Width / scale;
        var start = MathF.Max(0, GameplayHudTheme.TopRowStart(scale) + WalletEnd);
        var room = whole / 2 - JournalReach - start;
        var isBelowMood = room < NarrowestCountdown;
        var width = isBelowMood ? CountdownWidth : MathF.Min(room, CountdownWidth);
        var left = isBelowMood ? (whole - width) / 2 : start + (room - width) / 2;
        var top = isBelowMood ? Screen.Height / scale * 0.093f + 86 : 28;
        WinterMenuLayout.Box(adLabel.Rect, left + CountdownMargin, top, width - 2 * CountdownMargin, CountdownHeight);
        var plate = MathF.Min(width, adLabel.Measure().X + 2 * Plaque.End);
        WinterMenuLayout.Box(adPlate, left + (width - plate) / 2, top + PlateMargin, plate, CountdownHeight - 2 * PlateMargin);
    }
}
