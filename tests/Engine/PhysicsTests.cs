namespace Zumel.Tests;

/// <summary>The physical world, driven step by step.</summary>
public sealed class PhysicsTests : IDisposable
{
    private readonly TestGame game = new(new() { Draws = false, Window = false });

    public void Dispose() => game.Dispose();

    private static SceneObject Put(string name, Vector3 at, params Component[] parts)
    {
        var made = new SceneObject(name) { Position = at };
        foreach (var part in parts) made.Add(part);
        Scenes.Active.Add(made);
        return made;
    }

    private static SceneObject Floor() => Put("Floor", new(0, -0.5f, 0), new BoxShape { Size = new(40, 1, 40) });

    private static SceneObject Land(Func<float, float, float> height, int size = 20)
    {
        var heights = new float[size + 1, size + 1];
        for (var x = 0; x <= size; x++) for (var z = 0; z <= size; z++) heights[x, z] = height(x - size / 2, z - size / 2);
        var terrain = new Terrain { Size = new(size, 10, size), Heights = heights };
        return Put("Land", new(-size / 2, 0, -size / 2), terrain, new TerrainShape { Terrain = terrain });
    }

    private sealed class Witness : Component
    {
        public readonly List<string> Seen = [];
        public Contact Last;
        protected override void TriggerEntered(Shape other) => Seen.Add("entered " + other.Name);
        protected override void TriggerInside(Shape other) { if (!Seen.Contains("inside " + other.Name)) Seen.Add("inside " + other.Name); }
        protected override void TriggerLeft(Shape other) => Seen.Add("left " + other.Name);
        protected override void Touched(Contact contact) { Seen.Add("touched " + contact.Other.Name); Last = contact; }
    }

    [Fact]
    public void Queries_see_what_stands_there_now()
    {
        var wall = Put("Wall", new(0, 0, 5), new BoxShape { Size = new(2, 2, 0.2f) });
        Assert.True(Physics.CastRay(default, Vector3.UnitZ, 10, out var hit));
        Assert.Equal(4.9f, hit.Distance, 0.001f);
        Assert.Equal(-Vector3.UnitZ, hit.Normal);

        wall.Position = new(0, 0, 3);
        Assert.True(Physics.CastRay(default, Vector3.UnitZ, 10, out hit));
        Assert.Equal(2.9f, hit.Distance, 0.001f);
        wall.LocalScale = new(1, 1, 10);
        Assert.True(Physics.CastRay(default, Vector3.UnitZ, 10, out hit));
        Assert.Equal(2, hit.Distance, 0.001f);
        wall.Layer = 2;
        Assert.False(Physics.CastRay(default, Vector3.UnitZ, 10, out _));
        Assert.True(Physics.CastRay(default, Vector3.UnitZ, 10, out _, layers: -1));
        wall.Layer = 0;
        wall.IsEnabled = false;
        Assert.False(Physics.CastRay(default, Vector3.UnitZ, 10, out _));
    }

    [Fact]
    public void Hits_come_sorted_and_stay_while_others_are_sought()
    {
        for (var i = 5; i > 0; i--) Put("Post " + i, new(0, 0, i), new CapsuleShape { Radius = 0.1f, Height = 1 });
        Put("Zone", new(0, 0, 2.5f), new SphereShape { Radius = 0.1f, IsTrigger = true });
        var hits = Physics.CastRay(default, Vector3.UnitZ, 10, triggers: true);
        var all = Physics.CastSphere(default, 0.2f, Vector3.UnitZ, 10);
        for (var i = 0; i < 500; i++) Assert.Equal(5, Physics.CastRay(default, Vector3.UnitZ, 10).Length);
        Assert.Equal(["Post 1", "Post 2", "Zone", "Post 3", "Post 4", "Post 5"], hits.ToArray().Select(h => h.Shape.Name));
        Assert.Equal(5, all.Length);
        Assert.Equal(0.7f, all[0].Distance, 0.001f);
        Assert.True(Vector3.Distance(new(0, 0, 0.9f), all[0].Point) < 0.001f && Vector3.Dot(all[0].Normal, -Vector3.UnitZ) > 0.999f);

        // Begun in touch with it.
        all = Physics.CastSphere(new(0, 0, 0.8f), 0.2f, Vector3.UnitZ, 0.1f);
        Assert.Equal(1, all.Length);
        Assert.Equal((0, -Vector3.UnitZ), (all[0].Distance, all[0].Normal));
        Assert.True(Vector3.Distance(new(0, 0, 0.9f), all[0].Point) < 0.11f);
        Assert.False(Physics.CastRay(new(0, 0, 5), Vector3.UnitZ, 10, out _));      // from inside the last post
    }

