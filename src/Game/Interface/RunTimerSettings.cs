namespace Zumel.Interface;

/// <summary>
/// The row of a settings page that shows or hides the clock of a run; on the wide page also the one that lets the stick
/// come to the thumb.
/// </summary>
public class RunTimerSettings : Component
{
    private Label? label, value, stickLabel, stickValue;
    private MenuPressButton? choice, stickChoice;
    private LangController.Language? language;

    public static RunTimerSettings Install(SceneObject page)
    {
        var settings = page.GetOrAdd<RunTimerSettings>();
        settings.BuildOrBind();
        return settings;
    }

    protected override void Enabled()
    {
        RunTimerPreference.Changed.Add(Refresh);
        BuildOrBind();
    }

    protected override void Disabled() => RunTimerPreference.Changed.Remove(Refresh);

    protected override void Frame()
    {
        if (LangController.instance is { } texts && texts.currLang != language) Refresh();
    }

    private void BuildOrBind()
    {
        if (choice == null)
        {
            var card = Object.Find("Run Timer Card");
            if (card == null && Object.Child("Mobile Settings Panel") is { } panel) card = BuildWide(panel);
            card ??= BuildSimple();
            label = card.Child("Timer label")!.Get<Label>();
            choice = card.Child("Timer visibility")!.Get<MenuPressButton>();
            value = choice!.Below<Label>(inactiveToo: true);
            stickChoice = card.Child("Dynamic joystick")?.Get<MenuPressButton>();
            stickLabel = card.Child("Joystick label")?.Get<Label>();
            stickValue = stickChoice?.Below<Label>(inactiveToo: true);
            choice.Clicked.Add(() => RunTimerPreference.SetVisible(!RunTimerPreference.Visible));
            stickChoice?.Clicked.Add(ToggleStick);
        }
        Refresh();
    }

    private SceneObject BuildSimple()
    {
        var card = WinterMenuLayout.Rect("Run Timer Card", Object.Find("Frame Rate Card")?.Parent ?? Object);
        WinterMenuLayout.Place(card, 0, 480, 500, 46);
        WinterMenuLayout.Icon("Timer icon", card, WinterIcon.Timer, -236, 11, 23, 23);
        WinterMenuLayout.Label("Timer label", card, "", -34, 0, 340, 46, 19, Color.White, Align.Left);
        WinterMenuLayout.Button("Timer visibility", card, "", 192, 0, 116, 46).Below<Label>(inactiveToo: true)!.FontSize = 19;
        return card.Object;
    }

    private static SceneObject BuildWide(SceneObject panel)
    {
        var card = Box(WinterMenuLayout.Rect("Run Timer Card", panel), 0, 680, 1560, 88);
        Box(WinterMenuLayout.Icon("Timer icon", card, WinterIcon.Timer, 0, 0, 56, 56).Rect, 58, 13, 56, 56);
        Box(WinterMenuLayout.Label("Timer label", card, "", 0, 0, 402, 88, 34, Color.White, Align.Left).Rect, 135, 0, 402, 88);
        Toggle(card, "Timer visibility", 552, "Timer choice plate");

        Box(WinterMenuLayout.Label("Joystick label", card, "", 0, 0, 482, 88, 33, Color.White, Align.Right).Rect, 744, 0, 482, 88);
        Toggle(card, "Dynamic joystick", 1248, "Joystick plate");
        return card.Object;
    }

    private static void Toggle(UiRect card, string name, float x, string plate)
    {
        var button = WinterMenuLayout.Button(name, card, "", 0, 0, 180, 76);
        Box(button.Rect, x, 6, 180, 76);
        button.UseExactBounds();
        (button.Below<Label>(inactiveToo: true)!.FontSize, button.Below<Label>(inactiveToo: true)!.MinFontSize) = (32, 20);
        WinterMenuLayout.Plate(button.Visual!, plate);
    }

    /// <summary>Measured from the upper left corner of the parent.</summary>
    private static UiRect Box(UiRect rect, float x, float top, float width, float height) =>
        rect.Pin(new(0, 1), new(x, -top), new(width, height));

    private void ToggleStick()
    {
        FixedJoystick.SetDynamic(!FixedJoystick.Dynamic);
        Refresh();
    }

    private void Refresh()
    {
        language = LangController.instance?.currLang;
        label!.Text = AchievementCatalog.Text("run_timer_setting", "Таймер прохождения", "Run timer");
        Show(choice!, value!, RunTimerPreference.Visible);
        if (stickChoice == null) return;
        stickLabel!.Text = AchievementCatalog.Text("dynamic_stick", "Динамический джойстик", "Dynamic joystick");
        Show(stickChoice, stickValue!, FixedJoystick.Dynamic);
    }

    private static void Show(MenuPressButton button, Label text, bool isOn)
    {
        text.Text = isOn ? AchievementCatalog.Text("run_timer_on", "Вкл.", "On") : AchievementCatalog.Text("run_timer_off", "Выкл.", "Off");
        WinterMenuLayout.SelectChoice(button, text, isOn);
    }
}
