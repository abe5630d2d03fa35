using Zumel.Tests.Interface;

namespace Zumel.Tests;

public class HudTests
{
    private static readonly (int Width, int Height)[] windows = [(1280, 720), (2560, 1440), (1024, 768), (800, 800), (1900, 640)];

    // With all that can be on it at once: keys in words or buttons, a notice or the hint, and the window pulled about meanwhile.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nothing_on_the_screen_covers_anything_else(bool touch)
    {
        using var yard = new Yard(touch: touch);
        yard.Boy.Object.Position = Yard.Meadow;
        yard.Give("firewood", 12);
        yard.Give("snowball", 4);
        yard.Game.Seconds(0.5f);
        yard.Pockets.ShowSnowballHint();
        var faults = new List<string>();
        foreach (var notice in new[] { "", "Дрова: можно нести только 12" })
            foreach (var language in new[] { LangController.Language.Rus, LangController.Language.German })
                foreach (var (width, height) in windows)
                {
                    Scenes.Find<LangController>()!.ChangeLanguage(language);
                    yard.Pockets.ShowNotice(notice, 1);
                    yard.Game.Resize(width, height);
                    yard.Game.Frames(4);
                    faults.AddRange(Pages.Faults(language).Concat(Overlaps()).Select(fault => $"{language}, {width} x {height}: {fault}"));
                }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void A_key_presses_its_button_while_that_can_be_used_and_then_does_nothing_else()
    {
        using var yard = new Yard(Yard.Meadow);
        var button = Ui.Create<Button>(yard.Pockets.hud!.safeArea.Object, "Skip");
        var clicks = 0;
        button.Clicked.Add(() => clicks++);
        button.Object.Add<EButton>();
        var hammer = yard.Lay("hammer", yard.Eye + yard.Boy.cameraTransform!.Forward * 1.5f);
        yard.LookAt(hammer.Below<Shape>()!.Bounds.Center);
        yard.Game.Press(Key.E);
        Assert.Equal((1, 0), (clicks, yard.Pockets.CountItem("hammer")));
        button.IsUsable = false;
        yard.Game.Press(Key.E);
        Assert.Equal((1, 1), (clicks, yard.Pockets.CountItem("hammer")));
    }

    private static IEnumerable<string> Overlaps()
    {
        var panels = Scenes.FindAll<WinterPanelGraphic>()
            .Where(panel => panel.Canvas is { IsEnabled: true } && panel.Above<UiGroup>() is not { Alpha: < 0.5f }).ToList();
        return from one in panels
               from other in panels.Skip(panels.IndexOf(one) + 1)
               let a = one.Rect.Screen
               let b = other.Rect.Screen
               where !other.Object.IsBelow(one.Object.Parent!) && !one.Object.IsBelow(other.Object.Parent!)
                   && a.X < b.X + b.Width && b.X < a.X + a.Width && a.Y < b.Y + b.Height && b.Y < a.Y + a.Height
               select $"{one.Object.Parent!.Name} and {other.Object.Parent!.Name} overlap";
    }
}
