namespace Zumel.Leisure;

/// <summary>A film on a screen: the pictures stand in rows on one texture, from the top left.</summary>
public class ScreenFrameAtlas : Component
{
    private const float BandAbove = 20;         // texels from the foot of a football picture to the part that is shown
    private const float BandHeight = 117;       // texels, of that part

    public Visual? screen;
    public Texture? frames;
    public int columns = 8;
    public int rows = 4;
    public int frameCount = 32;
    public float framesPerSecond = 8;
    public bool playing = true;

    private int shown = -1;
    private float playbackTime;
    private double cutAt;

    /// <summary>The scene that has taken the place of the film.</summary>
    internal Texture? CutScene { get; private set; }

    private int Across => Math.Max(1, columns);
    private int Down => Math.Max(1, rows);
    private bool IsFootball => frames is { Name: "Football_Frames", Width: 1664, Height: 1560 };

    public void Configure(Texture? texture, int cols, int lines, int count, float fps)
    {
        frames = texture;
        columns = Math.Max(1, cols);
        rows = Math.Max(1, lines);
        frameCount = Math.Clamp(count, 1, columns * rows);
        framesPerSecond = MathF.Max(0.1f, fps);
        Restart();
    }

    /// <summary>
    /// Shows a scene once, in place of the film: as many pictures to a row, of the same shape, at the same rate.
    /// It goes on while nobody looks, for it keeps time with a sound.
    /// </summary>
    public void CutTo(Texture? scene)
    {
        CutScene = scene;
        cutAt = Time.Now;
        shown = -1;
    }

    protected override void Enabled()
    {
        if (IsFootball)
        {
            columns = 8;
            rows = 10;
            frameCount = 80;
            framesPerSecond = 8;
        }
        Restart();
    }

    protected override void Frame()
    {
        if (!playing || screen is not { IsSeen: true } || ShowsScene()) return;
        playbackTime += Time.Delta;
        ShowFilm((int)(playbackTime * framesPerSecond) % Math.Clamp(frameCount, 1, Across * Down));
    }

    private void Restart()
    {
        CutScene = null;
        shown = -1;
        playbackTime = 0;
        ShowFilm(0);
    }

    private bool ShowsScene()
    {
        if (CutScene is not { } scene || frames == null) return false;
        var pictureHeight = (IsFootball ? BandHeight : (float)frames.Height / Down) * scene.Width / frames.Width;
        var lines = (int)MathF.Round(scene.Height / pictureHeight);
        var frame = (int)(Time.Since(cutAt) * framesPerSecond);
        if (frame < Across * lines) Show(scene, frame, lines, above: 0, pictureHeight);
        else CutTo(null);
        return CutScene != null;
    }

    private void ShowFilm(int frame)
    {
        if (frames == null) return;
        if (IsFootball) Show(frames, frame, Down, BandAbove, BandHeight);
        else Show(frames, frame, Down, above: 0, (float)frames.Height / Down);
    }

    /// <summary><paramref name="above"/> is in texels. Half a texel stays free all round, so that no neighbour shows.</summary>
    private void Show(Texture atlas, int frame, int lines, float above, float height)
    {
        if (frame == shown || !screen.Alive) return;
        shown = frame;
        var left = (float)(frame % Across) / Across;
        var foot = 1 - (frame / Across + 1f) / lines;
        screen.Own.Set("texture", atlas);
        screen.Own.Set("tiling", new Vector4(
            1f / Across - 1f / atlas.Width, (height - 1) / atlas.Height, left + 0.5f / atlas.Width, foot + (above + 0.5f) / atlas.Height));
    }
}
