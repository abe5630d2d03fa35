using SkiaSharp;

namespace Zumel.Tests.Pictures;

/// <summary>Photographs the five endings and the loading page: the game's own figures, posed on the estate.</summary>
internal static class Postcards
{
    private const int Width = 1280, Height = 720, Quality = 88;

    private static readonly (string Name, Action<Stage> Pose)[] all =
    [
        ("endings/expelled", Expelled),
        ("endings/best_mood", BestMood),
        ("endings/back_gate", BackGate),
        ("endings/car", Car),
        ("endings/living_snowman", LivingSnowman),
        ("loading", Loading),
    ];

    /// <summary>Into a folder: all, or those whose names contain one of the words.</summary>
    public static int Make(string folder, string[] words)
    {
        Directory.CreateDirectory(Path.Combine(folder, "endings"));
        using var game = new TestGame(new() { Scene = "Daruz", Width = Width, Height = Height });
        game.Frames(2);
        Stage.Clean();
        Controller.instance!.Object.IsEnabled = false;

        foreach (var (name, pose) in all)
        {
            if (words.Length > 0 && !words.Any(name.Contains)) continue;
            var stage = new Stage();
            pose(stage);
            game.Frames(3);
            Save(Path.Combine(folder, name + ".jpg"));
            stage.Clear();
            Console.WriteLine(name);
        }
        return 0;
    }

    /// <summary>He has had enough: out, by the collar.</summary>
    private static void Expelled(Stage stage)
    {
        stage.Look(new(-16.2f, 1.4f, 1.2f), new(-10.9f, 1.95f, -2.4f), 42);
        var father = stage.Figure("father_winter", "father/Drag", 0.1f, new(-11.8f, 0, -2.6f), -104, "Furious");
        var boy = stage.Figure("boy", "boy/Lifted", 0.5f, new(-10, 0, -1.6f), -42, "Surprised");
        stage.After(() =>
        {
            Stage.Stretch(father, Stage.RightArm, new(0.25f, 0.3f, 0.95f));
            boy.Object.Position += father.Find(Bone.RightHand)!.Position - boy.Find(Bone.Neck)!.Position;
        });
    }

    /// <summary>Father and son dance around the tree.</summary>
    private static void BestMood(Stage stage)
    {
        stage.Look(new(-11.4f, 1.3f, 12.8f), new(-6.4f, 2.85f, 4.5f), 45);
        stage.Figure("father_winter", "father/BathDance", 0.75f, new(-8.1f, 0, 6.2f), 325, "Smile");
        stage.Figure("boy", "boy/Festival", 0.13f, new(-6.2f, 0, 8), 320, "Smile");
    }

    /// <summary>Out by the back gate, and quick.</summary>
    private static void BackGate(Stage stage)
    {
        stage.Open("Leaf", -100);
        stage.Look(new(5.8f, 1.3f, -74.6f), new(8.8f, 1.8f, -67), 45);
        stage.Figure("boy", "boy/Run", 0.2f, new(6.6f, 0, -69.9f), 190, "Smile");
        var father = stage.Figure("father_winter", "father/Run", 0.4f, new(9.5f, 0, -64.8f), 205, "Furious");
        stage.After(() => Stage.Stretch(father, Stage.RightArm, new(-0.5f, 1, -0.2f)));
    }

    /// <summary>The red car is gone, with a very small driver.</summary>
    private static void Car(Stage stage)
    {
        stage.Open("YardGateLeft", 100);
        stage.Open("YardGateRight", -100);
        stage.Look(new(39.2f, 1.9f, 38.4f), new(44, 1.8f, 30.8f), 44);
        var car = stage.Model("car", new(45, 0.1f, 32), 180);
        car.LocalScale = new(1.7f);
        foreach (var glass in new[] { "Glass", "FrontRightGlass", "FrontLeftGlass" }) car.Find(glass)!.IsEnabled = false;
        var boy = stage.Figure("boy", "boy/Driving", 0.2f, car.Position, 0, "Smile");
        boy.Object.LocalScale = new(0.84f);
        stage.After(() =>
        {
            foreach (var leg in new[] { Bone.LeftUpperLeg, Bone.RightUpperLeg }) boy.Find(leg)!.LocalScale = new(0.01f);     // there is no room for them
            Stage.Stretch(boy, Stage.LeftArm, new(-0.9f, 0.5f, 0.2f));
            boy.Object.Position += car.PointToWorld(new(0.58f, 1.01f, -0.02f)) - boy.Find(Bone.Head)!.Position;
            boy.Find(Bone.Head)!.Rotation = Rotation.Euler(0, -35, 0) * boy.Find(Bone.Head)!.Rotation;
        });
        var father = stage.Figure("father_winter", "father/Run", 0.4f, new(43.2f, 0, 27.2f), 350, "Furious");
        stage.After(() => Stage.Stretch(father, Stage.RightArm, new(0.6f, 1, 0.2f)));
    }

    /// <summary>Two friends on their way to the hill.</summary>
    private static void LivingSnowman(Stage stage)
    {
        stage.Look(new(15.9f, 1.4f, -73.6f), new(12.1f, 1.9f, -82), 38);
        var snowman = stage.Model("snowman", new(13.3f, 0, -80), 200);
        snowman.LocalScale = new(1.1f);
        var neck = snowman.PointToWorld(new(0, 1.5f, 0));
        var turn = Rotation.Euler(0, 95, 0);
        foreach (var name in new[] { "Head", "Eyes", "Brows", "Mouth", "Carrot", "Bucket" })
        {
            var part = snowman.Find(name)!;
            part.Place(neck + turn * (part.Position - neck), turn * part.Rotation);
        }
        snowman.Rotation = Rotation.About(snowman.Forward, -6) * snowman.Rotation;

        var boy = stage.Figure("boy", "boy/Walk", 0.2f, new(11.2f, 0, -80.4f), 200, "Smile");
        stage.After(() =>
        {
            Stage.Stretch(boy, Stage.LeftArm, new(0.8f, 0.7f, -0.2f));
            boy.Object.Position += (snowman.PointToWorld(new(1, 1.7f, 0)) - boy.Find(Bone.LeftHand)!.Position).Flat;
            var head = boy.Find(Bone.Head)!;
            head.Rotation = Rotation.Euler(-8, -75, 0) * head.Rotation;
        });
    }

    /// <summary>The path was not cleared. The logo will lie over the upper left, the text over the snow below.</summary>
    private static void Loading(Stage stage)
    {
        stage.Look(new(-11.2f, 1.5f, 5.2f), new(-9.3f, 1.1f, -4), 44);
        stage.Figure("boy", "boy/Run", 0.2f, new(-10.1f, 0.2f, -1.6f), 15, "Surprised");
        var father = stage.Figure("father_winter", "father/Run", 0.4f, new(-11.5f, 0.15f, -3.2f), 25, "Furious");
        stage.After(() => Stage.Stretch(father, Stage.RightArm, new(0.5f, 1, 0.4f)));
    }

    private static void Save(string file)
    {
        using var picture = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        var taken = Snapshot.Take();                    // the lowest row comes first
        for (var y = 0; y < Height; y++) taken.AsSpan((Height - 1 - y) * Width * 4, Width * 4).CopyTo(picture.GetPixelSpan()[(y * Width * 4)..]);
        using var stream = File.Create(file);
        picture.Encode(stream, SKEncodedImageFormat.Jpeg, Quality);
    }
}
