using Zumel.World;

namespace Zumel.Tests;

/// <summary>Thrown by hand at the father himself.</summary>
public sealed class HitTests : FatherTests
{
    private const float Speed = 18;             // m/s

    // What is thrown, from how far, and what of it is written down.
    [Theory]
    [InlineData("snowball", 16.5f, "snow_sniper", "snow_hit")]
    [InlineData("snowball", 8, "snow_hit", null)]
    [InlineData("cabbage", 7, "heavy_hit", null)]
    public void He_feels_what_the_boy_throws_at_him(string id, float distance, string flag, string? alsoFlag)
    {
        Begin();
        PutFatherInTheYard(new(-10.5f, 0, 2));
        PutBoy(new(-10.5f, 0.1f, 2 + distance));
        var pockets = Boy.Need<PlayerInventory>();
        Assert.True(pockets.TryGrantStack(ItemObjects.Template(id), 5, 7));
        for (var thrown = 0; thrown < 5 && !Has(flag); thrown++)
        {
            Aim(Dad.Body.Position + Vector3.UnitY * 1.6f);
            Game.Press(Key.MouseLeft);
            Game.Seconds(1.4f);
        }
        Assert.True(Has(flag), $"{Dad.Body.Position} {Dad.State}");
        Assert.True(alsoFlag == null || Has(alsoFlag));
        Assert.Equal(flag == "snow_sniper" || alsoFlag == "snow_sniper", Has("snow_sniper"));
        Assert.True(Dad.aggressionBusy || Dad.aggressive);
    }

    private static bool Has(string flag) => AchievementProgressManager.HasFlag(AchievementProgressManager.FlagKey(flag));

    /// <summary>High enough that it falls onto the place.</summary>
    private void Aim(Vector3 place)
    {
        Game.Frames();
        var way = place - Boy.cameraTransform!.Position;
        var (away, pull) = (way.Flat.Length(), 9.81f / (2 * Speed * Speed));
        var drop = pull * away * away;
        var slope = (away - MathF.Sqrt(MathF.Max(0, away * away - 4 * drop * (drop + way.Y)))) / (2 * drop);
        Yard.Turn(Game, Rotation.Angles(Rotation.Look(way.Flat)).Y, MathF.Atan(slope) * 180 / MathF.PI);
        Game.Frames(2);
    }
}
