namespace Zumel.Interface;

/// <summary>The last row of a settings page: whether the clock of a run shows, and whether the stick comes to the thumb.</summary>
public class RunTimerSettings : Component
{
    private const float Above = 18;
    private const float Height = 88;
    private const float Below = 24;

    private Label label = null!;
    private Label value = null!;
    private Label stickLabel = null!;
    private Label stickValue = null!;
    private MenuPressButton? choice;
    private MenuPressButton stickChoice = null!;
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

    public void BuildOrBind()
    {
        if (choice == null) Build(Object.Child(WinterMenuLayout.SettingsPanelName)!.Need<UiRect>());
        Refresh();
    }

    /// <summary>The panel grows by this row.</summary>
    private void Build(UiRect panel)
    {
        var card = WinterMenuLayout.Rect("Run Timer Card", panel);
        WinterMenuLayout.Box(card, 0, panel.Size.Y + Above, panel.Size.X, Height);
        panel.Size += new Vector2(0, Above + Height + Below);

        WinterMenuLayout.Box(WinterMenuLayout.Icon("Timer icon", card, WinterIcon.Timer, 0, 0, 56, 56).Rect, 58, 13, 56, 56);
        label = WinterMenuLayout.Label("Timer label", card, "", 34, Color.White, Align.Left);
        label.MinFontSize = 26;
        WinterMenuLayout.Box(label.Rect, 135, 0, 402, Height);
        choice = Switch(card, "Timer visibility", 552, out value);
        choice.Clicked.Add(Toggle);
        InstallStick(card);
    }

    private void InstallStick(UiRect row)
    {
        stickLabel = WinterMenuLayout.Label("Joystick label", row, "", 33, Color.White, Align.Right);
        stickLabel.MinFontSize = 23;
        WinterMenuLayout.Box(stickLabel.Rect, 744, 0, 482, Height);
        stickChoice = Switch(row, "Dynamic joystick", 1248, out stickValue);
        stickChoice.Clicked.Add(() =>
        {
            FixedJoystick.SetDynamic(!FixedJoystick.Dynamic);
            Refresh();
        });
    }

    private static MenuPressButton Switch(UiRect row, string name, float x, out Label text)
    {
        var button = WinterMenuLayout.Button(name, row, "");
        WinterMenuLayout.Box(button.Rect, x, 6, 180, 76);
        button.UseExactBounds();
        WinterMenuLayout.Choice(button, WinterMenuLayout.ChoiceText);
        text = button.Below<Label>(inactiveToo: true)!;
        return button;
    }

    private static void Toggle() => RunTimerPreference.SetVisible(!RunTimerPreference.Visible);

    private void Refresh()
    {
        language = LangController.instance?.currLang;
        label.Text = AchievementCatalog.Text("run_timer_setting", "Таймер прохождения", "Run timer");
        Show(choice, value, RunTimerPreference.Visible);
        stickLabel.Text = AchievementCatalog.Text("dynamic_stick", "Динамический джойстик", "Dynamic joystick");
        Show(stickChoice, stickValue, FixedJoystick.Dynamic);
    }

    private static void Show(Button? button, Label text, bool isOn)
    {
        text.Text = isOn ? AchievementCatalog.Text("run_timer_on", "Вкл.", "On") : AchievementCatalog.Text("run_timer_off", "Выкл.", "Off");
        WinterMenuLayout.SelectChoice(button, text, isOn);
    }
}
