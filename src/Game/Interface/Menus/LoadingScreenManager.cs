namespace Zumel.Interface;

/// <summary>Loads a scene behind two turning gears, for the triggers that lead out of a scene. The first one outlasts all scenes.</summary>
public class LoadingScreenManager : Component
{
    private const float GearSize = 150;

    public SceneObject? loadingCanvas;
    public UiRect? gearLeft;
    public UiRect? gearRight;
    public float gearSpeed = 180;               // degrees a second
    public float minimumLoadingTime = 0.5f;     // s: a quick load does not flash

    private bool isLoading;

    public static LoadingScreenManager? instance { get => field.IfAlive; private set; }

    public static LoadingScreenManager Build(Scene scene)
    {
        var root = scene.Create("Loading screen");
        root.Layer = GameplayHudTheme.Layer;
        var canvas = Ui.Create<Canvas>(root, "Canvas");
        canvas.Order = CanvasOrder.Loading;
        WinterMenuLayout.Rect("Backdrop", canvas).Fill().Object.Add(new Picture { Color = WinterMenuLayout.Night });
        var text = WinterMenuLayout.Label("Text", canvas, "Загрузка", 30, WoodenButton.Cream, Align.Center);
        GameplayHudTheme.Place(text.Rect, new(0.5f), new(0, -110), new(400, 44));
        return root.Add(new LoadingScreenManager
        {
            loadingCanvas = canvas.Object,
            gearLeft = Gear("Left gear", -1, WinterMenuLayout.Gold),
            gearRight = Gear("Right gear", 1, WoodenButton.Cream),
        });

        UiRect Gear(string name, int side, Color color)
        {
            var rect = WinterMenuLayout.Rect(name, canvas);
            GameplayHudTheme.Place(rect, new(0.5f), new(side * GearSize * GearGraphic.Reach, 20), new(GearSize));
            rect.Object.LocalRotation = Rotation.Euler(0, 0, side > 0 ? GearGraphic.ToothDegrees / 2 : 0);     // a tooth meets a gap
            rect.Object.Add(new GearGraphic { Color = color });
            return rect;
        }
    }

    protected override void Created()
    {
        if (instance != null)
        {
            Object.Destroy();
            return;
        }
        instance = this;
        Scenes.Keep(Object);
        Hide();
    }

    public bool IsLoading() => isLoading;

    public void LoadScene(int sceneIndex) =>
        LoadScene(sceneIndex >= 0 && sceneIndex < Scenes.Names.Count ? Scenes.Names[sceneIndex] : $"number {sceneIndex}");

    public void LoadScene(string sceneName)
    {
        if (!isLoading) Run(Load(sceneName));
    }

    private Steps Load(string sceneName)
    {
        Show();
        var began = Time.RealNow;
        yield return Wait.Frame;                // so that the gears are seen before the work begins

        var load = Scenes.LoadSlowly(sceneName);
        while (load is { IsDone: false, HasFailed: false }) yield return Wait.Frame;
        if (load is not { IsDone: true }) Log.Error($"The scene \"{sceneName}\" could not be loaded.", this);

        var remaining = minimumLoadingTime - Time.RealSince(began);
        if (remaining > 0) yield return Wait.RealSeconds(remaining);
        Hide();
    }

    public void Show()
    {
        isLoading = true;
        loadingCanvas.IfAlive?.IsEnabled = true;
    }

    public void Hide()
    {
        isLoading = false;
        loadingCanvas.IfAlive?.IsEnabled = false;
    }

    protected override void Frame()
    {
        if (!isLoading) return;
        var degrees = gearSpeed * Time.RealDelta;
        gearLeft.IfAlive?.Object.LocalRotation *= Rotation.Euler(0, 0, -degrees);
        gearRight.IfAlive?.Object.LocalRotation *= Rotation.Euler(0, 0, degrees);
    }
}
