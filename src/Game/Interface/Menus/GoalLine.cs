namespace Zumel.Interface;

/// <summary>Says what the game is about or, in its place, what is wrong with it.</summary>
public class GoalLine : Component
{
    private const string NotSaved = "Успехи не сохраняются: папка игры закрыта для записи или диск полон!";
    private const string DamagedFiles = "Файлы игры пропали или повреждены";
    private const string NoRun = "Начать игру не получилось. Попробуй ещё раз!";
    private const float SecondsBetweenTries = 5;
    private static readonly Color alarm = Color.Hex("ffb45c");

    private readonly CachedText<string> damage = new(files => $"{DamagedFiles}: {files}");
    private Label label = null!;
    private string goal = "";
    private Color calm;
    private bool hasRunFailed;
    private double nextTry;             // in real time

    protected override void Created()
    {
        label = Need<Label>();
        calm = label.Color;
    }

    protected override void Enabled()
    {
        goal = Scenes.Find<DadLeisureAI>() is { SnowManners.AwaitsPath: false } ? HowToPlay.Goal : HowToPlay.GoalAndFirstTask;
        Tell();                         // the pause shows it from its first picture on
    }

    /// <summary>The player pressed Play and is back in the menu.</summary>
    public void TellFailedRun() => hasRunFailed = true;

    protected override void Frame()
    {
        if (Prefs.CannotSave) SaveWhenDue();
        Tell();
    }

    private void Tell()
    {
        var trouble = Trouble();
        label.Text = trouble ?? goal;
        label.Color = trouble == null ? calm : alarm;
        label.IsBold = trouble != null;
    }

    /// <summary>The worst first.</summary>
    private string? Trouble()
    {
        var isDamaged = Resources.Lacking != "";
        if (hasRunFailed && !isDamaged) return NoRun;
        if (Prefs.CannotSave && !hasRunFailed) return NotSaved;
        return isDamaged ? damage.Of(Resources.Lacking) : null;
    }

    /// <summary>Somebody may have made room on the disk.</summary>
    private void SaveWhenDue()
    {
        if (Time.RealNow < nextTry) return;
        nextTry = Time.RealNow + SecondsBetweenTries;
        Prefs.Save();
    }
}
