namespace Zumel.Tests;

public class MathsTests
{
    private static void Near(Vector3 expected, Vector3 actual, float within = 1e-4f) =>
        Assert.True(Vector3.Distance(expected, actual) <= within, $"{actual}, not {expected}");

    [Theory]
    [InlineData(90, 0, 0, 0, -1, 0)]            // positive x looks down
    [InlineData(0, 90, 0, 1, 0, 0)]             // positive y turns right
    [InlineData(-30, 180, 50, 0, 0.5f, -0.8660254f)]
    public void Angles_turn_forward(float x, float y, float z, float toX, float toY, float toZ)
    {
        var turn = Rotation.Euler(x, y, z);
        Near(new(toX, toY, toZ), turn * Vector3.Forward);
        Near(new(toX, toY, toZ), Rotation.Look(new(toX, toY, toZ)) * Vector3.Forward);
    }

    [Fact]
    public void Turns_keep_what_they_promise_whatever_they_are_given()
    {
        var dice = new Dice(3);
        for (var i = 0; i < 2000; i++)
        {
            var (turn, other) = (dice.Rotation(), dice.Rotation());
            var angles = Rotation.Angles(turn);
            Assert.True(Rotation.Angle(turn, Rotation.Euler(angles.X, angles.Y, angles.Z)) < 0.1f);
            Assert.Equal(MathF.Max(0, Rotation.Angle(turn, other) - 20), Rotation.Angle(Rotation.Towards(turn, other, 20), other), 0.1f);

            var (from, to) = (dice.OnSphere(), dice.OnSphere());
            Near(to, Rotation.Between(from, to) * from);
            var axis = Vector3.Cross(from, to).Normalized;
            Near(to, Rotation.About(axis, Rotation.SignedAngle(from, to, axis)) * from, 1e-3f);
            Near(from, Rotation.Look(from, to) * Vector3.Forward);
            Assert.True(Vector3.Dot(Rotation.Look(from, to) * Vector3.Up, to) >= 0);
        }
    }

    [Fact]
    public void What_has_no_direction_is_no_turn()
    {
        Assert.Equal(Quaternion.Identity, Rotation.Look(default));
        Assert.Equal(Quaternion.Identity, Rotation.Between(default, Vector3.Up));
        Assert.Equal(Vector3.Zero, new Vector3(1e-7f).Normalized);
        Near(Vector3.One, default(Quaternion) * Vector3.One);
        Near(-Vector3.Up, Rotation.Between(Vector3.Up, -Vector3.Up) * Vector3.Up);
        Near(Vector3.Up, Rotation.Look(Vector3.Up) * Vector3.Forward);
        Assert.True(Rotation.Angle(Rotation.Euler(90, 70, 0), Rotation.Euler(90, Rotation.Angles(Rotation.Euler(90, 70, 0)).Y, 0)) < 0.1f);
    }

    [Theory]
    [InlineData(350, 10, 20)]
    [InlineData(10, 350, -20)]
    [InlineData(0, -900, -180)]
    public void Angles_take_the_shorter_way(float from, float to, float way) => Assert.Equal(way, Maths.AngleTo(from, to), 0.001f);

    [Theory]
    [InlineData(0.02f)]
    [InlineData(0.1f)]
    public void Damped_motion_arrives_without_running_past(float delta)
    {
        using var game = new TestGame(new() { Draws = false });
        var (place, speed, fastest) = (0f, 0f, 0f);
        for (var time = 0f; time < 2; time += delta)
        {
            game.Frames(1, delta);
            var next = Maths.Damp(place, 10, ref speed, 0.3f, maxSpeed: 20);
            fastest = MathF.Max(fastest, (next - place) / delta);
            Assert.InRange(next, place, 10);
            place = next;
        }
        Assert.Equal(10, place, 0.01f);
        Assert.InRange(fastest, 10, 20.1f);
    }

    [Fact]
    public void Whoever_turns_does_not_swing_past_after_a_long_frame()
    {
        for (var angle = 20f; angle < 170; angle += 7)
        {
            var (facing, turning, arrived) = (Quaternion.Identity, new Turning(), false);
            for (var i = 0; i < 300; i++)
            {
                var goal = Rotation.Euler(0, angle + 0.01f * MathF.Sin(i), 0);
                var left = Rotation.Angle(facing, goal);
                facing = turning.Towards(facing, goal, fastest: 240, delay: 0.06f, seconds: left is > 2 and < 12 ? 0.1f : 1 / 144f);
                arrived |= Rotation.Angle(facing, goal) < 0.1f;
                Assert.True(!arrived || Rotation.Angle(facing, goal) < 0.5f, $"{angle} at {i}: {Rotation.Angle(facing, goal)}");
            }
            Assert.True(arrived);
        }
    }

    [Fact]
    public void Curves_go_through_their_points()
    {
        var straight = new Curve((1, 10), (3, 30), (2, 0));
        Assert.Equal([10, 5, 0, 15, 30], new[] { 0, 1.5f, 2, 2.5f, 9 }.Select(straight.At));
        var soft = new Curve();
        soft.Add(0, 0, 0, 0);
        soft.Add(1, 1, 0, 0);
        Assert.Equal(Maths.Smooth(0.2f), soft.At(0.2f), 1e-6f);
        Assert.Equal(0.5f, new Gradient((0, Color.Black), (2, Color.White)).At(1).G);
        Assert.Equal(new Color(1, 0.2f, 0, 0.4f), Color.Hex("#ff330066"));
    }

    [Fact]
    public void Noise_is_smooth_and_fills_its_range()
    {
        var (low, high, sum, step) = (1f, 0f, 0f, 0f);
        for (var i = 0; i < 100_000; i++)
        {
            var (x, y) = (i * 0.013f - 300, i * 0.0071f);
            var value = Maths.Noise(x, y);
            (low, high, sum) = (MathF.Min(low, value), MathF.Max(high, value), sum + value);
            step = MathF.Max(step, MathF.Abs(Maths.Noise(x + 0.001f, y) - value));
        }
        Assert.InRange(sum / 100_000, 0.45f, 0.55f);
        Assert.True(low is >= 0 and < 0.1f && high is > 0.9f and <= 1 && step < 0.005f, $"{low} {high} {step}");
    }

    [Fact]
    public void A_ray_meets_a_box_from_outside_and_inside()
    {
        var box = new Bounds(Vector3.One, Vector3.One * 2);
        Assert.True(box.Hit(new(new(-3, 1, 1), Vector3.Right), out var distance) && distance == 3);
        Assert.True(box.Hit(new(Vector3.One, Vector3.Up), out distance) && distance == 0);
        Assert.False(box.Hit(new(new(-3, 1, 1), -Vector3.Right), out _));
        Assert.False(box.Hit(new(new(-3, 3, 1), Vector3.Right), out _));
    }
}
