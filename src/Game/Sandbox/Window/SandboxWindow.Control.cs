using static Zumel.Interface.WinterMenuLayout;

namespace Zumel.Sandbox;

// The page with the father's activities, the switches and the sizes.
public partial class SandboxWindow
{
    private const float KnobTravel = 22;

    private static readonly Color switchedOn = PlankWood.Honey.Dark;
    private static readonly Color switchedOff = PlankWood.Walnut.Grain;

    private static readonly (string Label, DadActivityKind Kind)[] activities =
    [
        ("Диван", DadActivityKind.Television),
        ("Компьютер", DadActivityKind.LaptopTanks),
        ("Борщ", DadActivityKind.Borscht),
        ("Шашлык", DadActivityKind.Shashlik),
        ("Гараж", DadActivityKind.GarageRepair),
        ("Баня", DadActivityKind.Bath),
        ("Туалет", DadActivityKind.Toilet),
    ];

    /// <summary>Each makes one switch or slider show what the director says.</summary>
    private readonly List<Action> readouts = [];

    private void BuildControl()
    {
        var director = owner!;
        Label("Activity title", controlPage, "Занятие Вуни", 0, 132, Width, 38, 26, Gold, Align.Left);
        foreach (var (index, (label, kind)) in activities.Index())
        {
            var x = index % 2 == 0 ? -142 : 142;
            var button = Button(kind.ToString(), controlPage, label, x, 170 + 50 * (index / 2), 264, 44, () => director.Assign(kind));
            Plate("Frame", button, PlankWood.Walnut);
        }
        SetFont(Button("Clear", controlPage, "Очистить поле", 142, 320, 264, 44, director.Clear, primary: true), 24);
        Line(controlPage, 371);

        SwitchRow("Flight", "Flight switch", "Полёт", 375, () => director.FlightActive, director.SetFlight);
        SwitchRow("Invulnerable", "Invulnerable switch", "Неуязвимость", 425, () => director.Invulnerable, director.SetInvulnerable);
        SwitchRow("Random skins", "Random switch", "Случайный скин у клонов", 475, () => director.RandomSkins, director.SetRandomSkins);
        SwitchRow("Aggression", "Aggression switch", "Агрессия клонов", 525, () => director.CloneAggression, director.SetCloneAggression);
        SizeControl("Размер клонов Вуни", 580, () => director.DadScale, director.SetDadScale);
        SizeControl("Размер Вуни", 638, () => director.OriginalScale, director.SetOriginalScale);
    }

    private void SwitchRow(string name, string switchName, string text, float top, Func<bool> isOn, Action<bool> set)
    {
        var label = Button(name, controlPage, text, -80, top, 390, 46, Flip).Below<Label>(inactiveToo: true)!;
        label.Align = Align.Left;
        label.MinFontSize = 16;

        var track = Clickable(Surface(Placed(switchName, controlPage, 220, top + 5, 82, 36), Gold, 18, Color.White.Fade(0.5f)), Flip);
        var knob = Rect("Knob", track);
        knob.Size = new(28);
        Surface(knob, Color.White, 14);
        readouts.Add(() =>
        {
            track.Fill(isOn() ? switchedOn : switchedOff);
            knob.Position = new(isOn() ? KnobTravel : -KnobTravel, 0);
        });

        void Flip() => set(!isOn());
    }

    private void SizeControl(string title, float top, Func<float> size, Action<float> setter)
    {
        Label(title, controlPage, title, -166, top, 218, 45, 20, Color.White, Align.Left);
        var readout = Label(title + " value", controlPage, "1×", 240, top, 76, 45, 22, Gold, Align.Center);

        var area = Placed(title + " slider", controlPage, 73, top, 240, 46);
        area.Object.Add(new Picture { Color = Color.Clear });
        var track = Rect("Track", area);
        track.AnchorLow = new(0, 0.5f);
        track.AnchorHigh = new(1, 0.5f);
        track.Size = new(0, 8);
        Surface(track, Color.White.Fade(0.35f), 4);

        // The handle stays on the track, clear of the readout.
        var travel = Rect("Travel", area).Fill();
        travel.Size = new(-34, 0);
        var handle = Rect("Handle", travel).Fill();
        handle.Size = new(34, -6);
        var grip = Surface(handle, Gold, 10);
        grip.CatchesPointer = true;

        var slider = area.Object.Add(new Slider { Max = SandboxDirector.MaximumSize, Min = SandboxDirector.MinimumSize, Handle = handle, Target = grip });
        slider.Changed.Add(setter);
        readouts.Add(() =>
        {
            readout.Text = FormattableString.Invariant($"{size():0.0}×");
            slider.SetQuietly(size());
        });
    }
}
