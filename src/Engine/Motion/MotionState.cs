namespace Zumel.Engine;

/// <summary>Something a figure can be doing: a clip, or a row of clips along a value.</summary>
public class MotionState
{
    public string Name = "";
    public MotionClip? Clip;
    public float Speed = 1;
    public float FadeIn = 0.2f;                             // seconds, when started by the trigger of its name
    public string? BlendBy;                                 // the value that mixes the row below
    public (float At, MotionClip Clip)[]? Blend;            // in place of the clip; ascending
    public string? SpeedBy;                                 // the value that is a factor for the speed
    public string? TimeBy;                                  // the value that is the time, 0 to 1

    /// <summary>The two neighbours in the row, and the share of the second.</summary>
    internal (MotionClip? First, MotionClip? Second, float Share) Mix(float value)
    {
        if (Blend is not { Length: > 0 } row) return (Clip, null, 0);
        var next = 0;
        while (next < row.Length && row[next].At <= value) next++;
        if (next == 0 || next == row.Length) return (row[Math.Max(next - 1, 0)].Clip, null, 0);
        return (row[next - 1].Clip, row[next].Clip, Maths.Unlerp(row[next - 1].At, row[next].At, value));
    }

    internal MotionState With(Dictionary<string, MotionClip> clips) => new()
    {
        Name = Name,
        Speed = Speed,
        FadeIn = FadeIn,
        BlendBy = BlendBy,
        SpeedBy = SpeedBy,
        TimeBy = TimeBy,
        Clip = Swap(Clip, clips),
        Blend = Blend?.Select(step => (step.At, Swap(step.Clip, clips)!)).ToArray(),
    };

    private static MotionClip? Swap(MotionClip? clip, Dictionary<string, MotionClip> clips) =>
        clip != null && clips.TryGetValue(clip.Name, out var other) ? other : clip;
}
