namespace Zumel.Tests.Winter;

public class SoftMaskTests
{
    /// <summary>Shovelled, snowed over and shovelled again: no trace of the first time may stay.</summary>
    [Fact]
    public void Edge_is_soft_and_leaves_nothing_behind()
    {
        const int size = PathSnowGrid.Size;
        var mask = new SoftMask("snow", isWhite: true);
        byte Red(int column, int row) => mask.Picture.Pixels[4 * (row * size + column)];
        void Paint(bool white)
        {
            for (var row = 5; row < 20; row++)
                for (var column = 5; column < 20; column++) mask.Paint(row * size + column, white);
        }

        Paint(false);
        Paint(false);
        Assert.Equal(0, Red(10, 10));
        Assert.InRange(Red(19, 10), 60, 100);
        Assert.InRange(Red(20, 10), 155, 195);
        Assert.Equal(255, Red(22, 10));

        Paint(true);
        Assert.All(Enumerable.Range(0, 25), column => Assert.Equal(255, Red(column, 10)));
    }
}
