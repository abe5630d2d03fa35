using System.Globalization;

namespace Zumel.Tests.Run;

/// <summary>Twenty views of the estate, always from the same places, to look at after every change of the picture.</summary>
internal static class Photos
{
    // Where the eye is, and where it looks.
    private static readonly (string Name, Vector3 From, Vector3 To)[] views =
    [
        ("start", new(-11, 2.55f, 1), new(-6.8f, 2.2f, -8)),
        ("house", new(-19, 3.2f, 5.5f), new(-1, 4.2f, -9)),
        ("porch", new(-11.2f, 2.4f, -12.6f), new(-5.5f, 2.6f, -10)),
        ("hall", new(-1.4f, 3, -19.6f), new(-6, 2.2f, -14)),
        ("living", new(4.1f, 3.1f, -12), new(-3, 1.7f, -6.5f)),
        ("television", new(-3.9f, 2.6f, -9.9f), new(4, 2.1f, -8)),
        ("kitchen", new(5.6f, 3.1f, -5), new(12, 1.8f, -11)),
        ("boy-room", new(7.9f, 3, -13.6f), new(12.4f, 1.6f, -19.5f)),
        ("green-room", new(6.4f, 3, -13.6f), new(2, 1.8f, -20)),
        ("attic", new(-3.8f, 7.9f, -9.6f), new(9, 7, -12.5f)),
        ("bath", new(-23.5f, 2.6f, 2.2f), new(-35, 3, 8)),
        ("steam-room", new(-37.2f, 2.7f, 10.5f), new(-40.5f, 1.3f, 5.5f)),
        ("woodshed", new(-26.5f, 2.6f, -19), new(-37, 2, -25)),
        ("outhouse", new(-22, 2.4f, -39.8f), new(-30, 2.2f, -44.4f)),
        ("garage", new(38.6f, 2.6f, 5.5f), new(45.5f, 2.6f, -5)),
        ("car", new(41.4f, 2.7f, -4.6f), new(45.6f, 1.3f, -11.5f)),
        ("gazebo", new(27.5f, 2.6f, -14.2f), new(37, 2.3f, -20.5f)),
        ("kennel", new(31.5f, 2.3f, -39.5f), new(39, 1.2f, -46)),
        ("hill", new(9.1f, 3.2f, -58), new(-6, 4.5f, -104)),
        ("square", new(-0.5f, 3, 19.5f), new(-2.5f, 3.6f, 33)),
        ("garden", new(12.5f, 2.8f, 13.5f), new(3, 0.8f, 5.5f)),
    ];

    /// <summary>Into a folder: all, or those whose names contain one of the words.</summary>
    public static int Take(string folder, string size, string[] words)
    {
        Directory.CreateDirectory(folder);
        var (width, height) = (int.Parse(size.Split('x')[0], CultureInfo.InvariantCulture), int.Parse(size.Split('x')[1], CultureInfo.InvariantCulture));
        using var game = new TestGame(new() { Scene = "Daruz", Width = width, Height = height });
        game.Seconds(1);
        foreach (var canvas in Scenes.FindAll<Canvas>(inactiveToo: true)) canvas.Object.IsEnabled &= canvas.IsInWorld;

        var eye = new SceneObject("Photographer");
        eye.Add(new Camera { Order = 1000 });
        Scenes.Active.Add(eye);
        foreach (var (name, from, to) in views)
        {
            if (words.Length > 0 && !words.Any(name.Contains)) continue;
            eye.Place(from, Rotation.Look(to - from));
            game.Frames(3);
            game.Picture(Path.Combine(folder, name + ".png"));
            Console.WriteLine(name);
        }
        return 0;
    }
}
