namespace Zumel.Interface;

/// <summary>A text with numbers in it that is asked for every frame, and written only when they change.</summary>
internal sealed class CachedText<T>(Func<T, string> write)
{
    private T? writtenFor;
    private string? text;

    public string Of(T values)
    {
        if (text != null && EqualityComparer<T>.Default.Equals(values, writtenFor)) return text;
        writtenFor = values;
        return text = write(values);
    }
}
