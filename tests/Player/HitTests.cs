using Zumel.World;

namespace Zumel.Tests;

/// <summary>Thrown by hand at the father himself.</summary>
public sealed class HitTests : FatherTests
{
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
}
