/*
 * Tests how the father gets from one place to another: first the path graph by itself, then the
 * whole game, stepped while he goes round a snowman, a ball, a wall corner or a shovel, or through
 * a door. The tests in the running game put him in the yard and cancel his activity flow, so that
 * his own plans do not compete with the walk under test. Several then keep the smallest distance
 * or door opening of the whole walk, because a single bad frame is what they look for. The last
 * test drives a walk into its failures and reads the message and the state left behind.
 */
using Zumel.Tests.Soak;

namespace Zumel.Tests;

public sealed class DadWalkTests : FatherTests
{
    /// <summary>
    /// Options reads this whenever it is asked for, so the door test sets it before Begin.
    /// </summary>
    private bool byTouch;

    private protected override GameOptions Options => base.Options with { Touch = byTouch };

    [Fact]
    public void The_way_keeps_to_the_paths_and_is_not_found_across_what_blocks_them()
    {
        Begin();
        // Points are (x, z) on the ground. The way is an L: 10 m along z to the corner, then 8 m
        // along x to the goal.
        var (start, corner, goal) = (new Vector2(-21, -36), new Vector2(-21, -26), new Vector2(-13, -26));
        static Vector3 At(Vector2 point) => new(point.X, 0, point.Y);
        // The first path begins 5 m behind the start, so entering it at its end would lead him
        // backwards. The second begins 0.03 m beside the corner, so the two share no point and
        // must be joined by nearness.
        var paths = new DadYardPaths([[start - Vector2.UnitY * 5, corner], [corner + Vector2.UnitX * 0.03f, goal]], -1);

        var route = paths.Find(At(start) + Vector3.Right, At(goal))!;
        Assert.Contains(route, point => Vector3.Distance(point, At(corner)) < 0.1f);
        // A point must lie on the first leg (x below -20.9) or at the second (z above -26.1). A
        // diagonal short cut fails: its middle, (-17, -31), is on neither.
        Assert.All(route, point => Assert.True(point.X < start.X + 0.1f || point.Z > corner.Y - 0.1f));
        Assert.All(route, point => Assert.True(point.Z > start.Y - 0.01f));        // never a step the wrong way
        Assert.NotNull(paths.Find(At(start) + Vector3.Right, At(start) + new Vector3(1, 0, 0.5f)));
        // The goal is on the path by x and z but 2 m above it, so height must count too.
        Assert.Null(paths.Find(At(start), At(goal) + Vector3.Up * 2));

        var (west, east) = (new Vector2(-11, -17), new Vector2(18, -17));
        Assert.Null(new DadYardPaths([[west, east]], -1).Find(At(west), At(east)));      // the house stands on this one
    }

    [Theory]
    [InlineData(true, false, 0.02f)]
    [InlineData(false, true, 0.02f)]
    [InlineData(true, false, 0.1f)]
    [InlineData(true, false, 0.02f, true)]
    [InlineData(true, true, 0.02f)]
    [InlineData(true, true, 0.1f)]
    public void He_goes_round_a_snowman_and_round_a_ball_that_the_boy_has_left(
        bool hasSnowman, bool hasBall, float frame, bool isWhereThePathTurns = false)
    {
        Begin(GameDifficulty.Ghost);
        // The obstacle stands at the middle point, on his way. In the plain case that is x = -8,
        // half way from -2 to -14 at the same z.
        var (from, middle, to) = isWhereThePathTurns
            ? (new Vector3(-23.2f, 0, 5.3f), new Vector3(-15.4f, 0, 2.7f), new Vector3(-13.3f, 0, -0.1f))
            : hasSnowman && hasBall ? (new(14.8f, 0, 21), new(16.8f, 0, 19.2f), new(17.7f, 0, 16))
            : (new(-2, 0, -25.7f), new(-8, 0, -25.7f), new(-14, 0, -25.7f));
        PutFatherInTheYard(from);
        Dad.CancelActivityFlow();
        var things = new List<(Vector3 Place, float Radius)>();
        if (hasSnowman)
        {
            Snowmen.Build(middle);
            things.Add((middle, Snowmen.Diameter / 2));
        }
        if (hasBall)
        {
            // With both, the ball lies 1.5 m from the snowman (1.2 and 0.9 m along the axes), so
            // going round the one must not lead him into the other.
            var place = hasSnowman ? middle - new Vector3(1.2f, 0, 0.9f) : middle;
            var work = Boy.Need<SnowmanActivity>();
            var ball = work.rollingPrefab!.Object.Spawn(place, Quaternion.Identity).Need<SnowRollingBall>();
            ball.Initialize(work, work.PlayerHeight);
            things.Add((place, ball.Radius));
        }
        var nearest = float.PositiveInfinity;
        var walk = Dad.Run(Dad.Walk.Move(to, 10));
        for (; walk.IsRunning; Game.Frames(1, frame)) nearest = MathF.Min(nearest, things.Min(Gap));
        Assert.True(Dad.Walk.arrived);
        // Measured from his middle to the rim. The lower bound keeps his body clear of the thing;
        // the upper one shows that he passed close by and took no wide detour.
        Assert.InRange(nearest, 0.35f, 0.8f);

        // Flat leaves out height, so a tall thing and a low one are measured alike: 1.1 m from the
        // centre of a thing of radius 0.6 m is a gap of 0.5 m.
        float Gap((Vector3 Place, float Radius) thing) => (Dad.Body.Position - thing.Place).Flat.Length() - thing.Radius;
    }

