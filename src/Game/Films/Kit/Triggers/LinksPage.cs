/*
 * Builds the page switched off; whoever switches its root on sets Enabled going, which takes the
 * cinematic lock and halts the boy. The Continue button and Escape both end in Close, which
 * switches the root off and gives control back, so the page can be opened again.
 */
namespace Zumel.Cutscenes;

/// <summary>The page that the walk past the triggers opens: a link and a game card to click, while the boy stands still.</summary>
internal sealed class LinksPage : Component
{
    public static SceneObject Build(Scene scene)
    {
        var root = scene.Create("Links page");
        root.Layer = GameplayHudTheme.Layer;
        root.IsEnabled = false;
        root.Add(new Canvas { Order = CanvasOrder.LinksPage });
        WinterMenuLayout.Rect("Shade", root).Fill().Object.Add(new Picture { Color = Color.Black.Fade(0.6f) });

        var examples = new LinkList
        {
            links = [new() { title = "example.org", url = "https://example.org/" }],
            games = [new() { titleId = "triggers_game", icon = "icons/cabbage", url = "https://example.org/cabbage" }],
        };
        examples.Build(root).Position = new(0, 60);
        var close = WinterMenuLayout.Button("Continue", root, "Продолжить", 0, 0, 320, 76, WinterIcon.Play);
        GameplayHudTheme.Place(close.Rect, new(0.5f), new(0, -80), close.Rect.Size);
        WoodenButton.Dress(close, 32, seed: 42, snow: 8);
        close.Clicked.Add(root.Add<LinksPage>().Close);
        return root;
    }

    protected override void Enabled()
    {
        // The lock is taken in the name of this component, and Close must release it with the same
        // one.
        Controller.instance?.SetCinematicLock(true, this);
        Controller.instance?.dontMove();
    }

    protected override void LateFrame()
    {
        // Repeated in each late frame, so the cursor stays free while the page is open.
        Input.IsMouseLocked = false;
        if (Input.Take(Key.Escape)) Close();
    }

    private void Close()
    {
        Object.IsEnabled = false;
        Controller.instance?.SetCinematicLock(false, this);
        Controller.instance?.LockCursorAndEnableLook();
    }
}
