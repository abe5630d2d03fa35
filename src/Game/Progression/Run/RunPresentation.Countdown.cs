namespace Zumel.Progression;

// The seconds until an advertising break.
public sealed partial class RunPresentation
{
    private const float CountdownWidth = 220;
    private const float NarrowestCountdown = 160;
    private const float CountdownHeight = 32;
    private const float WalletEnd = GameplayHudTheme.WalletX + GameplayHudTheme.WalletWidth * GameplayHudTheme.WalletScale + 20;
    private const float MoodReach = 266;        // from the middle of the screen

    private Canvas? adCanvas;
    private UiRect adSafe = null!;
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
            adLabel = Text(adSafe, "Countdown", "", 0, 0, CountdownWidth, CountdownHeight, 17, Color.White, smallest: 13);
            adLabel.CutsOff = true;
            adLabel.Outline = 2.5f;
            adLabel.OutlineColor = Color.Black.Fade(0.85f);
        }
        PlaceCountdown(MathF.Max(adCanvas.Scale, 0.01f));
        adCanvas.IsEnabled = true;
        if (seconds != lastSeconds)
            adLabel.Text = string.Format(AchievementCatalog.Text("session_ad_notice", "Реклама через {0} сек.", "Ad in {0} sec."), seconds);
        lastSeconds = seconds;
    }

    private void PlaceCountdown(float scale)
    {
        var whole = Screen.SafeArea.Width / scale;
        var start = MathF.Max(0, GameplayHudTheme.TopRowStart(scale) + WalletEnd);
        var room = whole / 2 - MoodReach - start;
        var width = room is >= NarrowestCountdown and <= CountdownWidth ? room : CountdownWidth;
        if (room < NarrowestCountdown)
            WinterMenuLayout.Box(adLabel.Rect, (whole - width) / 2, Screen.Height / scale * 0.093f + 86, width, CountdownHeight);
        else WinterMenuLayout.Box(adLabel.Rect, start + (room - width) / 2, 28, width, CountdownHeight);
    }
}
