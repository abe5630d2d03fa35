/*
 * Writes a line whenever something watched has changed, together with the time, mood, activity and
 * place at that moment. Look must be called after each frame; it does nothing until there is a run
 * and a controller.
 */
using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Roads;

/// <summary>What befell the boy on his road, a line for each thing: calls, chases, catches, and whatever moved his father's mood.</summary>
internal sealed class Diary
{
    private readonly List<string> lines = [];
    private readonly Dictionary<string, object> last = [];
    private DadMoodDirector? mood;

    public IReadOnlyList<string> Lines => lines;

    /// <summary>After each frame.</summary>
    public void Look()
    {
        if (GameRunState.Active is not { } run || Controller.instance == null) return;
        // Subscribes once, on the first frame that gets here, or each change would be written
        // again and again.
        if (mood == null)
        {
            mood = Dad.Mood.Director!;
            mood.Changed.Add(change => Write($"{change.Kind} {change.Delta:+0.#;-0.#}"));
        }
        Note("chased", Dad.IsAggressive);
        Note("called", Dad.Need<DadCareDirector>().Pending || Dad.GarageToolQuest!.IsPending);
        Note("lives", run.RemainingLives);
        Note("finished", run.IsFinished);
    }

    public void Write(string what) => lines.Add(
        $"{GameRunState.Active!.ElapsedSeconds,4:0} s, mood {Dad.Mood.State!.Mood,4:0.#}, {Dad.CurrentActivity,-12} {Place:0}: {what}");

    private void Note(string name, object value)
    {
        // Equals compares the boxed values, where != would compare references. Lives of 3, 3, 2
        // give two lines.
        if (!last.TryGetValue(name, out var was) || !was.Equals(value)) Write($"{name} {value}");
        last[name] = value;
    }
}
