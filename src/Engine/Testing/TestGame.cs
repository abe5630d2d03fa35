using System.Reflection;
using System.Runtime.CompilerServices;

namespace Zumel.Engine;

/// <summary>
/// The game, driven by hand: the same frames, by count instead of by the clock. It begins with nothing stored and
/// nothing left over from the game before. A logged error fails the test.
/// </summary>
public sealed class TestGame : IDisposable
{
    private const float UsualDelta = 0.02f;
    private const float FirstDelta = 0.013f;        // a shorter first frame of each new scene: or all timers would fall due exactly on a frame
    private static readonly Dictionary<Assembly, StaticState> firstStates = [];

    private readonly List<string> errors = [];
    private readonly List<string> expected = [];
    private readonly List<string> met = [];
    private Scene? entered;                         // whose first frame has passed

    /// <summary>Without a scene in its options it begins in an empty one.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public TestGame(GameOptions options)
    {
        var tests = Assembly.GetCallingAssembly();      // whose own static fields are its own affair
        foreach (var assembly in StartMethods.GameAssemblies())
        {
            if (assembly == tests) continue;
            if (firstStates.TryGetValue(assembly, out var state)) state.Restore();
            else firstStates[assembly] = new(assembly);
        }
        Log.Written.Add(Note);
        try
        {
            GameLoop.Start(options with { Window = false }, isDriven: true);
            entered = Scenes.Active;
            Check();
        }
        catch (Exception e)
        {
            End();
            if (e is StartException) Check();   // the log knows the reason
            throw;
        }
    }

    public void Dispose()
    {
        End();
        Check();
        if (expected.Except(met).FirstOrDefault() is { } missing)
            throw new InvalidOperationException($"No error was logged with the text \"{missing}\".");
    }

    private void End()
    {
        GameLoop.Stop();
        Log.Written.Remove(Note);
    }

    private void Note((LogLevel Level, string Text, Thing? About) entry)
    {
        if (entry.Level != LogLevel.Error) return;
        var text = entry.About == null ? entry.Text : $"{entry.About.Name}: {entry.Text}";
        var known = expected.FindIndex(text.Contains);
        if (known < 0) errors.Add(text);
        else met.Add(expected[known]);
    }

    private void Check()
    {
        if (errors.Count == 0) return;
        var text = string.Join('\n', errors);
        errors.Clear();                                 // told once
        throw new InvalidOperationException("An error was logged.\n" + text);
    }

    /// <summary>An error with this text must come, once or more. Any other fails the test.</summary>
    public void ExpectError(string text) => expected.Add(text);

    /// <summary>Off, frames pass without being drawn: much faster on the way to a picture.</summary>
    public bool Draws { get; set; } = true;

    public void Frames(int count = 1, float delta = UsualDelta)
    {
        for (var i = 0; i < count; i++)
        {
            var isFirst = Scenes.Active != entered;
            entered = Scenes.Active;
            GameLoop.Frame(isFirst ? MathF.Min(delta, FirstDelta) : delta, Draws);
            Check();
        }
    }

    /// <summary>Of real time: in a pause the game's own stands still.</summary>
    public void Seconds(float seconds) => Frames((int)MathF.Ceiling(seconds / UsualDelta - 0.001f));

    public void Until(Func<bool> condition, float within = 10, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        var latest = Time.RealNow + within;
        while (!condition())
        {
            if (Time.RealNow >= latest) throw new TimeoutException($"Not within {within} s: {what}");
            Frames();
        }
    }

    /// <summary>Down for one frame, which is played.</summary>
    public void Press(Key key)
    {
        Hold(key);
        Frames();
        Release(key);
    }

    public void Hold(Key key) => Input.Turn(key, true);
    public void Release(Key key) => Input.Turn(key, false);
    public void Type(string text) => Input.Type(text);
    public void MoveMouse(Vector2 move) => Input.MoveMouse(move);
    public void PointAt(Vector2 screen) => Input.PointAt(screen);
    public void Touch(int finger, TouchPhase phase, Vector2 at) => Input.Touch(finger, phase, at);

    /// <summary>With the mouse, or a finger on a phone, as a player would: what is covered or out of sight cannot be clicked.</summary>
    public void Click(UiComponent target)
    {
        var place = target.Rect.Screen.Center;
        var hit = Ui.At(place);
        if (hit == null || !hit.Object.IsBelow(target.Object))
            throw new InvalidOperationException($"{target.Name} cannot be clicked at {place}: {(hit == null ? "nothing" : hit.Name)} is there.");
        if (App.IsPhone) Touch(0, TouchPhase.Began, place);
        else PointAt(place);
        Frames();
        if (App.IsPhone) Touch(0, TouchPhase.Ended, place);
        else Press(Key.MouseLeft);
        Frames();
    }

    public void Focus(bool focused) => App.SetFocus(focused);
    public void Resize(int width, int height) => Window.Resize(width, height);

    /// <summary>Saves what the last frame showed as a PNG.</summary>
    public void Picture(string file) => Snapshot.Save(file);

    public ReadOnlySpan<float> Heard => SoundDevice.Heard;
}
