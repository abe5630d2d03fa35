/*
 * Plays a film on a screen by moving the texture window from one picture of a sheet to the next.
 * Each frame adds to a clock, turns it into a picture number and hands it to Show, which touches
 * the material only when the number changes.
 */
namespace Zumel.Leisure;

/// <summary>A film on a screen: the pictures stand in rows on one texture, from the top left.</summary>
public class ScreenFrameAtlas : Component
{
    public Visual? screen;
    public Texture? frames;
    public int columns = 8, rows = 4, frameCount = 32;
    public float framesPerSecond = 8;
    public bool playing = true;

    /// <summary>
    /// -1 matches no picture, so the next Show is sure to draw.
    /// </summary>
    private int shown = -1;
    private float playbackTime;

    public void Configure(Texture? texture, int cols, int lines, int count, float fps)
    {
        (frames, columns, rows) = (texture, Math.Max(1, cols), Math.Max(1, lines));
        frameCount = Math.Clamp(count, 1, columns * rows);
        framesPerSecond = MathF.Max(0.1f, fps);
        Restart();
    }

    protected override void Enabled()
    {
        // This sheet has its own layout, which replaces the configured one.
        if (IsFootball) (columns, rows, frameCount, framesPerSecond) = (8, 10, 80, 8);
        Restart();
    }

    protected override void Frame()
    {
        // The clock stands still while nobody sees the screen.
        if (!playing || screen is not { IsSeen: true }) return;
        playbackTime += Time.Delta;
        var count = Math.Clamp(frameCount, 1, Math.Max(1, columns) * Math.Max(1, rows));
        // At 8 a second, 4.2 s gives 33, which in a film of 32 is picture 1.
        Show((int)(playbackTime * framesPerSecond) % count);
    }

    private void Restart()
    {
        (shown, playbackTime) = (-1, 0);
        Show(0);
    }

    // The match fills a band of each picture only.
    private bool IsFootball => frames is { Name: "Football_Frames", Width: 1664, Height: 1560 };

    /// <summary>Half a texel stays free all round, so that neighbours never shine through.</summary>
    private void Show(int frame)
    {
        if (frame == shown || !screen.Alive || frames == null) return;
        shown = frame;
        var (across, down) = (Math.Max(1, columns), Math.Max(1, rows));
        // Texture height counts from the bottom, rows from the top: picture 9 of 8 by 4 lies in
        // the second row, low at 0.5.
        var (low, height) = (1 - (frame / across + 1f) / down, 1f / down);
        if (IsFootball) (low, height) = (low + 20f / frames.Height, 117f / frames.Height);
        screen.Own.Set("texture", frames);
        screen.Own.Set("tiling", new Vector4(
            1f / across - 1f / frames.Width, height - 1f / frames.Height,
            (float)(frame % across) / across + 0.5f / frames.Width, low + 0.5f / frames.Height));
    }
}
