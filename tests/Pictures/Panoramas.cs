using SkiaSharp;

namespace Zumel.Tests.Pictures;

/// <summary>
/// Photographs the yard from just outside each window, and rooms from just inside and from their mirrors:
/// angle across, angle upwards, put together from three views.
/// </summary>
internal static class Panoramas
{
    private const int Width = 1536;
    private const int Height = 960;
    private const int ViewWidth = 900;
    private const int ViewHeight = 1800;
    private const float FieldOfView = 112;      // degrees from top to bottom: enough for the corners of a third of the panorama
    private const int Views = 3;
    private const int High = 2;                 // of the four qualities
    private const int Quality = 82;
    private const string BeforeBoysWindow = "WashingLine";     // so near that its post and one pair of pants would fill the panorama
    private const float NearestFlowers = 7;     // m: a window bends the stalks of those that grow nearer

    private static readonly SKSizeI sizeOfRooms = new(1024, 640);       // seen through a gap between curtains

    /// <summary>All, or those whose files contain one of the words.</summary>
    public static int Make(string assets, string[] words)
    {
        using var game = new TestGame(new() { Scene = "Daruz", Width = ViewWidth, Height = ViewHeight });
        new PauseGraphicsSettings(PauseMenuProfiles.Load()).Apply(High, save: false);
        game.Frames(2);
        Stage.Clean();
        Controller.instance!.Object.IsEnabled = false;
        Scenes.FindObject(BeforeBoysWindow)!.IsEnabled = false;
        foreach (var item in Scenes.FindAll<InventoryItem>()) item.Object.IsEnabled = false;        // soon it lies elsewhere
        Sky.Mood = Sky.Mood with { Snow = Sky.Mood.Snow with { W = 0 } };      // the window has flakes of its own, which fall

        var camera = Scenes.Active.Create("Lens").Add(new Camera { Order = int.MaxValue, FieldOfView = FieldOfView, HasEffects = false });
        var stakes = Scenes.FindAll<DetailGroup>().Select(group => group.Object).Where(thing => thing.Name.StartsWith("PathStake")).ToArray();
        var sunflowers = Scenes.FindAll<MeshVisual>().Select(visual => visual.Object).Where(thing => thing.Name == "Sunflowers").ToArray();
        var mirrors = Mirrors.Hung(Scenes.Active, Plan.Estate).Select(hung => hung.Mirror);
        var rooms = Panes.Views(Plan.Estate).ToArray();
        foreach (var window in Windows.Outlooks(Plan.Estate).Concat(rooms).Concat(mirrors))
        {
            if (words.Length > 0 && !words.Any(window.Picture.Contains)) continue;
            var nearest = window.Lens.Y / MathF.Tan(Windows.Span.Y / 2);    // m: nearer, only a stake's rag would show, and float over the snow
            foreach (var stake in stakes) stake.IsEnabled = Vector3.Distance(stake.Position.Flat, window.Lens.Flat) > nearest;
            foreach (var flowers in sunflowers) flowers.IsEnabled = Vector3.Distance(flowers.Position.Flat, window.Lens.Flat) > NearestFlowers;
            using var panorama = new SKBitmap(Width, Height, SKColorType.Rgba8888, SKAlphaType.Opaque);
            for (var view = 0; view < Views; view++)
            {
                camera.Object.Place(window.Lens, Rotation.Look(Direction(window, (view + 0.5f) / Views, 0.5f)));
                game.Frames(2, delta: 0.001f);
                CopyView(camera, window, view, panorama);
            }
            var file = Path.Combine(assets, window.Picture + ".jpg");
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            using var stream = File.Create(file);
            // Smoother sampling would take no colour to be brighter than alpha, and that holds the brightness.
            var shown = rooms.Contains(window) ? panorama.Resize(sizeOfRooms, new SKSamplingOptions(SKFilterMode.Linear)) : panorama;
            shown.Encode(stream, SKEncodedImageFormat.Jpeg, Quality);
            Console.WriteLine(window.Picture);
        }
        return 0;
    }

    /// <summary>Of a point of the panorama, in shares from its lower left.</summary>
    private static Vector3 Direction(Windows.Outlook window, float across, float up) =>
        Rotation.Look(window.Outwards) * Rotation.Euler((0.5f - up) * Windows.SpanUp, (across - 0.5f) * Windows.SpanAcross, 0) * Vector3.Forward;

    private static void CopyView(Camera camera, Windows.Outlook window, int view, SKBitmap panorama)
    {
        var seen = Snapshot.Take();
        var pixels = panorama.GetPixelSpan();
        for (var row = 0; row < Height; row++)
            for (var column = view * Width / Views; column < (view + 1) * Width / Views; column++)
            {
                var at = camera.ToScreen(window.Lens + Direction(window, (column + 0.5f) / Width, 1 - (row + 0.5f) / Height));
                for (var channel = 0; channel < 4; channel++) pixels[(row * Width + column) * 4 + channel] = Blended(seen, at, channel);
            }
    }

    /// <summary>Of the four pixels round a point of the screen.</summary>
    private static byte Blended(byte[] seen, Vector3 at, int channel)
    {
        var (x, y) = (at.X - 0.5f, at.Y - 0.5f);
        var first = ((int)y * ViewWidth + (int)x) * 4 + channel;
        var above = first + ViewWidth * 4;
        return (byte)float.Lerp(float.Lerp(seen[first], seen[first + 4], x % 1), float.Lerp(seen[above], seen[above + 4], x % 1), y % 1);
    }
}
