namespace Zumel.Leisure;

/// <summary>Five pieces of path cleared before his eyes in the middle of a chase, and he can't be angry any more.</summary>
internal sealed class PathWorkTruce(DadLeisureAI dad)
{
    private const int Enough = 5;
    private const float Range = 40, OnSnow = 0.65f, CalmSeconds = 30;

    private readonly HashSet<int> seen = [], credited = [];

    /// <summary>A new chase begins.</summary>
    public void Forget() => seen.Clear();

    /// <summary>True when he counts this block.</summary>
    public bool Observe(DaruzSnow snow, int block, Controller? boy)
    {
        dad.MoodPursuit.LastPathWork = Time.Now;
        if (!dad.aggressive || dad.Phase is DadPhase.BreakingOff or DadPhase.Slapping || block < 0 || credited.Contains(block)) return false;
        if (boy == null || boy != dad.Anger.Target || MathF.Abs(boy.Object.Position.Y - snow.SnowSurfaceHeight(boy.Object.Position)) > OnSnow) return false;
        var range = MathF.Max(Range, dad.furiousPlayerNoticeRange);
        if (!dad.Senses.Sees(boy.Object.Position + Vector3.Up * 1.5f, boy.Object, range) || !seen.Add(block)) return false;
        if (seen.Count < Enough) return true;

        credited.UnionWith(seen);
        dad.Mood.Director?.RewardObservedChaseClearing(dad.Mood.Director.NextIncident("WitnessedPathWork"));
        dad.MoodPursuit.LeaveAlone(CalmSeconds);
        dad.Voice.Speak(dad.eventsVoice.snowCalm, interrupt: true);
        dad.Anger.CalmDown();
        return true;
    }
}
