namespace Zumel.Engine;

public abstract class Chooser<T> : Control
{
    public T Value { get; set; } = default!;
    public Signal<T> Changed { get; internal set; } = new();
    public void SetQuietly(T value) { }
}