    [Fact]
    public void Meshes_and_land_let_no_ray_through()
    {
        Land((x, z) => 0.1f * x + MathF.Sin(z));
        var mesh = new Mesh { Points = [new(0, 5, 0), new(0, 5, 4), new(4, 5, 4), new(4, 5, 0)], Faces = [[0, 1, 2], [0, 2, 3]] };
        Put("Roof", default, new MeshShape { Mesh = mesh });
        for (var x = 0f; x <= 4; x += 0.25f)
            for (var z = 0f; z <= 4; z += 0.25f)
            {
                Assert.True(Physics.CastRay(new(x, 9, z), -Vector3.UnitY, 20, out var hit) && hit.Shape.Name == "Roof", $"roof at {x} {z}");
                Assert.True(hit.Normal.Y > 0.99f && hit.Triangle == (z >= x ? 0 : 1) || x == z);
                Assert.True(Physics.CastRay(new(x, 4, z), -Vector3.UnitY, 20, out hit) && hit.Shape.Name == "Land", $"land at {x} {z}");
                Assert.Equal(((Terrain)hit.Shape.Get<Terrain>()!).HeightAt(hit.Point), hit.Point.Y, 0.001f);
                Assert.False(Physics.CastRay(new(x, 3.5f, z), Vector3.UnitY, 20, out _));       // the back of the roof
            }
        Assert.True(Physics.CastRay(new(-9, 3, 0.3f), new(1, -0.2f, 0.1f), 30, out var far) && far.Shape.Name == "Land");
    }

    public static TheoryData<float, bool> Sizes => new() { { 0.02f, false }, { 0.04f, true }, { 0.3f, false }, { 0.3f, true } };

    [Theory, MemberData(nameof(Sizes))]
    public void Nothing_falls_through_the_land(float size, bool isBall)
    {
        Land((x, z) => 0.5f * MathF.Sin(x * 0.7f) + 0.3f * MathF.Cos(z));
        var dice = new Dice(3);
        var fallen = Enumerable.Range(0, 40).Select(i => Put("Thing", new(dice.Range(-7f, 7), 3 + i * 0.2f, dice.Range(-7f, 7)),
            isBall ? new SphereShape { Radius = size / 2 } : new BoxShape { Size = new(size) },
            new Body { Velocity = new(0, i % 4 == 0 ? -60 : 0, 0), AngularDamping = 2 })).ToList();
        game.Seconds(5);
        var land = Terrain.All[0];
        foreach (var thing in fallen)
        {
            var above = thing.Position.Y - land.HeightAt(thing.Position);
            Assert.True(!land.Contains(thing.Position) || above > size / 2 - 0.03f && above < size * 3 + 0.02f, $"{above} above the land at {thing.Position}");
        }
    }

    [Theory, InlineData(0.05f), InlineData(0.15f)]
    public void Nothing_falls_through_a_thin_board(float size)
    {
        Put("Board", default, new BoxShape { Size = new(10, 0.02f, 10) });
        var dice = new Dice(2);
        var fallen = Enumerable.Range(0, 40).Select(i => Put("Thing", new(dice.Range(-4f, 4), 1 + i * 0.05f, dice.Range(-4f, 4)),
            new BoxShape { Size = new(size) }, new Body { Velocity = new(0, i % 4 == 0 ? -15 : 0, 0) })).ToList();
        game.Seconds(3);
        Assert.DoesNotContain(fallen, thing => thing.Position.Y < -0.2f && thing.Position.Flat.Length() < 5);
    }

    [Fact]
    public void Things_fall_rest_and_sleep()
    {
        Floor();
        var crate = Put("Crate", new(0, 2, 0), new BoxShape { Size = new(0.4f), Center = new(0, 0.2f, 0) }, new Body());
        var watch = crate.Add<Witness>();
        game.Seconds(0.5f);
        Assert.InRange(crate.Position.Y, 0.6f, 0.95f);      // half a second of free fall
        game.Seconds(4);
        Assert.InRange(crate.Position.Y, -0.012f, 0.01f);
        Assert.True(crate.Up.Y > 0.999f);
        Assert.True(crate.Need<Body>().IsAsleep);
        Assert.Equal(["touched Floor"], watch.Seen);
        Assert.InRange(watch.Last.Velocity.Y, 5, 7);
        Assert.True(watch.Last.Points[0].Normal.Y > 0.99f && MathF.Abs(watch.Last.Points[0].Point.Y) < 0.05f);

        Scenes.FindObject("Floor")!.Destroy();
        game.Seconds(0.5f);
        Assert.True(crate.Position.Y < -0.5f);
    }

