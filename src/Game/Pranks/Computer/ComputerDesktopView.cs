using static Zumel.Pranks.ScreenParts;

namespace Zumel.Pranks;

/// <summary>The pages on the laptop's screen: the login, the desktop, the question and the progress bar.</summary>
public class ComputerDesktopView : Component
{
    private static readonly string[] stars = ["", "*", "**", "***", "****"];

    public Canvas canvas = null!;
    public SceneObject login = null!;
    public SceneObject desktop = null!;
    public SceneObject confirmation = null!;
    public SceneObject work = null!;
    public Label passwordText = null!;
    public Label errorText = null!;
    public Label confirmationText = null!;
    public Label workText = null!;
    public Picture workFill = null!;
    public List<Button> digits = [];
    public Button backspace = null!;
    public Button submit = null!;
    public Button removeTanks = null!;
    public Button installPelduga = null!;
    public Button confirmYes = null!;
    public Button confirmNo = null!;
    public Button exit = null!;
    public Label removeLabel = null!;
    public Label installLabel = null!;

    private bool bound;

    public float WorldWidth => ScreenSize.X * Object.WorldScale.X;
    internal LaptopSounds Sounds { get; private set; } = null!;

    /// <summary>Fills a canvas that lies on the screen.</summary>
    internal static ComputerDesktopView Build(Canvas canvas, Speaker speaker)
    {
        var view = canvas.Object.Add(new ComputerDesktopView { canvas = canvas, Sounds = new(speaker) });
        Backdrop(canvas);
        view.BuildLogin();
        view.BuildDesktop();
        view.BuildDialogues();
        view.exit = ActionButton(canvas, "Выйти", new(150, 46), new(424, 284), Red, font: 22);
        return view;
    }

    private void BuildLogin()
    {
        var window = Window(canvas, "Вход", new(440, 560), new(0, 14));
        login = window.Object;
        Text(window, "Заголовок", "Введите пароль", new(390, 42), new(0, 251), 28, Color.White);
        Box(window, "Хозяин", new(72), new(-152, 168), Color.White).Sprite = Resources.Load<Sprite>("pictures/laptop/Tanks");
        var field = Box(Box(window, "Рамка", new(288, 72), new(44, 168), Groove), "Поле", new(282, 66), default, Color.White);
        passwordText = Text(field, "Пароль", "", new(260, 72), new(0, -8), 60, Ink, Align.Center);
        errorText = Text(window, "Ошибка", "", new(380, 36), new(0, 108), 24, Red, Align.Center);

        var key = new Vector2(118, 72);
        for (var digit = 0; digit <= 9; digit++)
            digits.Add(ActionButton(window, $"{digit}", key, KeyPlace(digit == 0 ? 10 : digit - 1), Blue, font: 36));
        backspace = ActionButton(window, "Стереть", key, KeyPlace(9), Color.Lerp(Ink, Groove, 0.3f), font: 22);
        submit = ActionButton(window, "Войти", key, KeyPlace(11), Green, font: 22);

        static Vector2 KeyPlace(int index) => new((index % 3 - 1) * 129, 44 - index / 3 * 86);
    }

    private void BuildDesktop()
    {
        desktop = CareHudFactory.Rect("Значки", canvas, ScreenSize, default).Object;
        (removeTanks, removeLabel) = Shortcut("Tanks", -400);
        (installPelduga, installLabel) = Shortcut("Pelduga", -190);
    }

    private (Button, Label) Shortcut(string picture, float x)
    {
        var plate = Box(desktop, picture, new(190, 250), new(x, 172), Color.Black.Fade(0.3f));
        Box(plate, "Значок", new(150), new(0, 36), Color.White).Sprite = Resources.Load<Sprite>("pictures/laptop/" + picture);
        return (AsButton(plate), Text(plate, "Подпись", "", new(180, 72), new(0, -82), 26, Color.White, Align.Center));
    }

    private void BuildDialogues()
    {
        confirmation = Dialogue("Вопрос", 250);
        confirmationText = Text(confirmation, "Текст", "", new(640, 90), new(0, 16), 30, Ink, Align.Center);
        confirmYes = ActionButton(confirmation, "Да", new(220, 58), new(-130, -76), Red);
        confirmNo = ActionButton(confirmation, "Нет", new(220, 58), new(130, -76), Blue);

        work = Dialogue("Работа", 210);
        workText = Text(work, "Текст", "", new(620, 50), new(0, 6), 30, Ink);
        workFill = ProgressBar(work, "Полоса", new(620, 30), new(0, -54));
    }

    private SceneObject Dialogue(string name, float height)
    {
        var window = Window(canvas, name, new(700, height), new(0, 30 - height / 2));
        Text(window, "Заголовок", "Танки", new(650, 42), new(0, height / 2 - 29), 28, Color.White);
        return window.Object;
    }

    public void Bind(ComputerPrank prank)
    {
        RefreshInput("", "");
        if (bound) return;
        bound = true;
        foreach (var key in digits) key.Clicked.Add(() => prank.Digit(digits.IndexOf(key)));
        backspace.Clicked.Add(prank.Backspace);
        submit.Clicked.Add(() => prank.SubmitPassword());
        removeTanks.Clicked.Add(() => prank.ChooseAction(install: false));
        installPelduga.Clicked.Add(() => prank.ChooseAction(install: true));
        confirmYes.Clicked.Add(prank.ConfirmAction);
        confirmNo.Clicked.Add(prank.CancelConfirmation);
        exit.Clicked.Add(prank.Close);
        foreach (var button in new[] { removeTanks, installPelduga, confirmYes, confirmNo, exit }) button.Clicked.Add(Sounds.Key);
    }

    public void RefreshInput(string input, string error)
    {
        passwordText.Text = stars[input.Length];
        errorText.Text = error;
    }

    public void SetConfirmation(bool install) =>
        confirmationText.Text = install ? "Удалить «Танки» и установить\n«Шесть метелей с Пельдюгой»?" : "Удалить «Танки» с компьютера?";

    public void SetPhase(ComputerScreenPhase phase, ComputerSabotage sabotage, float progress, bool installing)
    {
        login.IsEnabled = phase is ComputerScreenPhase.Opening or ComputerScreenPhase.Login;
        desktop.IsEnabled = !login.IsEnabled;
        confirmation.IsEnabled = phase == ComputerScreenPhase.Confirm;
        work.IsEnabled = phase == ComputerScreenPhase.Working;
        exit.Object.IsEnabled = phase != ComputerScreenPhase.Closed;
        canvas.CatchesPointer = phase != ComputerScreenPhase.Closed;
        removeTanks.IsUsable = phase == ComputerScreenPhase.Desktop;
        installPelduga.IsUsable = phase == ComputerScreenPhase.Desktop;

        workFill.Amount = progress;
        workText.Text = installing ? "Установка Пельдюги…" : "Удаление «Танков»…";
        removeLabel.Text = sabotage != ComputerSabotage.None ? "Танки\nудалены" : "Удалить\nтанки";
        installLabel.Text = sabotage == ComputerSabotage.PeldugaInstalled ? "Пельдюга\nустановлен" : "Установить\nПельдюгу";
    }
}
