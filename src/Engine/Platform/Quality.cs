namespace Zumel.Engine;

public static class Quality
{
    /// <summary>To change one thing: <c>Quality.Current = Quality.Current with { Samples = 0 }</c>.</summary>
    public static QualitySettings Current
    {
        get;
        set
        {
            field = value;
            Window.Apply(value);
        }
    } = new();
}
