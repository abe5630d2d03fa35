namespace Zumel.Engine;

/// <summary>Lets every motion write its pose.</summary>
internal sealed class MotionService : Service
{
    private static readonly List<Motion> playing = [];
    private static int at = -1;

    public static void Add(Motion motion) => playing.Add(motion);

    public static void Remove(Motion motion)
    {
        var index = playing.IndexOf(motion);
        if (index < 0) return;
        playing.RemoveAt(index);
        if (index <= at) at--;              // a mark may switch figures off
    }

    public override void Animate()
    {
        for (at = 0; at < playing.Count; at++) playing[at].Advance();
        at = -1;
    }

    public override void Stop() => playing.Clear();
}