    [Fact]
    public void His_way_round_a_snowman_cuts_no_corner_of_a_wall()
    {
        Begin(GameDifficulty.Ghost);
        PutFatherInTheYard(new(41, 0, -17.3f));
        Dad.CancelActivityFlow();
        Snowmen.Build(new(47.9f, 0, -17.2f));
        // The condition itself gives the order to go, so each check plans the way again from where
        // he stands. A way that cut the corner would hold him at the wall and use up the 8 s.
        Game.Until(() =>
        {
            Dad.Body.agent.GoTo(new(51.5f, 0, -17.7f));         // he plans anew all the time, as on a chase
            return Dad.Body.agent.Remaining < 0.5f;
        }, within: 8);
    }

    [Theory]
    [InlineData("HouseFrontDoor", false)]
    [InlineData("HouseFrontDoor", true)]
    [InlineData("EntryDoor", false)]            // of the bath
    [InlineData("EntryDoor", true)]
    public void The_boy_cannot_make_a_door_jerk_that_he_walks_through(string name, bool touch)
    {
        byTouch = touch;
        Begin(GameDifficulty.Ghost);
        var door = Scenes.FindObject(name)!.Need<VillageDoor>();
        var (from, to, boy) = name == "EntryDoor"
            ? (new Vector3(-24, 0, 7.6f), new Vector3(-33, 0.24f, 7.6f), new Vector3(-28.6f, 0.1f, 9.4f))
            : (new(-6.1f, 0.72f, -9.3f), new(-6.1f, 0.72f, -16), new(-5.2f, 0.8f, -14));
        PutFatherInTheYard(from);
        Dad.CancelActivityFlow();
        PutBoy(boy);
        Dad.Run(Dad.Walk.Move(to, 10));
        var least = 0f;
        var pilot = new Pilot(Game, () => least = MathF.Min(least, door.OpenFraction));
        while (door.OpenFraction < 1) pilot.LookAt(door.leafCollider!.Bounds.Center);
        // Until here least was held at 0 by the door's opening. From 1 it can only fall, so one
        // frame in which the leaf gives way to a key press stays recorded.
        least = 1;
        for (var presses = 0; presses < 5; presses++)
        {
            pilot.LookAt(door.leafCollider!.Bounds.Center);
            pilot.Press(Key.E);
        }
        Assert.Equal(1, least);
    }

    [Fact]
    public void He_runs_round_the_shovel_in_the_snow_until_the_boy_takes_it()
    {
        Begin(GameDifficulty.Ghost);
        var shovel = Scenes.FindAll<InventoryItem>().First(item => item.itemId == "snow_shovel");
        // Taken once, before the pickup: the shovel leaves this spot with the boy, and both runs
        // must be measured against the same point.
        var foot = shovel.Object.PointToWorld(new(0, 0, 1));
        Assert.InRange(Nearest(), 0.65f, 1.1f);
        Assert.True(Boy.Need<PlayerInventory>().TryPickup(shovel, select: true));
        // Shows that the straight way does lead over the spot, so the distance kept before was
        // owed to the shovel.
        Assert.InRange(Nearest(), 0, 0.3f);

        // Sends him the same way each time and returns the closest his middle came to the foot,
        // stopping when less than half a metre is left.
        float Nearest()
        {
            PutFatherInTheYard(new(-9.5f, 0, -10.4f));
            Dad.CancelActivityFlow();
            var nearest = float.PositiveInfinity;
            for (Dad.Body.agent.GoTo(new(-6, 0, 3)); Dad.Body.agent.Remaining > 0.5f; Game.Frames())
                nearest = MathF.Min(nearest, (Dad.Body.Position - foot).Flat.Length());
            return nearest;
        }
    }

    [Fact]
    public void A_walk_that_fails_says_why_and_leaves_him_standing()
    {
        Begin(GameDifficulty.Ghost);
        PutFatherInTheYard(new(-21, 0, -10));
        // The activity is set by hand after the cancel, because the expected messages name it as
        // the place he was going to.
        Dad.CancelActivityFlow();
        (Dad.CurrentActivity, Dad.Schedule.requested) = (DadActivityKind.Toilet, null);
        var far = Dad.toiletStation!.approach!.Position;
        // Runs one walk to its end and checks the reason, how long it took (within 0.2 s) and that
        // no path, no arrival and no switched-off braking is left for the next walk.
        void Fails(Vector3? place, float timeout, string why, float after)
        {
            var (began, walk) = (Time.Now, Dad.Run(Dad.Walk.Move(place, timeout)));
            Game.Until(() => !walk.IsRunning);
            Assert.Equal(why, Dad.lastNavigationError);
            Assert.Equal(after, Time.Since(began), 0.2f);
            Assert.False(Dad.Walk.arrived || Dad.Body.agent.HasPath || !Dad.Body.agent.BrakesAtEnd);
        }
        Fails(null, 100, "Не назначена точка подхода", 0);
        // A way that leads only part of it counts as none: he gives up at once and does not walk
        // to where it ends.
        Fails(new(7.4f, 5.5f, -11), 100, "Нет полного пути к Toilet (Partial)", 0);      // the attic
        Fails(far, 3, "Истекло время пути к Toilet", 3);
        // The setting and the agent are both set to zero, so that he stays put whichever of the
        // two the walk reads.
        Dad.settings.walkSpeed = Dad.Body.agent.Speed = 0;
        Dad.Body.agent.Warp(Dad.Body.Position);
        // With 100 s allowed, an end after 8 s must come from noticing that he makes no headway,
        // not from the time limit.
        Fails(far, 100, "Вуня застрял по пути к Toilet", 8);
    }
}
