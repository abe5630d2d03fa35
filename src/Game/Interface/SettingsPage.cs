namespace Zumel.Interface;

/// <summary>Builds the settings: the same page in the menu and in the pause, where the language stays.</summary>
public sealed class SettingsPage
{
    private const float Width = 1560, RowHeight = 129, FirstRow = 146, Controls = 552, ControlsWidth = 956;

    public readonly Slider slider;
    public readonly MenuPressButton backButton;
    private readonly Label sensitivityValue, qualityDescription;
    private readonly MenuPressButton[] qualityButtons;
    private readonly UiRect panel;
    private int rows;

    public SettingsPage(UiRect page, bool hasLanguage)
    {
        panel = WinterMenuLayout.Rect("Mobile Settings Panel", page);
        panel.Object.Add<WinterPanelFit>();
        var surface = WinterMenuLayout.Shape(panel, new(0.06f, 0.075f, 0.1f, 0.93f), 26);
        (surface.border, surface.stroke, surface.bottom) = (WinterMenuLayout.Gold.Fade(0.35f), 2, new(0.03f, 0.04f, 0.06f, 0.96f));

        backButton = WinterMenuLayout.Button("Back", panel, "Назад", 0, 0, 300, 84, WinterIcon.Back);
        WinterMenuLayout.Box(backButton.Rect, 52, 34, 300, 84);
        WoodenButton.Enlarge(backButton, 34, 40);
        WinterMenuLayout.Label("Title", panel, "Настройки", 0, 34, 800, 84, 46, WoodenButton.Cream, Align.Center).IsBold = true;

        var sensitivity = Row("Sensitivity Card", "Чувствительность", WinterIcon.Mouse);
        slider = WinterMenuLayout.SensitivitySlider(sensitivity, 740, 92);
        WinterMenuLayout.Box(slider.Rect, Controls, 18, 760, 92);
        sensitivityValue = WinterMenuLayout.Label("Sensitivity value", sensitivity, "", 0, 0, 168, 92, 36, WinterMenuLayout.Gold, Align.Center);
        WinterMenuLayout.Box(sensitivityValue.Rect, 1340, 18, 168, 92);

        var quality = Row("Quality Card", "Качество графики", WinterIcon.Graphics);
        qualityButtons = Choices(quality, "Quality ", ["0", "1", "2", "3"], [.. PauseMenuProfiles.profiles.Select(p => p.label)], 8);
        qualityDescription = WinterMenuLayout.Label("Quality description", quality, "", 0, 0, ControlsWidth, 34, 24, WinterMenuLayout.Muted, Align.Center);
        WinterMenuLayout.Box(qualityDescription.Rect, Controls, 91, ControlsWidth, 34);
        for (var i = 0; i < qualityButtons.Length; i++)
        {
            var profile = i;
            qualityButtons[i].Clicked.Add(() => SelectQuality(profile));
        }
        Choices(Row("Frame Rate Card", "Ограничение FPS", WinterIcon.Monitor), "FPS ", ["30", "60", "120"], ["30 FPS", "60 FPS", "120 FPS"], 24);
        FrameRateSelector.Bind(page.Object);

        if (hasLanguage)
        {
            var language = MenuDropdown.Build("Language dropdown", Row("Language Card", "Язык", WinterIcon.Globe), options: 8, visibleRows: 5, fontSize: 32);
            WinterMenuLayout.Box(language.Rect, Controls, 18, ControlsWidth, 92);
            language.Object.Add<MainMenuLanguageDropdown>();
        }
        var timer = WinterMenuLayout.Rect("Run Timer Card", panel);
        WinterMenuLayout.Box(timer, 0, FirstRow + rows * RowHeight + 18, Width, 88);
        Line(rows++);
        RunTimerSettings.Install(timer.Object);
        panel.Size = new(Width, FirstRow + rows * RowHeight + 9);
    }

    /// <summary>Shows what is set now.</summary>
    public void Refresh(LookSensitivity sensitivity)
    {
        slider.SetQuietly(sensitivity.Value);
        ShowSensitivity(sensitivity);
        ShowQuality();
    }

    public void ShowSensitivity(LookSensitivity sensitivity) => sensitivityValue.Text = sensitivity.Text;

    public void SelectQuality(int index)
    {
        PauseGraphicsSettings.Apply(index, save: true);
        ShowQuality();
    }

    private void ShowQuality()
    {
        var selected = PauseGraphicsSettings.SelectedIndex;
        for (var i = 0; i < qualityButtons.Length; i++)
            WinterMenuLayout.SelectChoice(qualityButtons[i], qualityButtons[i].Below<Label>(inactiveToo: true), i == selected);
        qualityDescription.Text = PauseMenuProfiles.profiles[selected].description;
    }

    private UiRect Row(string name, string text, WinterIcon icon)
    {
        var row = WinterMenuLayout.Rect(name, panel);
        WinterMenuLayout.Box(row, 0, FirstRow + rows * RowHeight, Width, RowHeight);
        WinterMenuLayout.Box(WinterMenuLayout.Icon("Icon", row, icon, 0, 0, 56, 56).Rect, 58, 36, 56, 56);
        WinterMenuLayout.Box(WinterMenuLayout.Label("Title", row, text, 0, 0, 402, 92, 34, Color.White, Align.Left).Rect, 135, 18, 402, 92);
        Line(rows++);
        return row;
    }

    private void Line(int number)
    {
        var line = WinterMenuLayout.Rect($"Separator {number}", panel);
        WinterMenuLayout.Box(line, 52, FirstRow + number * RowHeight, Width - 104, 1);
        line.Object.Add(new Picture { Color = Color.White.Fade(0.2f), CatchesPointer = false });
    }

    private static MenuPressButton[] Choices(UiRect row, string name, string[] numbers, string[] texts, float top)
    {
        const float gap = 14;
        var strip = WinterMenuLayout.Rect("Choices", row);
        WinterMenuLayout.Box(strip, Controls, top, ControlsWidth, 80);
        var step = (ControlsWidth + gap) / numbers.Length;
        var buttons = new MenuPressButton[numbers.Length];
        for (var i = 0; i < buttons.Length; i++)
        {
            buttons[i] = WinterMenuLayout.Button(name + numbers[i], strip, texts[i], (i - (numbers.Length - 1) / 2f) * step, 0, step - gap, 80);
            WinterMenuLayout.Choice(buttons[i], 32);
        }
        WinterMenuLayout.Group(buttons);
        return buttons;
    }
}
