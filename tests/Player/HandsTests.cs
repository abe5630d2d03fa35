namespace Zumel.Tests;

public sealed class HandsTests : FatherTests
{
    private protected override GameOptions Options => new() { Width = 320, Height = 180 };

    /// <summary>His bucket reaches through the wall that he leans on, and what is behind a wall is not drawn.</summary>
    [Fact]
    public void Nose_to_a_wall_he_still_sees_his_hands()
    {
        Begin();
        Boy.Need<PlayerInventory>().TryGrantStack(World.ItemObjects.Template("well_bucket_empty"), 1, 1);
        PutBoy(new(0, 0, -14));                 // in the hall
        Yard.Turn(Game, 0, 0);
        Game.Hold(Key.W);
        Game.Seconds(2.3f);
        Game.Draws = true;
        Game.Frames(2);

        var sleeve = 0;                         // in the lowest quarter; above it hangs the wallpaper
        var picture = Snapshot.Take();          // the lowest row comes first
        for (var i = 0; i < picture.Length / 4; i += 4)
            if (picture[i] > 110 && picture[i + 1] < 80 && picture[i + 2] < 80) sleeve++;
        Assert.True(sleeve > 1000, $"{sleeve} red pixels");
    }
}
