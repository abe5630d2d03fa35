using static Zumel.HillSledding.SleddingChild;

namespace Zumel.Tests;

public sealed class SleddingTests : FatherTests
{
    private SleddingLoop hill = null!;

    private void BeginOnHill()
    {
        Begin();
        Dad.IsEnabled = false;
        hill = Scenes.Find<SleddingLoop>()!;
    }

    private void CheckThatNobodyRidesThroughAnybody()
    {
        foreach (var rider in hill.Riders.Where(rider => rider.State == Phase.Sliding))
            foreach (var other in hill.Riders.Where(other => other != rider))
            {
                var gap = new[] { other.Position, other.Vehicle.Body.Position }.Min(place => Vector3.Distance(rider.Position, place));
                Assert.True(gap > 1.5f, $"At {Time.Now:0} s {rider.Name} rides into {other.Name} ({other.State}) at {rider.Position}.");
            }
    }

    [Fact]
    public void After_half_an_hour_all_seven_still_go_round_and_nobody_has_ridden_through_anybody()
    {
        BeginOnHill();
        Assert.Equal(7, hill.Riders.Select(rider => rider.Below<SkinnedVisual>()!.Mesh).Distinct().Count());
        Assert.Equal(2, hill.Riders.Count(rider => rider.Vehicle.isSled));
        List<(SleddingChild Child, int Lane, double At)> starts = [];
        hill.SlideStarted.Add(starts.Add);
        while (Time.Now < 1800)
        {
            Game.Frames(1, 0.1f);
            CheckThatNobodyRidesThroughAnybody();
            foreach (var rider in hill.Riders)
            {
                var place = rider.Vehicle.Body.Position;
                var isOnSnow = rider.Vehicle.isSled || rider.State == Phase.Sliding;
                if (isOnSnow) Assert.InRange(place.Y - hill.Surface(place).Y, -0.15f, 0.5f);
                if (rider.State == Phase.Sliding) Assert.True(Time.Since(starts.FindLast(start => start.Child == rider).At) < 25);
            }
        }
        Assert.All(hill.Riders, rider => Assert.Contains(starts, start => start.Child == rider && start.At > 1650));
        Assert.All([0, 1], lane => Assert.True(starts.Count(start => start.Lane == lane) > 40));
        Assert.True(starts.Zip(starts.Skip(1), (first, second) => second.At - first.At).Min() >= 0.499);
    }

    [Fact]
    public void From_the_back_gate_the_hill_does_not_hide_its_queues()
    {
        BeginOnHill();
        var eye = new Vector3(8.8f, 2.3f, -61.5f);
        foreach (var rider in hill.Riders)
        {
            var shown = rider.Position + Vector3.Up * ((rider.Lane == 0 ? 0.5f : 0.8f) * rider.StandingHeight);      // belt, or chin
            var sight = Enumerable.Range(0, 100).Select(step => Vector3.Lerp(eye, shown, step / 100f));
            Assert.All(sight, point => Assert.True(point.Y > hill.Surface(point).Y, $"{rider.Name} at {rider.Position} is hidden."));
        }
    }

    [Fact]
    public void Hands_hold_the_grips_and_a_foot_is_always_on_the_snow()
    {
        BeginOnHill();
        while (hill.Riders.Any(rider => rider.CompletedReturns == 0))
        {
            Game.Frames(3, 0.1f);
            foreach (var rider in hill.Riders)
            {
                rider.Show(poses: true, deltaTime: 0);
                var vehicle = rider.Vehicle;
                if (rider.State == Phase.Sliding)
                {
                    Assert.InRange(Vector3.Distance(Bone("LeftHand"), vehicle.leftGrip.Position), 0, 0.1f);
                    Assert.InRange(Vector3.Distance(Bone("RightHand"), vehicle.rightGrip.Position), 0, 0.1f);
                }
                if (!rider.IsWalking) continue;
                Assert.InRange(MathF.Min(AboveSnow("LeftFoot"), AboveSnow("RightFoot")), 0.1f, 0.17f);
                var holdsPan = !vehicle.isSled && rider.State != Phase.ClearLane;        // there he still picks it up
                if (holdsPan) Assert.InRange(Vector3.Distance(Bone("RightHand"), vehicle.towPoint.Position), 0, 0.1f);

                Vector3 Bone(string name) => rider.Object.Find("mixamorig:" + name)!.Position;
                float AboveSnow(string name) => Bone(name).Y - hill.Surface(Bone(name)).Y;
            }
            Assert.True(Time.Now < 200);
        }
    }

