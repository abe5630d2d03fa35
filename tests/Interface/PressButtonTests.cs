/*
 * Tests when a menu button acts and which of two neighbours a touch belongs to. The constructor
 * puts two grouped buttons on a page and records the name of the clicked one; Stroke plays a
 * press, a drag and a release. A click comes only some time after the release, so the tests let
 * time pass before they look at the list.
 */
namespace Zumel.Tests.Interface;

public sealed class PressButtonTests : IDisposable
{
    private readonly TestGame game = new(new() { Draws = false });
    private readonly MenuPressButton left, right;
    private readonly List<string> clicks = [];

    public PressButtonTests()
    {
        var page = Scenes.Active.Create("Page").Add<Canvas>();
        (left, right) = (WinterMenuLayout.Button("left", page, "", -30, 100, 40, 40), WinterMenuLayout.Button("right", page, "", 30, 100, 40, 40));
        WinterMenuLayout.Group(left, right);
        foreach (var button in new[] { left, right }) button.Clicked.Add(() => clicks.Add(button.Name));
        game.Frames();
    }

    public void Dispose() => game.Dispose();

    /// <summary>Down at the first place, up at the last; in pixels right of the middle of the left button.</summary>
    private void Stroke(params float[] places)
    {
        // The button is held from the first place on, so the later places are a drag and not new
        // presses.
        foreach (var x in places)
        {
            game.PointAt(left.Rect.Screen.Center + new Vector2(x, 0));
            game.Hold(Key.MouseLeft);
            game.Frames();
        }
        game.Release(Key.MouseLeft);
        game.Frames();
    }

    [Fact]
    public void It_acts_when_it_has_come_back_up_and_not_twice_in_a_hurry()
    {
        // Nothing may have happened 0.08 seconds after the release. The second stroke follows 0.08
        // seconds later and must not add a click of its own.
        Stroke(0);
        game.Seconds(0.08f);
        Assert.Empty(clicks);
        game.Seconds(0.08f);
        Stroke(0);
        game.Seconds(0.5f);
        Assert.Single(clicks);

        Stroke(0);
        // Focus is lost before the click is due, and that cancels it.
        game.Focus(false);
        game.Seconds(0.5f);
        Assert.Single(clicks);
    }

    /// <summary>
    /// The centres are 60 pixels apart and each button reaches 20 to either side. So 26 and 34 both
    /// lie in the gap: 26 is nearer to the left one, 34 is only 26 from the right one.
    /// </summary>
    [Theory]
    [InlineData("", 0f, -200f)]
    [InlineData("left", 0f, -200f, 0f)]
    [InlineData("left", -65f)]                  // where an icon may stand
    [InlineData("left", 26f)]
    [InlineData("right", 34f)]
    public void A_touch_goes_to_the_nearest_and_only_when_it_ends_there(string clicked, params float[] places)
    {
        Stroke(places);
        game.Seconds(0.2f);
        Assert.Equal(clicked, string.Concat(clicks));
    }
}
