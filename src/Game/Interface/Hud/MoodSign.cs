namespace Zumel.Interface;

/// <summary>Arrows beside the father's mood for a moment after it has changed: up when he is pleased, down when he is hurt.</summary>
public class MoodSign : LineArt
{
    private const float ShownSeconds = 2;
    private const float FadeSeconds = 0.5f;
    private const float Noticeable = 0.5f;      // points of mood
    private const float Strong = 4;             // from here on there is a second arrow
    private static readonly Color pleased = Color.Hex("8fdc7e");
    private static readonly Color hurt = Color.Hex("ef6b62");

    private float change;
    private float secondsLeft;

    /// <summary>1 up, -1 down, 0 while there is nothing to tell.</summary>
    public int Direction => secondsLeft > 0 ? MathF.Sign(change) : 0;

    public void Tell(float from, float to)
    {
        if (MathF.Abs(to - from) < Noticeable) return;
        change = to - from;
        secondsLeft = ShownSeconds;
        Redraw();
    }

    protected override void Frame()
    {
        if (secondsLeft <= 0) return;
        secondsLeft -= Time.Delta;              // it waits while the game is paused
        Color = (change > 0 ? pleased : hurt).Fade(Math.Clamp(secondsLeft / FadeSeconds, 0, 1));
    }

    protected override void Draw()
    {
        if (secondsLeft <= 0) return;
        var isStrong = MathF.Abs(change) >= Strong;
        DrawArrow(isStrong ? 32 : 50);
        if (isStrong) DrawArrow(68);
    }

    /// <summary>Its halves only touch: where they overlapped, it would be brighter as it fades.</summary>
    private void DrawArrow(float y)
    {
        const float half = 9;                   // of its thickness
        var tip = change > 0 ? 15 : -15;
        foreach (var end in (ReadOnlySpan<float>)[14, 86]) Poly((50, y + tip - half), (50, y + tip + half), (end, y - tip + half), (end, y - tip - half));
    }
}
