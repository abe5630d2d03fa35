namespace Zumel.Engine;

/// <summary>What the searches of a frame have found. Whoever goes through one answer may ask again meanwhile.</summary>
internal sealed class Answers<T>
{
    private T[] all = new T[256];
    private int first;                          // of the latest answer
    private int count;
    private int frame;

    /// <summary>To be read before the frame is over.</summary>
    public Span<T> Latest => all.AsSpan(first, count);

    public void Begin()
    {
        first += count;
        count = 0;
        if (frame == Time.Frame) return;
        frame = Time.Frame;
        all.AsSpan(0, first).Clear();           // it would keep alive what is long gone
        first = 0;
    }

    public void Add(in T found)
    {
        if (first + count == all.Length) Array.Resize(ref all, 2 * all.Length);     // earlier answers stay where they are
        all[first + count++] = found;
    }
}
