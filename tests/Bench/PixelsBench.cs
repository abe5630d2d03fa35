using Zumel.Tests.Pictures;

namespace Zumel.Tests.Bench;

/// <summary>What a picture costs a machine without a graphics card: the processor time of all threads for one frame on High.</summary>
internal static class PixelsBench
{
    private const int Frames = 9;
    private const int FirstFrames = 3;          // compile shaders and draw the kept shadows

    private static readonly (string Name, Vector3 From, Vector3 To)[] views =
    [
        ("yard", new(-11, 2.3f, 1), new(-6.8f, 3, -8)),
        ("room", new(3.6f, 2.9f, -10.9f), new(-3, 2.2f, -7)),
    ];

    private static readonly (int Width, int Height)[] sizes = [(1280, 720), (640, 360)];

    public static Figure[] Measure() =>
    [
        .. from size in sizes
           from figure in Measure(size.Width, size.Height)
           select figure,
    ];

    private static List<Figure> Measure(int width, int height)
    {
        using var game = new TestGame(new() { Scene = "Daruz", Width = width, Height = height });
        Photos.ChooseQuality();
        Stage.Clean();
        List<Figure> figures = [];
        foreach (var view in views)
        {
            var stage = new Stage();
            stage.Look(view.From, view.To, fieldOfView: 60);
            foreach (var samples in (ReadOnlySpan<int>)[0, 4])
            {
                Quality.Current = Quality.Current with { Samples = samples };
                for (var i = 0; i < FirstFrames; i++) Draw();
                var name = $"pixels-{view.Name}-{height}p" + (samples > 0 ? $"-{samples}-samples" : "");
                figures.Add(new(name, Benchmark.Median(Draw, Frames), "ms"));
            }
            stage.Clear();
        }
        return figures;

        // Until the last pixel is drawn.
        double Draw()
        {
            var before = Environment.CpuUsage.TotalTime;
            game.Frames();
            Snapshot.Take();
            return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds;
        }
    }
}
