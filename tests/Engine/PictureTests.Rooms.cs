namespace Zumel.Tests;

/// <summary>Rooms with their light baked in, and what is in them.</summary>
public partial class PictureTests
{
    [Theory]
    [InlineData(0.06f, true)]
    [InlineData(0.5f, false)]
    public void A_wall_is_dark_round_what_hangs_flat_on_it_and_not_round_what_is_as_thick_as_wide(float thickness, bool darkens)
    {
        using var game = new TestGame(small);
        Quality.Current = Quality.Current with { Effects = false };
        Scenes.Active.Create("room").Add(new RoomLight { Area = new(default, new(6)), Ambient = new Vector3[7 * 7 * 7 * 6] });
        Box(new(0, 0, 3.1f), new(9, 9, 0.2f), new("baked") { Color = Color.Hex("606060") });
        var thing = Box(new(0, 0, 3 - thickness / 2), new(0.5f, 0.5f, thickness), new());
        Eye(default, Vector3.Forward).FieldOfView = 20;
        game.Seconds(0.3f);                     // it comes on softly
        var beside = LightAt(new(0.38f, 0, 3));
        thing.IsHidden = true;
        game.Frames(2);
        var bare = LightAt(new(0.38f, 0, 3));
        Assert.True(darkens ? beside < bare - 15 : MathF.Abs(beside - bare) < 3, $"beside it {beside}, without it {bare}");
    }

    [Theory]
    [InlineData(0, -1, 1.5f)]                   // it stands in the room below
    [InlineData(1.92f, 0.8f, 3)]               // the body of a car, over its wheels
    public void What_does_not_stand_on_the_floor_does_not_cut_up_the_patch_under_a_thing(float x, float y, float width)
    {
        using var game = new TestGame(small);
        Quality.Current = Quality.Current with { Effects = false };
        Scenes.Active.Create("room").Add(new RoomLight { Area = new(new(0, 3, 0), new(6)), Ambient = new Vector3[7 * 7 * 7 * 6] });
        Box(new(0, -0.1f, 0), new(9, 0.2f, 9), new("baked") { Color = Color.Hex("606060") });
        var thing = Box(new(0, 0.3f, 0), new(0.6f), new());
        var other = Box(new(x, y, 0), new(width, 0.7f, width), new());
        Eye(new(0, 2.5f, -2), new Vector3(0, -2.5f, 2).Normalized).FieldOfView = 40;
        var beside = new Vector3(0.4f, 0, 0);
        game.Seconds(0.3f);
        var dark = LightAt(beside);
        other.IsHidden = true;
        game.Frames(2);
        Assert.Equal(dark, LightAt(beside), 2f);
        thing.IsHidden = true;
        game.Frames(2);
        Assert.InRange(LightAt(beside), dark + 15, 255);
    }

    [Fact]
    public void What_goes_into_another_room_passes_over_into_its_light_but_is_in_it_at_once_where_nobody_saw_it_go()
    {
        using var game = new TestGame(small);
        foreach (var (x, ambient, lamp) in new[] { (-5, 0.02f, 1), (5, 0.1f, 4) })
        {
            var room = Scenes.Active.Create("room").Add(new RoomLight { Area = new(new(x, 0, 0), new(9.8f)), Ambient = new Vector3[11 * 11 * 11 * 6] });
            Array.Fill(room.Ambient, new(ambient));
            Scenes.Active.Create("lamp").Add(new Light { Kind = LightKind.Point, Intensity = lamp, Range = 9 }).Object.Position = new(x, 0, -2);
        }
        var thing = Box(new(-1, 0, 3), new(1), new());
        var eye = Eye(default, Vector3.Forward).Object;
        var dark = LightIn(-1, frames: 1);
        Assert.Equal(dark, LightIn(-1, frames: 20), 1f);
        Assert.InRange(LightIn(1, frames: 10), dark + 10, dark + 60);
        var bright = LightIn(1, frames: 150);
        Assert.True(bright > dark + 70, $"{dark} and {bright}");
        for (var i = 0; i < 12; i++) Assert.InRange(LightIn(i % 2 * 2 - 1, frames: 3), dark, bright);     // to and fro, before it has passed over

        thing.IsHidden = true;
        game.Frames();
        thing.IsHidden = false;
        Assert.Equal(dark, LightIn(-1, frames: 1), 1f);
        eye.Position = new(0, 0, -4.5f);
        Assert.Equal(bright, LightIn(1, frames: 1), 1f);

        float LightIn(float x, int frames)
        {
            thing.Object.Position = new(x, 0, 3);
            game.Frames(frames);
            return LightAt(new(x, 0, 2.5f));
        }
    }

    [Fact]
    public void The_shade_on_a_wall_behind_a_thing_close_to_the_eye_shows_no_pattern()
    {
        const int apart = 4;                    // pixels
        using var game = new TestGame(new() { Width = 640, Height = 360 });
        Sky.Mood = Sky.Mood with { Sun = default, Fill = default, Snow = default, Lit = default, Fog = default, LowFog = default };
        Quality.Current = Quality.Current with { Samples = 0 };
        Box(new(0, 0, 1.5f), new(9, 9, 0.1f), new());
        Box(new(0, 0, 1.33f), new(0.1f, 0.6f, 0.04f), new() { Color = Color.Black });
        Eye(default, Vector3.Forward);
        game.Frames(2);
        var pixels = Snapshot.Take();
        var beside = from x in Enumerable.Range(340, 60) from y in Enumerable.Range(100, 160) select (x, y);
        Assert.InRange(beside.Max(at => Roughness(at.x, at.y)), 0, 2.25f);
        Assert.True(Green(345, 180) < Green(600, 180) - 3, "It is shaded at all.");

        int Green(int x, int y) => pixels[(y * Screen.Width + x) * 4 + 1];
        float Roughness(int x, int y) =>
            MathF.Abs(Green(x, y) - (Green(x - apart, y) + Green(x + apart, y) + Green(x, y - apart) + Green(x, y + apart)) / 4f);
    }
}
