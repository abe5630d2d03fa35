using System.Diagnostics;
using Zumel.World;

namespace Zumel.Tests;

/// <summary>The estate as a place to be in: all of it can be reached, and the plan keeps its promises.</summary>
public sealed class EstateTests
{
    // One long walk, as a curious boy would take it.
    private static readonly string[] tour =
    [
        "hall", "living", "kitchen", "boyRoom", "greenRoom", "hall", "porch", "bathEntry", "steamRoom", "bathEntry", "shed", "gazebo", "before the garage", "garage",
    ];

    private static Vector3 PlaceOf(string goal) => goal == "before the garage"
        ? Plan.Estate.Marker("GarageRepair", "approach").Position      // round the open gates, which are on no map
        : Plan.Estate.Room(goal).Area.Middle with { Y = Plan.Estate.Room(goal).FloorY };

    private const float Inside = 1.2f;          // m from the middle of a room: a chair may stand there

    [Fact]
    public void The_boy_walks_through_every_room_without_getting_stuck()
    {
        using var yard = new Yard();
        Scenes.Find<DadLeisureAI>()!.IsEnabled = false;
        foreach (var door in Scenes.FindAll<VillageDoor>()) door.Open();
        yard.Game.Seconds(2);
        foreach (var goal in tour)
        {
            var (place, way) = (PlaceOf(goal), new WalkPath());
            Assert.True(Walking.Find(yard.Place, place, way) != PathStatus.None, $"No way to {goal}.");
            Assert.True((way.Corners[^1] - place).Flat.Length() < 2.5f, $"The way ends before {goal}.");
            for (var i = 0; i < way.Corners.Count; i++) WalkTo(yard, way.Corners[i], i == way.Corners.Count - 1 ? Inside : 0.35f, goal);
        }
    }

    private static void WalkTo(Yard yard, Vector3 place, float near, string goal)
    {
        const float slowest = 1.7f;
        var limit = 2 + (place - yard.Place).Flat.Length() / slowest;
        var began = Time.Now;
        yard.Game.Hold(Key.W);
        while ((place - yard.Place).Flat.Length() > near)
        {
            Yard.Turn(yard.Game, Rotation.Angles(Rotation.Look((place - yard.Place).Flat)).Y, 0);
            yard.Game.Frames(4);
            Assert.True(Time.Since(began) < limit, $"On his way to {goal} he is stuck at {yard.Place}, before {place}.");
            Assert.True(yard.Place.Y > -0.5f, $"On his way to {goal} he fell through the ground at {yard.Place}.");
        }
        yard.Game.Release(Key.W);
    }

    [Fact]
    public void The_father_reaches_all_his_places()
    {
        using var game = new TestGame(new() { Scene = DaruzScene.Name, Draws = false });
        game.Frames(2);
        var (plan, way) = (Plan.Estate, new WalkPath());
        var home = plan.Marker("father", "spawn").Position;
        string[] points = ["approach", "preparation", "route0", "route1", "route2", "bathBurnExit", "bathDiveTakeoff", "outside", "dadReset", "p1", "p2", "p3", "p4", "p5", "p6", "p7"];
        foreach (var group in new[] { "Television", "LaptopTanks", "Borscht", "Shashlik", "GarageRepair", "Bath", "Toilet", "father", "yardPatrolPoints" })
            foreach (var (name, spot) in plan.Markers[group])
                if (points.Contains(name))
                    Assert.True(Walking.Find(home, spot.Position, way) == PathStatus.Complete, $"He finds no way to {group}/{name}.");
    }

    [Fact]
    public void The_plan_keeps_its_rules()
    {
        var check = Path.Combine(Resources.Folder, "../art/world/check_site.py");
        using var python = Process.Start(new ProcessStartInfo("python3", [check]) { RedirectStandardOutput = true })!;
        var answer = python.StandardOutput.ReadToEnd();
        python.WaitForExit();
        Assert.True(python.ExitCode == 0, answer);
    }
}
