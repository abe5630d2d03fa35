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
}
