namespace DynamicSnowSystem;

/// <summary>One line of help in the upper left corner.</summary>
public class SnowDemoHud : Component
{
    private const string Help = "W/S move, A/D turn, Left Mouse shovel snow";
    private static readonly Vector2 upperLeft = new(0, 1);

    public string text = Help;

    protected override void FirstFrame()
    {
        Object.GetOrAdd<Canvas>();
        var box = Ui.Create<Picture>(Object, "Box");
        box.Color = new(0.08f, 0.11f, 0.14f, 0.92f);
        box.Rect.Pin(upperLeft, new(18, -18), new(360, 44));

        var line = Ui.Create<Label>(Object, "Help");
        line.Rect.Pin(upperLeft, new(32, -30), new(330, 24));
        line.Font = UiTypography.Font;
        line.FontSize = 15;
        line.MinFontSize = 11;
        line.Wraps = false;
        line.Color = Color.White;
        line.Text = text;
        if (text == Help) line.Object.Add(new LocalizedText { textID = "snow_test_help" });
    }
}
