namespace Zumel.Tests;

public sealed class PickleTests : FoodPrankTests
{
    private static List<BreakablePreserveJar> Jars => Scenes.FindAll<BreakablePreserveJar>();

    [Fact]
    public void Every_jar_breaks_under_the_hammer_only_and_its_pickle_can_be_taken()
    {
        Begin();
        Hands.SendFatherAway();
        ProxyScriptsManager.Active!.rottenPickleDropChance = 1;
        Assert.Equal(8, Jars.Count);
        Hands.FaceJar(Jars[0]);
        Assert.Contains("Разбить", Chores.Prompt);
        Hands.Use();
        Assert.Equal("Нужен молоток / В сарае за колодцем", Chores.Prompt);

        Hands.Give("hammer");
        Game.Frames(2);
        Assert.Contains("Разбить", Chores.Prompt);
        foreach (var jar in Jars)
        {
            var place = jar.Object.Position;
            var coins = Run.CoinsEarned;
            Hands.Select("hammer");
            Hands.FaceJar(jar);
            Hands.Use();
            Game.Until(() => !jar.Alive, within: 0.5f, $"the jar at {place} breaks");
            if (Jars.Count == 7) Assert.Equal(coins + 15, Run.CoinsEarned);
            Game.Seconds(1.5f);

            var pickle = Scenes.FindAll<InventoryItem>().Single(item => item.ItemId == "rotten_pickle");
            Hands.LookAt(pickle.Need<Shape>().Bounds.Center);
            Hands.Use();
            Assert.True(Chores.Pockets.RemoveAllItems("rotten_pickle") == 1, $"The pickle from {place} lies at {pickle.Object.Position}.");
        }
        Assert.True(HasFlag("jar_break") && HasFlag("pickle_found"));
        Game.Seconds(JarShatterEffect.Lifetime);
        Assert.Null(Scenes.Find<JarShatterEffect>());
    }

    [Fact]
    public void Through_the_side_of_a_shelf_he_is_offered_no_jar()
    {
        Begin();
        Hands.SendFatherAway();
        (int Jar, Vector3 From)[] beside =
        [
            (3, new(8.1f, 0.8f, -12.1f)),       // kitchen
            (5, new(1.3f, 5.6f, -7)),           // attic
            (6, new(41.6f, 0.2f, -7)),          // garage
        ];
        foreach (var (jar, from) in beside)
        {
            var spot = Jars[jar].Object.Position;
            Hands.Face(from, spot + Vector3.Up * 0.2f);
            Assert.True(Chores.Prompt == "", $"From {from} he is offered the jar at {spot}: {Chores.Prompt}");
        }
    }

    [Fact]
    public void The_balance_says_which_jars_hold_a_pickle_unless_the_jar_has_none()
    {
        Begin();
        var jars = Jars;
        Assert.Equal(0.5f, jars[0].DropChance);
        ProxyScriptsManager.Active!.rottenPickleDropChance = 0;
        Assert.True(jars[0].Shatter(null) && !jars[0].DroppedPickle);
        ProxyScriptsManager.Active.rottenPickleDropChance = 1;
        jars[1].rottenPickleChance = 0;
        Assert.True(jars[1].Shatter(null) && !jars[1].DroppedPickle);
        Assert.True(jars[2].Shatter(null) && jars[2].DroppedPickle);
        Assert.False(HasFlag("jar_break") || HasFlag("pickle_found"));
    }

    [Fact]
    public void Poisoned_he_dashes_to_the_outhouse_sits_twice_as_long_and_fetches_his_coat_without_a_chase()
    {
        Begin();
        ServeHim("rotten_pickle");
        CostsAndPays(() => Dad.Is(DadBusy.FoodPoisoning));
        var poisoned = Time.Now;
        Assert.True(HasFlag("rotten_soup") && Chores.Pot is { Servings: 0, Available: true });
        Mood.SetMood(90);

        Follow(() => Dad.IsRushingToToilet);
        Assert.False(Dad.ReceiveProvocation(Boy.Object));
        Dad.TestTV();
        var watch = new DayWatch(Dad);
        var fastest = 0f;
        var clips = new List<string?>();
        Game.Until(() =>
        {
            watch.MindTheLeaves();
            fastest = MathF.Max(fastest, Dad.LocomotionMeasuredSpeed);
            if (clips.LastOrDefault() != Dad.Body.Shown) clips.Add(Dad.Body.Shown);
            return Dad.Phase == DadPhase.Entering;
        }, within: 15);
        Assert.InRange(fastest, 7.99f, 9);
        Assert.InRange(clips.Count(clip => clip == "Run"), 1, 2);       // and not anew before each door
        Dad.ResumeSchedule();

        var onTheSpot = 0f;                     // before the outhouse and in its door
        Game.Until(() =>
        {
            if (Dad.Body.Shown == "Run" && Dad.LocomotionMeasuredSpeed < 0.1f) onTheSpot += Time.Delta;
            return Dad.heldPlate!.Position == Dad.Borscht.Dishes!.BowlHome.Position;
        });
        Assert.InRange(onTheSpot, 0, 0.1f);
        Assert.Equal(15, Time.Since(poisoned), 0.1f);
        Game.Until(() => Dad.Phase == DadPhase.Resting);
        Assert.InRange(Dad.SecondsLeft, 27, 30);
        Game.Until(() => !Dad.Is(DadBusy.FoodPoisoning), within: 100);
        Assert.Equal((DadOutfit.Winter, false, 7f), (Dad.CurrentOutfit, Dad.Is(DadBusy.Angry), Dad.Body.agent.Acceleration));
    }

    [Fact]
    public void Only_a_door_opened_on_him_ends_it_with_a_chase()
    {
        Begin();
        ServeHim("rotten_pickle");
        Game.Until(() => Dad.Is(DadBusy.FoodPoisoning) && Dad.State == "Отдыхает в туалете с газетой", within: 90);
        Dad.toiletDoor!.Open();
        Game.Until(() => Dad.Anger.chasing);
        Assert.False(Dad.Is(DadBusy.FoodPoisoning) || Dad.Body.Seated);
    }

    [Fact]
    public void Without_a_way_to_his_coat_he_changes_on_the_spot_and_stopped_in_the_dash_he_walks_as_before()
    {
        Begin(GameDifficulty.Ghost);
        ServeHim("rotten_pickle");
        Game.Until(() => Dad.IsRushingToToilet, within: 60);
        Game.Seconds(1);
        ServeHim("rotten_pickle");
        var agent = Dad.Body.agent;
        Assert.Equal((false, 7, 360), (Dad.IsRushingToToilet, agent.Acceleration, agent.TurnSpeed));

        Game.Until(() => Dad.IsRushingToToilet, within: 60);
        Dad.houseCoatRack!.Destroy();
        Game.Until(() => Dad.State == "Ищет свободный путь домой за одеждой", within: 70);
        Game.Until(() => Dad.CurrentOutfit == DadOutfit.Winter, within: 3.2f);
    }
}
