namespace Zumel.Interface;

// What the four rows say.
public partial class MechanicsJournalHUD
{
    public sealed class Row(Label detail, Label value, UiRect fill, Graphic accent)
    {
        private const float DoneOpacity = 0.75f;
        private const float ToSign = 5;

        public UiGroup visibility = null!;
        public UiRect? sign;                    // of what it counts

        public string Status => detail.Text;
        public string Counter => value.Text;

        public void Show(string status, string counter, float progress, Color tint)
        {
            detail.Text = status;
            detail.Color = tint;
            value.Text = counter;
            fill.AnchorHigh = new(Math.Clamp(progress, 0, 1), 1);
            accent.Color = tint;
            visibility.Alpha = tint == Ready && progress >= 1 ? DoneOpacity : 1;        // what is done steps back
            sign?.Position = new(-value.Measure(float.MaxValue).X - ToSign, 0);
        }

        public void ShowNothing() => Show("Нет данных", "—", 0, Muted);
    }

    private const int BrazierPortions = 2;

    public static readonly Color Muted = new(0.72f, 0.75f, 0.76f);
    public static readonly Color Ready = new(0.65f, 0.78f, 0.64f);
    public static readonly Color Amber = new(0.9f, 0.71f, 0.4f);
    public static readonly Color Danger = new(0.94f, 0.47f, 0.37f);

    public Row bathRow = null!;
    public Row borschtRow = null!;
    public Row brazierRow = null!;
    public Row pathsRow = null!;

    public void RefreshStatus()
    {
        if (bath.Alive) ShowBath(bath);
        else bathRow.ShowNothing();
        if (borscht.Alive) ShowBorscht(borscht);
        else borschtRow.ShowNothing();
        if (brazier.Alive) ShowBrazier(brazier);
        else brazierRow.ShowNothing();
        if (snow.Alive) pathsRow.Show("Расчищено", NumberText.Percent(snow.ClearedPathFraction), snow.ClearedPathFraction, Ready);
        else pathsRow.ShowNothing();
    }

    private void ShowBath(BathClimate climate)
    {
        var (status, tint) = climate.CycleState switch
        {
            BathCycleState.Heating => ("Нагревается · " + NumberText.Percent(climate.ReadinessProgress), Amber),
            BathCycleState.Ready => (
                (climate.FuelLow ? "Мало дров" : "Готова") + " · вода " + NumberText.Timer(climate.ReadySecondsRemaining),
                climate.WaterDueSoon || climate.FuelLow ? Amber : Ready),
            BathCycleState.Cooled => ("Остыла · растопи снова", Muted),
            BathCycleState.NeedsWater => ("Поддай воду · " + NumberText.Timer(climate.WaterWindowRemaining), Amber),
            BathCycleState.Overheated => ("Перегрета · туши топку", Danger),
            BathCycleState.Cooling => ("Остывает · " + NumberText.Timer(climate.CoolingSecondsRemaining), Amber),
            _ => ("Заполни топку", Muted),
        };
        bathRow.Show(status, NumberText.Percent(climate.FuelFill), climate.FuelFill, tint);
    }

    private void ShowBorscht(BorschtCooking pot)
    {
        var (status, tint) =
            pot.ShowsSoup ? ("Готов · порции", Ready)
            : !pot.IngredientsReady ? ($"Ингредиенты · {pot.TotalAdded}/{pot.TotalRequired}", Muted)
            : pot.HasCookingHeat ? ("Варится · " + NumberText.Percent(pot.CookProgress), Amber)
            : ("Нужен огонь в печи", Amber);
        borschtRow.Show(status, $"{pot.Servings}/{pot.portionsPerBatch}", pot.Servings > 0 ? 1 : pot.CookProgress, tint);
    }

    private void ShowBrazier(BrazierCooking grill)
    {
        var (status, tint) = grill.State switch
        {
            BrazierCooking.CookingState.Cooking => ("Жарится · " + NumberText.Timer(grill.SecondsRemaining), Amber),
            BrazierCooking.CookingState.NeedsWater => ("Потуши водой · " + NumberText.Timer(grill.SecondsRemaining), Amber),
            BrazierCooking.CookingState.Cooked => ("Готов · порции", Ready),
            BrazierCooking.CookingState.Burnt => ("Сгорел · нужны дрова", Danger),
            BrazierCooking.CookingState.Loading => ($"Дрова · {grill.LogCount}/{FirewoodRules.Capacity}", Muted),
            _ => ("Положи дрова", Muted),
        };
        brazierRow.Show(status, $"{(grill.HasCookedSkewers ? grill.Portions : 0)}/{BrazierPortions}", grill.Progress, tint);
    }
}
