namespace Zumel.Engine;

public class TestGame : IDisposable
{
    public TestGame(GameOptions options) { }
    public void Dispose() { }
    public void Frames(int count = 1, float delta = 0.02f) { }
    public void Seconds(float seconds) { }
    public void Until(Func<bool> condition, float within = 10) { }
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
    public ReadOnlySpan<float> Heard => default!;
    public void ExpectError(string text) { }
}
