using Zumel.Tests.Interface;
using Zumel.Tests.Roads;
using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Soak;

/// <summary>Sees why a chase began, when a life was lost, and what could be read before it.</summary>
internal sealed class Witness(Diary diary)
{
    private const float ReadsBack = 15;             // s before a catch
    private const int ReadsEvery = 20;              // frames
    private const float ProtestSeconds = 1;         // from a protest to the chase that it begins
    private const float PrankSeconds = 3;           // from a prank to its chase

    private readonly List<(double At, string Text)> read = [];
    private readonly HashSet<string> shown = [];
    private DadMoodDirector? mood;
    private bool wasAngry;
    private bool wasHunting;
    private bool wasSentOut;
    private bool wasBeforeScreen;
    private string why = "";
    private double angeredAt;
    private float angeredFrom;
    private string protest = "";
    private double protestedAt = double.NegativeInfinity;
    private double prankedAt = double.NegativeInfinity;
    private int frame;
    private int captures;

    public List<Catch> Catches { get; } = [];

    /// <summary>After each frame.</summary>
    public void Look()
    {
        if (GameRunState.Active is not { } run || Controller.instance == null) return;
        if (mood == null)
        {
            mood = Dad.Mood.Director!;
            mood.Changed.Add(change => prankedAt = DadMoodDirector.IsIntentionalPrank(change.Kind) ? Time.Now : prankedAt);
        }
        if (Dad.Stomp.stomping)
        {
            protestedAt = Time.Now;
            protest = Dad.State;
        }
        if (Dad.Is(DadBusy.Angry) && !wasAngry)
        {
            why = Reason();
            angeredAt = run.ElapsedSeconds;
            angeredFrom = (Dad.Body.Position - Place).Flat.Length();
            diary.Write($"chased for: {why}");
        }
        RememberMoment();
        if (run.Captures > captures) Catches.Add(CatchOf(run));
        captures = run.Captures;
        if (++frame % ReadsEvery == 0) Read(run.ElapsedSeconds);
    }

    private Catch CatchOf(GameRunState run)
    {
        var seen = ReadSince(run.ElapsedSeconds - ReadsBack);
        var isTold = run.CaptureReason != "" && seen.Contains(run.CaptureReason.Split('.')[0]);
        return new(run.ElapsedSeconds, why, run.ElapsedSeconds - angeredAt, angeredFrom, isTold, seen);
    }

    private string Reason()
    {
        if (Dad.Complaint.careComplaintActive) return "errand missed";
        if (Time.Since(protestedAt) < ProtestSeconds) return protest;
        if (Time.Since(prankedAt) < PrankSeconds) return "prank";
        if (wasSentOut) return "in the house";
        if (wasHunting) return "mood below 40";
        return wasBeforeScreen ? "before the screen" : "idle in sight";
    }

    /// <summary>What held just before he broke into a run.</summary>
    private void RememberMoment()
    {
        wasAngry = Dad.Is(DadBusy.Angry);
        wasHunting = Dad.Mood.careMoodHunting;
        wasBeforeScreen = Dad.TelevisionWarningOwnsAttention;
        wasSentOut = Dad.Opening.InInitialPeace && ComputerPrank.Active is { houseArea: not null } house && house.InHouse(Place);
    }

    private string ReadSince(double moment) => string.Join(" | ", read.Where(entry => entry.At > moment).Select(entry => entry.Text).Distinct());

    private void Read(double now)
    {
        var texts = Pages.Seen().Select(label => label.Text.ReplaceLineEndings(" ")).Where(text => text.Any(char.IsLetter)).ToHashSet();
        read.AddRange(texts.Except(shown).Select(text => (now, text)));
        shown.Clear();
        shown.UnionWith(texts);
    }
}
