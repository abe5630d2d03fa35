namespace Zumel.Engine;

/// <summary>A control that holds a value.</summary>
public abstract class Chooser<T> : Control
{
    [Copied] private T value = default!;

    public T Value
    {
        get => value;
        set
        {
            var allowed = Limit(value);
            if (EqualityComparer<T>.Default.Equals(allowed, this.value)) return;
            SetQuietly(allowed);
            Changed.Call(allowed);
        }
    }

    [Copied] public Signal<T> Changed { get; internal set; } = new();

    /// <summary>Without telling anybody.</summary>
    public void SetQuietly(T value)
    {
        this.value = Limit(value);
        Show();
    }

    private protected virtual T Limit(T value) => value;
    private protected virtual void Show() { }

    internal override void Attach()
    {
        base.Attach();
        Show();
    }
}
