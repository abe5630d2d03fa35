namespace Zumel.Tests;

public sealed class FatherDayTests : FatherTests
{
    [Theory]
    [InlineData(GameDifficulty.Normal, 60, true), InlineData(GameDifficulty.Hard, 35, false)]       // at his ease, and in a hurry
    public void Left_alone_he_lives_his_day(GameDifficulty difficulty, float mood, bool isCaredFor)
    {
        Begin(difficulty, isPeaceful: true);
        PutBoy(new(10, 0.1f, -95));
        var done = new List<DadActivityKind>();
        Dad.ActivityCompleted.Add(done.Add);
        Game.Seconds(1);                    // on Hard he is put straight onto his chair
        var watch = new DayWatch(Dad);
        var all = Dad.Visits.Select(visit => visit.Kind).Where(kind => isCaredFor || kind is not (DadActivityKind.Shashlik or DadActivityKind.Bath)).ToList();
        while (Time.Now < 400 || Time.Now < 1200 && all.Except(done).Any())
        {
            if (isCaredFor && done.Count > 0 && done[^1] == DadActivityKind.Toilet) Meals.CookBorscht();
            if (isCaredFor && Scenes.Find<Activities.BrazierCooking>()!.Portions == 0) Meals.GrillShashlik();
            if (isCaredFor && Time.Frame % 500 == 0) WarmTheBath();
            Mood.SetMood(mood);
            Game.Frames();
            watch.Look();
        }
        Assert.Equal(all.Order(), done.Distinct().Order());
        Assert.Equal(done.Count, Dad.CompletedActivityVersion);
        Assert.InRange(watch.ShareOnPaths, 0.95f, 1);
    }

    [Theory]
    [InlineData(0.02f), InlineData(0.1f)]
    public void A_boy_in_his_way_is_shoved_aside_and_not_pushed_along(float delta)
    {
        Begin(GameDifficulty.Ghost);
        PutFatherInTheYard(new(-21, 0, -26));
        Dad.RequestActivity(DadActivityKind.Toilet);
        Game.Until(() => Dad.Body.Position.Z < -31, within: 20);
        var stood = Dad.Body.Position + Dad.Body.agent.Velocity.Flat.Normalized * 2.5f;
        PutBoy(stood);
        for (var began = Time.Now; Time.Since(began) < 4;)
        {
            var was = Boy.Body.Position;
            Game.Frames(1, delta);
            Assert.InRange((Boy.Body.Position - was).Flat.Length(), 0, 10 * delta);     // he slides round him and does not jump
        }

        Assert.True(Dad.Body.Position.Z < stood.Z - 2, "He has passed.");
        Assert.InRange(stood.Z - Boy.Object.Position.Z, -1.5f, 0.7f);
    }

    [Fact]
    public void Past_a_boy_at_the_wall_he_squeezes_and_does_not_drag_him_across_the_hall()
    {
        Begin(GameDifficulty.Ghost);
        PutFatherInTheYard(new(1.4f, 0.72f, -14.55f));
        PutBoy(new(-1.8f, 0.75f, -14.1f));
        Dad.StartActivityFlow(Dad.Walk.MoveDirect(new(-6, 0.72f, -15.6f), 20));
        for (var began = Time.Now; Time.Since(began) < 4;) Game.Frames(1, 0.04f);
        Assert.True(Dad.Body.Position.X < -4, "He has passed.");
        Assert.InRange(Vector3.Distance(new(-1.8f, 0.7f, -14.1f), Boy.Object.Position), 0, 0.5f);
    }

    [Fact]
    public void A_boy_beside_the_car_is_shoved_to_the_side_where_there_is_room()
    {
        Begin(GameDifficulty.Ghost);
        var stood = new Vector3(43.07f, 0.1f, -11.53f);
        PutFatherInTheYard(new(42.45f, 0.1f, -12.88f));
        PutBoy(stood);
        Dad.RequestActivity(DadActivityKind.Toilet);
        Game.Until(() => Dad.Body.Position.Z > -7, within: 20);

        Assert.InRange(Boy.Object.Position.Z - stood.Z, -0.5f, 3.2f);
        Assert.True(Boy.Object.Position.X < stood.X - 0.5f, $"He stands on the free side: {Boy.Object.Position}");
    }

    [Fact]
    public void A_boy_who_runs_against_the_car_beside_his_father_does_not_end_inside_his_coat()
    {
        Begin(GameDifficulty.Ghost);
        PutFatherInTheYard(new(42.5f, 0.1f, -6.5f));
        PutBoy(new(43.05f, 0.1f, -8.6f));
        Yard.Turn(Game, 0, 0);
        Dad.StartActivityFlow(Dad.Walk.MoveDirect(new(42.5f, 0.1f, -12), 20));
        Game.Hold(Key.D);
        var inside = 0f;
        for (var began = Time.Now; Time.Since(began) < 3; Game.Frames(1, 0.04f))
            if ((Boy.Object.Position - Dad.Body.Position).Flat.Length() < 0.65f) inside += 0.04f;
        Assert.InRange(inside, 0, 0.2f);
    }

    [Fact]
    public void An_open_drawer_in_his_way_falls_shut_before_he_comes()
    {
        Begin(GameDifficulty.Ghost);
        var drawer = Scenes.FindObject("Chest of drawers")!.Find("Drawer1")!.Need<SearchableFurniturePart>();
        drawer.SetOpen(true);
        PutFatherInTheYard(new(2.4f, 0.72f, -14));
        Game.Seconds(0.5f);
        Assert.Equal(1, drawer.OpenFraction);
        Dad.StartActivityFlow(Dad.Walk.MoveDirect(new(2.4f, 0.72f, -19), 20));
        for (; Dad.Body.Position.Z > -17.5f; Game.Frames())
            Assert.True(drawer.OpenFraction == 0 || drawer.Need<Shape>().Bounds.Grown(0.4f).DistanceTo(Dad.Body.Position with { Y = 1.5f }) > 0);
        Assert.False(drawer.IsOpen);
    }
}
