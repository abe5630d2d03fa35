namespace Zumel.Progression;

// The breaks during play: never in a chase, an errand or anything else that they would spoil.
public sealed partial class RunPresentation
{
    private const float LongestAdTick = 0.25f;  // s

    private static readonly Func<bool> checkAd = AdReady;

    private readonly SessionAdClock adClock = new();
    private bool knowsEstate;
    private DadLeisureAI? dad;
    private PlayerInventory? inventory;
    private DadCareDirector? care;
    private SnowmanActivity? snowman;

    public static bool AdReady() => GameAds.Instance is { InterstitialReady: true };

    public void UpdateSessionAd(Controller? player)
    {
        if (GameAds.Instance is not { } ads || run.IsSandboxRun || run.IsFinished || run.EndingCutsceneStarted)
        {
            ShowWarning(-1);
            return;
        }
        var interval = MonetizationRuntime.Instance!.Settings!.sessionAdSeconds;
        var playing = !ads.IsBusy && IsPlaying(player);
        var safe = playing && IsSafeMoment();
        var handsFree = player is { IsGrounded: true } && inventory is not { IsInteractHeld: true } && !ControllerInput.ClickPressed;
        var seconds = adClock.Tick(MathF.Min(Time.RealDelta, LongestAdTick), interval, ads.CompletedBreaks, playing, safe, checkAd, handsFree);
        ShowWarning(seconds);
        if (seconds == 0 && !ads.TryShowInterstitial()) Log.Warn("[Ads] Session break deferred, interstitial no longer ready.");
    }

    private bool IsPlaying(Controller? player) => player is { AcceptsGameplayInput: true, HasVehicleSeatControls: false }
        && Time.Scale > 0
        && App.IsFocused
        && !MechanicsJournalHUD.IsShowing
        && !run.CaptureInProgress
        && SnowmanDialogue.OpenDialogue == null;

    private bool IsSafeMoment()
    {
        if (!knowsEstate)
        {
            knowsEstate = true;
            dad = Scenes.Find<DadLeisureAI>();
            inventory = Scenes.Find<PlayerInventory>();
            care = Scenes.Find<DadCareDirector>(inactiveToo: true);
            snowman = Scenes.Find<SnowmanActivity>();
        }
        var isFatherAfterHim = dad.Alive && (dad.IsPursuingPlayer || dad.Is(DadBusy.Angry) || dad.IsSlapping);
        var hasErrand = care is { Pending: true } || dad?.GarageToolQuest is { IsPending: true };
        var isBusy = inventory is { InteractionsLocked: true } || snowman is { Mode: not SnowmanActivity.ActivityMode.Normal };
        return !isFatherAfterHim && !hasErrand && !isBusy;
    }
}
