using System.Globalization;
using Zumel.World;

namespace Zumel.Tests.Pictures;

/// <summary>Views of the estate and its people, always from the same places, to look at after every change of the picture.</summary>
internal static class Photos
{
    private record View(string Name, Vector3 From, Vector3 To, float Field = 60, Action<Stage>? Cast = null);

    private static readonly View[] views =
    [
        new("start", new(-11, 2.55f, 1), new(-6.8f, 2.2f, -8)),
        new("house", new(-13.9f, 1.9f, 10.2f), new(-3.2f, 4.2f, -6), 58, s => s.Figure("boy", "boy/Run", 0.2f, new(-9.4f, 0, 5.4f), 200, "Smile")),
        new("father", new(-11.6f, 1.6f, -12), new(-6.9f, 2.6f, -10.2f), 44, s => s.Figure("father_winter", "father/AngryStomp", 0.2f, new(-6.7f, 0.72f, -10.5f), 262, "Angry")),
        new("snowball", new(-12, 0, 14), new(-7.2f, 1.8f, 7.6f), 0, s => s.Figure("father_winter", "father/Walk", 0.3f, new(-7.4f, 0, 8), 20, "Smug")),
        new("hall", new(-1.4f, 3, -19.6f), new(-6, 2.2f, -14)),
        new("living", new(4.1f, 3.1f, -12), new(-3, 1.7f, -6.5f), 60, s => s.Figure("father_house", "father/HouseTVRest", 0.3f, new(-3.55f, 0.72f, -8.4f), 90, "Smile")),
        new("television", new(3, 2.1f, -7.2f), new(-3.6f, 2, -8.6f), 46, s => s.Figure("father_house", "father/MatchProtest1", 0.7f, new(-3.55f, 0.72f, -8.4f), 90, "Furious")),
        new("kitchen", new(5.6f, 3.1f, -5), new(12, 1.8f, -11), 60, s => s.Figure("father_house", "father/Idle", 0.3f, new(10.6f, 0.72f, -11.1f), 70, "Smile")),
        new("boy-room", new(7.9f, 3, -13.6f), new(12.4f, 1.6f, -19.5f), 60, s => s.Figure("boy", "boy/Festival", 0.13f, new(10, 0.72f, -16.4f), 330, "Smile")),
        new("green-room", new(6.4f, 3, -13.6f), new(2, 1.8f, -20), 60, s => s.Figure("father_house", "father/PlayTanks", 0.4f, new(3.7f, 0.72f, -18.6f), 180, "Angry")),
        new("attic", new(3.4f, 7.5f, -10.3f), new(9.4f, 7, -13), 55),
        new("bath", new(-22.4f, 2.1f, 4.6f), new(-31.4f, 2.9f, 8), 55, s => s.Figure("father_bath", "father/BathBurnRun", 0.3f, new(-26.4f, 0, 7.6f), 112, "Surprised")),
        new("steam-room", new(-37.4f, 2.7f, 10.4f), new(-40.6f, 1.5f, 6.2f), 60, s => s.Figure("father_bath", "father/BathRest", 0.3f, new(-40.6f, 0.24f, 7.6f), 90, "Smile")),
        new("woodshed", new(-28.2f, 2, -18.4f), new(-36.5f, 2.1f, -24), 55, s => s.Figure("boy", "boy/Idle", 0.4f, new(-33.4f, 0, -23), 50, "Smile")),
        new("outhouse", new(-23, 1.8f, -40.6f), new(-29.4f, 2.2f, -44), 52, s => s.Figure("father_winter", "father/Run", 0.4f, new(-26.2f, 0, -43.6f), 262, "Surprised")),
        new("garage", new(38.4f, 1.7f, 5.2f), new(43.4f, 2.5f, -2), 58, Chase),
        new("car", new(41.4f, 2.7f, -4.6f), new(45.6f, 1.3f, -11.5f), 60, s => s.Figure("father_winter", "father/Hold", 0.2f, new(42.6f, 0.1f, -9.4f), 40, "Smug")),
        new("gazebo", new(35.4f, 2.3f, -22.9f), new(40, 1.7f, -20.3f), 58, s => s.Figure("father_winter", "father/ShashlikRest", 0.4f, new(40.384f, 0.087f, -21), 270, "Smile")),
        new("kennel", new(33.4f, 1.5f, -42.4f), new(39.2f, 1.3f, -46), 50, s => s.Figure("dog", "dog/Sit", 0.3f, new(36.9f, 0, -44.2f), 300, "Smile")),
        new("hill", new(10.4f, 1.5f, -92.4f), new(-3, 2.7f, -101), 48, Sledding),
        new("square", new(5.6f, 6, 22.4f), new(-0.9f, 1.9f, 33)),
        new("santa", new(-9.6f, 1.8f, 41.4f), new(-3.4f, 2.6f, 34.2f), 52),
        new("garden", new(12.5f, 2.8f, 13.5f), new(3, 0.8f, 5.5f)),
    ];