    [Fact]
    public void Elbows_stay_on_their_side_of_the_arm()
    {
        BeginOnHill();
        Dictionary<SceneObject, Vector3> elbows = [];
        while (Time.Now < 90)
        {
            Game.Frames();
            foreach (var rider in hill.Riders)
            {
                rider.Show(poses: true, Time.Delta);
                foreach (var bone in (string[])["LeftForeArm", "RightForeArm"])
                {
                    var elbow = rider.Object.Find("mixamorig:" + bone)!;
                    var place = rider.Object.PointToLocal(elbow.Position);
                    Assert.InRange(Vector3.Distance(place, elbows.GetValueOrDefault(elbow, place)), 0, 0.1f);
                    elbows[elbow] = place;
                }
            }
        }
    }

    [Fact]
    public void Five_set_off_together_when_the_boy_first_comes_to_the_back_gate()
    {
        BeginOnHill();
        Game.Frames(300, 0.1f);
        var lookout = Plan.Estate.Marker("backGate", "lookoutTrigger").Position with { Y = 0.3f };
        PutBoy(lookout);
        Game.Until(() => hill.SimultaneousDescents == 5, within: 1.1f);
        Assert.Equal(2, hill.Riders.Count(rider => rider.State == Phase.Returning));
        Assert.True(hill.Below<Speaker>()!.IsPlaying);
        var before = hill.CompletedDescents;
        for (var i = 0; i < 600 && hill.CompletedDescents < before + 5; i++)
        {
            Game.Frames(1, 0.1f);
            CheckThatNobodyRidesThroughAnybody();
        }
        Assert.Equal(before + 5, hill.CompletedDescents);

        PutBoy(lookout + Vector3.Forward * 6);
        PutBoy(lookout);
        Assert.DoesNotContain(hill.Riders, rider => rider.State == Phase.CutsceneWaiting);
        Game.Frames(900, 0.1f);
        Assert.True(hill.CompletedDescents >= before + 10);
    }

    [Fact]
    public void A_sled_that_is_caught_shuts_the_lane_for_ten_seconds_only()
    {
        BeginOnHill();
        var rider = hill.Riders[0];
        Game.Until(() => rider.State == Phase.ClearLane, within: 60);
        rider.Vehicle.Body.IsKinematic = true;
        Game.Seconds(9);
        Assert.Equal(Phase.ClearLane, rider.State);
        Game.Until(() => rider.State == Phase.Returning, within: 10);
        Assert.True(Vector3.Distance(rider.Position, rider.Vehicle.Body.Position) < 2 * rider.Size);
    }

    [Fact]
    public void A_hill_that_lacks_a_child_or_a_skeleton_says_so()
    {
        BeginOnHill();
        Game.ExpectError("Sledding requires Terrain, seven boys, vehicles and scene routes.");
        var bare = Copy(children: 6);
        Assert.False(bare.IsEnabled);
        Assert.False(bare.TryForceStartDescent());

        for (var i = 0; i < 7; i++) Game.ExpectError("Sledding boy has no supported skeleton: Doll");
        Assert.DoesNotContain(Copy(children: 7).Riders, rider => rider.IsEnabled);

        SleddingLoop Copy(int children)
        {
            var root = Scenes.Active.Create("Other hill");
            var other = root.Add(new SleddingLoop
            {
                boys = [.. Enumerable.Range(0, children).Select(_ => new SceneObject("Doll", root))],
                sledPrefab = hill.sledPrefab,
                panPrefabs = hill.panPrefabs,
                downhill = hill.downhill,
                returnPath = hill.returnPath,
                queueOrigin = hill.queueOrigin,
            });
            Game.Frames(3);
            return other;
        }
    }
}
