namespace Zumel.Interface;

/// <summary>The frame-rate buttons of a settings page: "FPS 30" and so on.</summary>
public class FrameRateSelector : Component
{
    private const string ButtonName = "FPS ";

    private (Button Button, int Rate)[] buttons = [];

    public static FrameRateSelector Bind(SceneObject page)
    {
        var selector = page.GetOrAdd<FrameRateSelector>();
        selector.Configure();
        return selector;
    }

    private void Configure()
    {
        if (buttons.Length > 0) return;
        buttons =
        [
            .. from button in this.AllBelow<Button>(inactiveToo: true)
               where button.Name.StartsWith(ButtonName) && int.TryParse(button.Name.AsSpan(ButtonName.Length), out _)
               let rate = int.Parse(button.Name.AsSpan(ButtonName.Length))
               orderby rate
               select (button, rate)
        ];
        foreach (var (button, rate) in buttons) button.Clicked.Add(() => FrameRateSettings.Select(rate));
        Refresh();
    }

    protected override void Enabled()
    {
        FrameRateSettings.Changed.Add(Refresh);
        Configure();
        Refresh();
    }

    protected override void Disabled() => FrameRateSettings.Changed.Remove(Refresh);

    private void Refresh()
    {
        foreach (var (button, rate) in buttons)
            WinterMenuLayout.SelectChoice(button, button.Below<Label>(inactiveToo: true), rate == FrameRateSettings.Selected);
    }
}