    [Fact]
    public void Triggers_see_who_moves_and_who_sleeps()
    {
        Floor();
        var zone = Put("Zone", new(0, 0.5f, 0), new BoxShape { Size = Vector3.One, IsTrigger = true });
        var watch = zone.Add<Witness>();
        var ball = Put("Ball", new(0, 2, 0), new SphereShape { Radius = 0.1f }, new Body { AngularDamping = 5 });
        var guest = ball.Add<Witness>();
        game.Seconds(4);
        Assert.True(ball.Need<Body>().IsAsleep);
        Assert.Equal(["entered Ball", "inside Ball"], watch.Seen);
        Assert.Equal(["entered Zone", "inside Zone", "touched Floor"], guest.Seen.Order());

        zone.Position += new Vector3(3, 0, 0);              // from over the sleeper
        game.Frames(2);
        Assert.Equal("left Ball", watch.Seen[^1]);
        zone.Position -= new Vector3(3, 0, 0);
        game.Frames(2);
        Assert.Equal(["entered Ball"], watch.Seen[3..4]);
        ball.Destroy();
        game.Frames(2);
        Assert.Equal("left Ball", watch.Seen[^1]);
    }

    [Fact]
    public void Ignored_pairs_pass_through_each_other_also_when_they_touch()
    {
        var floor = Floor().Need<Shape>();
        var box = Put("Box", new(0, 0.25f, 0), new BoxShape { Size = new(0.5f) }, new Body());
        game.Seconds(2);
        Assert.InRange(box.Position.Y, 0.2f, 0.3f);
        Physics.Ignore(box.Need<Shape>(), floor);
        game.Seconds(0.5f);
        Assert.True(box.Position.Y < -0.5f);
    }

    [Fact]
    public void Kinematic_bodies_arrive_exactly_and_push()
    {
        Floor();
        var ram = Put("Ram", new(0, 0.5f, 0), new BoxShape { Size = Vector3.One }, new Body { IsKinematic = true });
        var box = Put("Box", new(1, 0.25f, 0), new BoxShape { Size = new(0.5f) }, new Body());
        game.Seconds(2);
        for (var i = 1; i <= 50; i++)
        {
            ram.Need<Body>().MoveTo(new(i * 0.02f, 0.5f, 0));
            game.Frames();
        }
        Assert.Equal(new(1, 0.5f, 0), ram.Position);
        Assert.InRange(box.Position.X, 1.7f, 2.2f);
        game.Seconds(1);
        Assert.Equal(new(1, 0.5f, 0), ram.Position);
    }

    [Fact]
    public void Smooth_bodies_are_drawn_between_steps_and_teleport_at_once()
    {
        var ball = Put("Ball", default, new SphereShape { Radius = 0.1f }, new Body { IsSmooth = true, HasGravity = false, Velocity = new(1, 0, 0) });
        var body = ball.Need<Body>();
        game.Frames(10, 0.02f);
        game.Frames(1, 0.01f);
        Assert.Equal(0.2f, body.Position.X, 0.001f);
        Assert.Equal(0.19f, ball.Position.X, 0.001f);       // half way from the step before
        ball.Rotation = Rotation.About(Vector3.UnitY, 90);  // a look round does not stop him
        game.Frames(1, 0.005f);
        Assert.Equal(0.195f, ball.Position.X, 0.001f);
        Assert.Equal(90, Rotation.Angle(ball.Rotation, Quaternion.Identity), 0.1f);
        ball.Position = new(5, 0, 0);
        game.Frames(1, 0.001f);
        Assert.Equal(5, ball.Position.X, 0.001f);
    }

    [Fact]
    public void A_bounce_spins_nothing_faster_than_it_may_spin()
    {
        Land((_, _) => 0);
        var thrown = Put("Potato", new(0, 1, 0), new SphereShape { Radius = 0.1f }, new Body { Velocity = new(9, -3, 0), IsFast = true });
        for (var frame = 0; frame < 100; frame++)
        {
            var was = thrown.Rotation;
            game.Frames(1, 0.02f);
            Assert.InRange(Rotation.Angle(was, thrown.Rotation), 0, 18.5f);     // 16 rad/s
        }
        Assert.True(thrown.Position.X > 3);
    }

