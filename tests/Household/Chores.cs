namespace Zumel.Tests;

/// <summary>The boy about his housework: he is set down before each thing, and from there he looks and presses keys as a player would.</summary>
internal sealed class Chores(TestGame game)
{
    public static readonly Vector3 AtWell = new(-12, 0.3f, -7.6f);
    public static readonly Vector3 Winch = new(-13.8f, 2.3f, -7.6f);
    public static readonly Vector3 AtStove = new(10, 0.8f, -10.7f);
    public static readonly Vector3 Firebox = new(11.57f, 1.35f, -10.5f);
    public static readonly Vector3 AtStores = new(7.2f, 0.8f, -9.2f);
    public static readonly Vector3 OnPath = new(-0.4f, 0.3f, 7);

    public static PlayerInventory Pockets => Controller.instance!.Need<PlayerInventory>();
    public static WaterBucketPour Pour => Pockets.Need<WaterBucketPour>();
    public static WellMinigame Well => Scenes.Find<WellMinigame>()!;
    public static BorschtCooking Pot => Scenes.Find<BorschtCooking>()!;
    public static OnionCrop Onions => Scenes.Find<OnionCrop>()!;
    public static GardenBed Bed => Scenes.Find<GardenBed>()!;
    public static string? Held => Pockets.SelectedItem?.ItemId;

    /// <summary>The prompt and the line under it, as the screen has them.</summary>
    public static string Prompt => string.Join(" / ", new[] { Pockets.Prompt, Pockets.PromptDetail }.Where(line => line != ""));

    /// <summary>Nobody eats the soup or walks into the picture.</summary>
    public void SendFatherAway()
    {
        Scenes.Find<DadLeisureAI>(inactiveToo: true)!.IsEnabled = false;
        Pot.ClearRecipe();
    }

    public void Face(Vector3 from, Vector3 to)
    {
        Controller.instance!.Object.Position = from;
        game.Seconds(0.5f);
        LookAt(to);
    }

    public void LookAt(Vector3 place)
    {
        var angles = Rotation.Angles(Rotation.Look(place - Pockets.View!.Object.Position));
        if (Pockets.UsesTouch) Controller.instance!.SetAutomaticTraversalView(Rotation.Euler(0, angles.Y, 0) * Vector3.Forward, -Maths.AngleTo(0, angles.X), 1);
        else Yard.Turn(game, angles.Y, -angles.X);
        game.Frames(4);
    }

    public void FaceWell() => Face(AtWell, Winch);
    public void FacePot() => Face(AtStove, Pot.Object.Position - Vector3.Up * 0.1f);
    public void FacePath() => Face(OnPath, OnPath + new Vector3(0, 0, 2.5f));
    public void FacePlot(Component plot) => Face(plot.Object.Position - Vector3.Forward * 2.3f, plot.Object.Position);

    /// <summary>E, or the round button that a phone offers for it.</summary>
    public void Use(int times = 1)
    {
        for (var i = 0; i < times; i++)
        {
            Hold();
            LetGo();
        }
    }

    public void Hold()
    {
        if (Pockets.UsesTouch) game.Touch(1, TouchPhase.Began, Button);
        else game.Hold(Key.E);
        game.Frames(2);
    }

    public void LetGo()
    {
        if (Pockets.UsesTouch) game.Touch(1, TouchPhase.Ended, Button);
        else game.Release(Key.E);
        game.Frames(2);
    }

    private static Vector2 Button => (Pockets.CanHandInteract ? Pockets.hud!.interactButton : Pockets.hud!.ActionButton).Rect.Screen.Center;

    public void Select(string id)
    {
        Assert.True(Pockets.SelectItem(id), $"He has no {id}.");
        game.Frames(2);
    }

    public InventoryItem Give(string id, int count = 1)
    {
        Assert.True(Pockets.TryGrantStack(ItemObjects.Template(id), count, int.MaxValue));
        Select(id);
        return Pockets.SelectedItem!;
    }

    /// <summary>The one that he carries, or a new one.</summary>
    public WaterBucketItem GiveWater()
    {
        if (!Pockets.SelectItem(WaterBucketItem.EmptyId) && !Pockets.SelectItem(WaterBucketItem.WaterId)) Give(WaterBucketItem.EmptyId);
        var bucket = WaterBucketItem.HeldBy(Pockets)!;
        bucket.SetFilled(true);
        game.Seconds(0.3f);
        return bucket;
    }

    public void LowerBucket()
    {
        Select(WaterBucketItem.EmptyId);
        FaceWell();
        Use();
        game.Until(() => Well.State == WellMinigame.Phase.ReadyToRaise, within: 4);
    }

    public void DrawWater()
    {
        LowerBucket();
        Hold();
        game.Until(() => Held == WaterBucketItem.WaterId, within: 4);
        LetGo();
    }

    /// <summary>Without walking for them; but for the last so many of the recipe's parts.</summary>
    public static void FillPot(int but = 0)
    {
        foreach (var id in BorschtCooking.Ingredients.SkipLast(but))
            while (Pot.AddIngredient(id)) { }
    }

    public static void CookSoup()
    {
        FillPot();
        Pot.heating!.AddFuel();
        Pot.Simulate(Pot.cookSeconds);
    }
}
