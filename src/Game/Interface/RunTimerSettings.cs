namespace Zumel.Interface;

/// <summary>The row of the settings that shows or hides the clock of a run and lets the stick come to the thumb.</summary>
public class RunTimerSettings : Component
{
    private Label label = null!, stickLabel = null!;
    private MenuPressButton choice = null!, stickChoice = null!;
    private LangController.Language? language;

    public static RunTimerSettings Install(SceneObject row)
    {
        var settings = new RunTimerSettings();
        settings.Build(row.Need<UiRect>());
        return row.Add(settings);
    }

    protected override void Enabled()
    {
        RunTimerPreference.Changed.Add(Refresh);
        Refresh();
    }

    protected override void Disabled() => RunTimerPreference.Changed.Remove(Refresh);

    protected override void Frame()
    {
        if (LangController.instance is { } texts && texts.currLang != language) Refresh();
    }

    private void Build(UiRect row)
    {
        WinterMenuLayout.Box(WinterMenuLayout.Icon("Timer icon", row, WinterIcon.Timer, 0, 0, 56, 56).Rect, 58, 13, 56, 56);
        label = WinterMenuLayout.Label("Timer label", row, "", 0, 0, 402, 88, 34, Color.White, Align.Left);
        WinterMenuLayout.Box(label.Rect, 135, 0, 402, 88);
        choice = Toggle(row, "Timer visibility", 552);
        choice.Clicked.Add(() => RunTimerPreference.SetVisible(!RunTimerPreference.Visible));

        stickLabel = WinterMenuLayout.Label("Joystick label", row, "", 0, 0, 482, 88, 33, Color.White, Align.Right);
        WinterMenuLayout.Box(stickLabel.Rect, 744, 0, 482, 88);
        stickChoice = Toggle(row, "Dynamic joystick", 1248);
        stickChoice.Clicked.Add(() =>
        {
            FixedJoystick.SetDynamic(!FixedJoystick.Dynamic);
            Refresh();
        });
    }

    private static MenuPressButton Toggle(UiRect row, string name, float x)
    {
        var button = WinterMenuLayout.Button(name, row, "", 0, 0, 180, 76);
        WinterMenuLayout.Box(button.Rect, x, 6, 180, 76);
        button.UseExactBounds();
        WinterMenuLayout.Choice(button, 32);
        return button;
    }

    private void Refresh()
    {
        language = LangController.instance?.currLang;
        label.Text = AchievementCatalog.Text("run_timer_setting", "Таймер прохождения", "Run timer");
        Show(choice, RunTimerPreference.Visible);
        stickLabel.Object.IsEnabled = stickChoice.Object.IsEnabled = Input.HasTouch;       // keys need no stick
        stickLabel.Text = AchievementCatalog.Text("dynamic_stick", "Динамический джойстик", "Dynamic joystick");
        Show(stickChoice, FixedJoystick.Dynamic);
    }

    private static void Show(MenuPressButton button, bool isOn)
    {
        var text = button.Below<Label>(inactiveToo: true)!;
        text.Text = isOn ? AchievementCatalog.Text("run_timer_on", "Вкл.", "On") : AchievementCatalog.Text("run_timer_off", "Выкл.", "Off");
        WinterMenuLayout.SelectChoice(button, text, isOn);
    }
}
