namespace Zumel.Engine;

/// <summary>The game, driven by hand: the same frames, by count instead of by the clock.</summary>
public sealed class TestGame : IDisposable
{
    private const float UsualDelta = 0.02f;
    private readonly List<string> errors = [];

    public TestGame(GameOptions options)
    {
        Log.Written.Add(Note);
        GameLoop.Start(options, isDriven: true);
    }

    public void Dispose()
    {
        GameLoop.Stop();
        Log.Written.Remove(Note);
        if (errors.Count > 0) throw new InvalidOperationException("Errors were logged:\n" + string.Join('\n', errors));
    }

    private void Note((LogLevel Level, string Text, Thing? About) entry)
    {
        if (entry.Level == LogLevel.Error) errors.Add(entry.About == null ? entry.Text : $"{entry.About.Name}: {entry.Text}");
    }

    public void Frames(int count = 1, float delta = UsualDelta)
    {
        for (var i = 0; i < count; i++) GameLoop.Frame(delta);
    }

    /// <summary>Of real time: in a pause the game's own stands still.</summary>
    public void Seconds(float seconds) => Frames((int)MathF.Ceiling(seconds / UsualDelta - 0.001f));

    public void Until(Func<bool> condition, float within = 10)
    {
        for (var left = within; !condition(); left -= UsualDelta)
        {
            if (left <= 0) throw new TimeoutException($"It did not come true within {within} s.");
            Frames();
        }
    }

    public void Press(Key key) { }
    public void Hold(Key key) { }
    public void Release(Key key) { }
    public void Type(string text) { }
    public void MoveMouse(Vector2 move) { }
    public void PointAt(Vector2 screen) { }
    public void Click(UiComponent target) { }
    public void Touch(int finger, TouchPhase phase, Vector2 at) { }
    public void Focus(bool focused) { }
    public void Resize(int width, int height) { }
    public void Picture(string file) { }
    public ReadOnlySpan<float> Heard => default;
    public void ExpectError(string text) { }
}
