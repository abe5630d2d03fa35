using static Zumel.Pranks.ComputerVirusRepair;
using static Zumel.Pranks.ScreenParts;

namespace Zumel.Pranks;

/// <summary>The task manager on the laptop's screen. It shows the state of the repair, and its buttons call the repair.</summary>
internal sealed class VirusPage
{
    private sealed record Row(Button Card, GameplayHudIcon Process, ComputerVirusBugGraphic Bug, Label File, Label State);

    private const int UrgentSeconds = 8;

    private static readonly Color grey = new(0.38f, 0.43f, 0.48f);
    private static readonly Color plainCard = new(0.91f, 0.93f, 0.94f);
    private static readonly Color virusCard = new(1, 0.91f, 0.86f);
    private static readonly Color selectedCard = new(0.93f, 0.80f, 0.76f);
    private static readonly Vector2 buttonSize = new(310, 60);

    // The virus and the two rows that follow it.
    private static readonly string[] processes = ["ЖУК.exe", "Танки.exe", "Музыка.exe"];
    private static readonly string[] processStates = ["Мешает танкам", "Не отвечает", "Работает"];
    private static readonly string[] leftovers = ["ЖУК.exe", "Мусор.tmp", "Сломанный кэш"];

    private readonly ComputerVirusRepair repair;
    private readonly Canvas canvas;
    private readonly Row[] rows = new Row[RowCount];
    private readonly Label title;
    private readonly Label timer;
    private readonly Label status;
    private readonly Button remove;
    private readonly Button scan;
    private readonly Button restart;
    private readonly Picture progress;
    private readonly SceneObject ready;

    public VirusPage(ComputerVirusRepair repair, Canvas canvas)
    {
        this.repair = repair;
        this.canvas = canvas;
        Backdrop(canvas);
        var page = Window(canvas, "Проверка компьютера", new(940, 550), new(0, 12));
        title = Text(page, "Заголовок", "", new(650, 42), new(-105, 245), 30, Color.White);
        timer = Text(page, "Срок", "", new(90, 34), new(330, 246), 24, Color.White, Align.Right);
        Wire(ActionButton(page, "×", new(48, 44), new(430, 246), Red), repair.Close);
        for (var i = 0; i < RowCount; i++) rows[i] = BuildRow(page, i);

        remove = Wire(ActionButton(page, "Завершить процесс", buttonSize, new(263, -220), Red), repair.RemoveSelected);
        scan = Wire(ActionButton(page, "Очистить", buttonSize, new(263, -220), Blue), repair.Scan);
        restart = Wire(ActionButton(page, "Перезапустить танки", buttonSize, new(0, -180), Green), repair.RestartTanks);
        status = Text(page, "Состояние системы", "", new(500, 42), new(-170, -220), 24, Ink);
        progress = ProgressBar(page, "Очистка", new(850, 14), new(0, -134));

        ready = CareHudFactory.Rect("Танки готовы", page, new(820, 280), new(0, 40)).Object;
        Text(ready, "Проверено", "✓", new(250, 140), new(0, 45), 108, Green, Align.Center);
        Text(ready, "Готовность", "Танки готовы к запуску", new(800, 60), new(0, -70), 38, Ink, Align.Center);
    }

    private Row BuildRow(UiRect page, int index)
    {
        var card = Box(page, $"Процесс {index}", new(850, 86), new(0, 139 - 97 * index), Color.White);
        var process = new GameplayHudIcon { glyph = GameplayHudGlyph.Process, Color = Blue, CatchesPointer = false };
        return new(
            Wire(AsButton(card), () => repair.Select(index)),
            CareHudFactory.Rect("Процесс", card, new(48), new(-373, 0)).Object.Add(process),
            CareHudFactory.Rect("Жук", card, new(64), new(-373, 0)).Object.Add(new ComputerVirusBugGraphic { CatchesPointer = false }),
            Text(card, "Файл", "", new(360, 40), new(-150, 0), 30, Ink),
            Text(card, "Состояние", "", new(330, 38), new(240, 0), 25, Ink));
    }

    private Button Wire(Button button, Action action)
    {
        button.Clicked.Add(repair.computer.desktop.Sounds.Key);
        button.Clicked.Add(action);
        return button;
    }

    public void Refresh()
    {
        canvas.Object.IsEnabled = repair.CoversScreen;
        if (!repair.CoversScreen) return;

        var step = repair.step;
        title.Text = step switch { RepairStep.Tasks => "Диспетчер задач", RepairStep.Clean => "Очистка от вирусов", _ => "Танки" };
        status.Text = step switch
        {
            RepairStep.Tasks => "Процессов: 3",
            RepairStep.Clean => repair.removing ? NumberText.Percent(repair.CleanedShare) : "Вредный процесс остановлен",
            _ => "",
        };
        var seconds = NumberText.WholeSeconds(repair.tasks.SecondsRemaining);
        timer.Text = repair.tasks is { Pending: true, Kind: CareTaskKind.Virus } ? CareHudFactory.Clock(seconds) : "";
        timer.Color = seconds > UrgentSeconds ? Color.White : CareHudFactory.Red;

        remove.Object.IsEnabled = step == RepairStep.Tasks;
        remove.IsUsable = repair.selected == repair.virus;
        scan.Object.IsEnabled = step == RepairStep.Clean;
        scan.IsUsable = !repair.removing;
        progress.Object.Parent!.IsEnabled = step == RepairStep.Clean;
        progress.Amount = repair.CleanedShare;
        restart.Object.IsEnabled = repair.ReadyToLaunch;
        ready.IsEnabled = repair.ReadyToLaunch;

        for (var i = 0; i < RowCount; i++)
        {
            rows[i].Card.Object.IsEnabled = !repair.ReadyToLaunch;
            if (step == RepairStep.Tasks) ShowProcess(i);
            else ShowLeftover(i);
        }
    }

    private void ShowProcess(int index)
    {
        var row = rows[index];
        var which = (index - repair.virus + RowCount) % RowCount;
        var isVirus = which == 0;
        row.File.Text = processes[which];
        row.File.Color = isVirus ? Red : Ink;
        row.State.Text = processStates[which];
        row.State.Color = isVirus ? Red : grey;
        row.Card.Target!.Color = index == repair.selected ? selectedCard : isVirus ? virusCard : plainCard;
        row.Bug.IsEnabled = isVirus;
        row.Process.IsEnabled = !isVirus;
    }

    private void ShowLeftover(int index)
    {
        var row = rows[index];
        var isGone = repair.CleanedShare > (index + 1f) / RowCount;
        row.File.Text = leftovers[index];
        row.File.Color = Red;
        row.State.Text = isGone ? "Удалено" : "В карантине";
        row.State.Color = isGone ? Green : Red;
        row.Card.Target!.Color = plainCard;
        row.Bug.IsEnabled = false;
        row.Process.IsEnabled = true;
    }
}