    [Fact]
    public void A_players_capsule_slides_along_walls_and_keeps_out_of_them()
    {
        Land((_, _) => 0);
        Put("Wall", new(0, 1, 1.52f), new BoxShape { Size = new(30, 2, 0.04f) });
        var player = Put("Player", new(-5, 0, 1.1f), new CapsuleShape { Radius = 0.3f, Height = 1.3f, Center = new(0, 0.65f, 0), Friction = 0 },
            new Body { Locks = BodyLock.Turn });
        for (var i = 0; i < 100; i++)
        {
            player.Need<Body>().Velocity = player.Need<Body>().Velocity with { X = 2, Z = 2 };
            game.Frames();
        }
        Assert.InRange(player.Position.X, -1.15f, -0.85f);
        Assert.InRange(player.Position.Z, 1.1f, 1.22f);
        Assert.InRange(player.Position.Y, -0.015f, 0.01f);
    }

    [Theory, InlineData(0.02f), InlineData(0.04f), InlineData(0.1f)]
    public void Nobody_is_pushed_through_a_wall(float frame)
    {
        Floor();
        Put("Wall", new(0, 1, 2), new BoxShape { Size = new(30, 2, 0.1f) });
        Put("Left side", new(-0.5f, 1, 0), new BoxShape { Size = new(0.1f, 2, 4) });
        Put("Right side", new(0.5f, 1, 0), new BoxShape { Size = new(0.1f, 2, 4) });
        var player = Put("Player", default, new CapsuleShape { Radius = 0.3f, Height = 1.3f, Center = new(0, 0.65f, 0), Friction = 0 },
            new Body { Locks = BodyLock.Turn, StaysOutOfWalls = true });
        var giant = Put("Giant", new(0.1f, 0, -4), new CapsuleShape { Radius = 1.5f, Height = 6, Center = new(0, 3, 0) }, new Body { IsKinematic = true });
        while (giant.Position.Z < 6)
        {
            giant.Position += Vector3.UnitZ * 3 * frame;
            game.Frames(1, frame);
            Assert.True(player.Position.Z < 1.95f);
        }
        player.Position = new(0, 0, 4);
        game.Frames(5);
        Assert.InRange(player.Position.Z, 2, 6);
    }

    [Fact]
    public void A_rope_tows_a_sled_that_stops_when_it_hangs_loose()
    {
        Floor();
        var hand = Put("Hand", new(0, 1, 0), new Body { IsKinematic = true });
        var sled = Put("Sled", new(0, 0.1f, -1.5f), new BoxShape { Size = new(0.5f, 0.2f, 1), Friction = 0.3f }, new Body { Mass = 2, Locks = BodyLock.TurnX | BodyLock.TurnZ });
        sled.Add(new Rope { To = hand.Need<Body>(), Anchor = new(0, 0, 0.5f), MaxLength = 1.5f });
        for (var i = 1; i <= 150; i++)
        {
            hand.Need<Body>().MoveTo(new(0, 1, i * 0.04f));
            game.Frames();
        }
        Assert.InRange(sled.Position.Z, 3, 5.2f);
        game.Seconds(3);
        Assert.InRange(Vector3.Distance(sled.PointToWorld(new(0, 0, 0.5f)), hand.Position), 0.9f, 1.6f);
        Assert.True(sled.Need<Body>().Velocity.Length() < 0.1f);
    }

    [Fact]
    public void Overlaps_tell_the_way_out()
    {
        var box = Put("Box", default, new BoxShape { Size = Vector3.One }).Need<Shape>();
        var ball = Put("Ball", new(9, 0, 0), new SphereShape { Radius = 0.5f }).Need<Shape>();
        Assert.True(Physics.Overlaps(ball, new(0.8f, 0, 0), Quaternion.Identity, box, default, Quaternion.Identity, out var away, out var depth));
        Assert.True(Vector3.Dot(away, Vector3.UnitX) > 0.999f);
        Assert.Equal(0.2f, depth, 0.001f);
        Assert.False(Physics.Overlaps(ball, new(1.1f, 0, 0), Quaternion.Identity, box, default, Quaternion.Identity, out _, out _));
        var land = Land((_, _) => -3).Need<Shape>();
        Assert.True(Physics.Overlaps(ball, new(0, -2.6f, 0), Quaternion.Identity, land, default, Quaternion.Identity, out away, out depth));
        Assert.Equal((Vector3.UnitY, 0.1f), (away, MathF.Round(depth, 3)));
        Assert.Equal(1, Physics.OverlapSphere(new(0.9f, 0, 0), 0.5f).Length);
        Assert.Equal(new(0.5f, 0.2f, 0), box.Closest(new(2, 0.2f, 0)));
    }
}