    /// <summary>Into a folder: all, or those whose names contain one of the words.</summary>
    public static int Take(string folder, string size, string[] words)
    {
        Directory.CreateDirectory(folder);
        var (width, height) = (int.Parse(size.Split('x')[0], CultureInfo.InvariantCulture), int.Parse(size.Split('x')[1], CultureInfo.InvariantCulture));
        using var game = new TestGame(new() { Scene = "Daruz", Width = width, Height = height });
        game.Seconds(1);
        Stage.Clean();
        foreach (var view in views)
        {
            if (words.Length > 0 && !words.Any(view.Name.Contains)) continue;
            var stage = new Stage();
            view.Cast?.Invoke(stage);
            if (view.Field > 0) stage.Look(view.From, view.To, view.Field);
            else ThroughHisEyes(game, view);
            game.Frames(3);
            game.Picture(Path.Combine(folder, view.Name + ".png"));
            stage.Clear();
            Console.WriteLine(view.Name);
        }
        return 0;
    }

    private static void Chase(Stage stage)
    {
        stage.Figure("boy", "boy/Run", 0.2f, new(40.6f, 0, 1.6f), 318, "Surprised");
        stage.Figure("father_winter", "father/Run", 0.4f, new(43.6f, 0, -0.9f), 310, "Furious");
    }

    private static void Sledding(Stage stage)
    {
        Ride("neighbour_plum", new(5.4f, 0.02f, -96), 0);
        Ride("neighbour_teal", new(-2, 0.5f, -99), 12);
        Ride("neighbour_mustard", new(-13, 4.76f, -97.5f), 22);
        stage.Figure("neighbour_fir", "boy/Joy", 0.3f, new(3.4f, 0, -101.5f), 60, "Smile");

        void Ride(string child, Vector3 place, float downhill)
        {
            var turn = Rotation.Euler(downhill, 90, 0);
            stage.Model("sled", place, 90).Rotation = turn;
            stage.Figure(child, "boy/SledSeat", 0.3f, place, 90, "Smile").Object.Rotation = turn;
        }
    }

    /// <summary>With a snowball in his mittens.</summary>
    private static void ThroughHisEyes(TestGame game, View view)
    {
        var boy = Controller.instance!;
        boy.Need<Inventory.PlayerInventory>().TryGrantStack(ItemObjects.Template("snowball"), 1, 1);
        boy.Object.Position = view.From;
        game.Seconds(1);
        var (now, wanted) = (Rotation.Angles(boy.cameraTransform!.Rotation), Rotation.Angles(Rotation.Look(view.To - boy.cameraTransform.Position)));
        game.MoveMouse(new Vector2(Maths.AngleTo(now.Y, wanted.Y), Maths.AngleTo(now.X, wanted.X)) * 5);
        game.Seconds(1);
    }
}
