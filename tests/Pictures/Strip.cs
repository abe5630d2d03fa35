using SkiaSharp;

namespace Zumel.Tests.Pictures;

/// <summary>
/// A scene of the running game in a few frames, three to a row. It is played like a test of the father, in a game of its own;
/// only the frames that are kept are drawn. Each strip is a file in <c>Strips/</c> and a line in <see cref="Photos"/>.
/// </summary>
internal abstract class Strip : FatherTests
{
    private readonly List<SKBitmap> frames = [];
    private GameOptions options = null!;
    private string file = "";
    private Stage? stage;

    private protected override GameOptions Options => options;
    protected virtual int Columns => 3;

    /// <summary>Calls <see cref="FatherTests.Begin"/>, plays the scene, and <see cref="Shoot"/>s on the way.</summary>
    protected abstract void Play();

    /// <summary>The size is that of one frame.</summary>
    public void Take(string path, int width, int height)
    {
        file = path;
        options = new() { Width = width, Height = height };
        try
        {
            Play();
        }
        finally
        {
            if (frames.Count > 0) Save(width, height);      // also what led up to a failure
            Dispose();
        }
    }

    /// <summary>Plays one frame and keeps it: what the boy sees, or the camera of <see cref="Watch"/>.</summary>
    protected void Shoot()
    {
        if (frames.Count == 0) Photos.ChooseQuality();
        Game.Draws = true;
        Game.Frames();
        Game.Picture(file);
        Game.Draws = false;
        frames.Add(SKBitmap.Decode(file));
    }

    /// <summary>Several frames, so many seconds apart.</summary>
    protected void Shoot(int count, float apart)
    {
        for (var i = 0; i < count; i++)
        {
            var next = Time.RealNow + apart;
            Shoot();
            Game.Until(() => Time.RealNow >= next, within: apart + 1);
        }
    }

    /// <summary>The frame in which the father has played this share of a clip.</summary>
    protected void ShootAt(string clip, float share)
    {
        Game.Until(() => Dad.Body.Shown == clip && Dad.Body.Progress >= share, within: 120);
        Shoot();
    }

    /// <summary>The frame so many seconds after he has begun what this status tells.</summary>
    protected void ShootIn(string status, float seconds)
    {
        Game.Until(() => Dad.State == status, within: 120);
        Game.Seconds(seconds);
        Shoot();
    }

    /// <summary>From now on the frames are seen from there, without the interface.</summary>
    protected void Watch(Vector3 from, Vector3 to, float fieldOfView = 50)
    {
        stage?.Clear();
        stage = new();
        stage.Look(from, to, fieldOfView);
        Stage.HideInterface();
    }

    /// <summary>The same from so many metres before the father and to his right.</summary>
    protected void WatchFather(float ahead, float aside)
    {
        var belly = Dad.Body.Position + Vector3.Up * 1.6f;
        Watch(belly + Dad.Body.Forward * ahead + Dad.Body.Right * aside + Vector3.Up * 0.7f, belly);
    }

    private void Save(int width, int height)
    {
        using var sheet = new SKBitmap(width * Columns, height * ((frames.Count + Columns - 1) / Columns));
        using var canvas = new SKCanvas(sheet);
        for (var i = 0; i < frames.Count; i++)
        {
            using var frame = frames[i];
            canvas.DrawBitmap(frame, i % Columns * width, i / Columns * height, SKSamplingOptions.Default);
        }
        using var stream = File.Create(file);
        sheet.Encode(stream, SKEncodedImageFormat.Png, 100);
    }
}
