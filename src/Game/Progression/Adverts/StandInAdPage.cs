namespace Zumel.Progression;

/// <summary>The page that stands where an advert would. It goes when its break is over, whoever ended that.</summary>
public sealed class StandInAdPage : Component
{
    private readonly PauseHudVisibility others = new();
    private Action<AdNotice> listener = null!;
    private bool wasMouseLocked;

    public static void Open(Action<AdNotice> listener)
    {
        var root = Scenes.Active.Create("Advert");
        root.Layer = GameplayHudTheme.Layer;
        var canvas = root.Add(new Canvas { Order = CanvasOrder.Advert });
        WinterMenuLayout.Rect("Backdrop", root).Fill().Object.Add(new Picture { Color = WinterMenuLayout.Night });
        var panel = WinterMenuLayout.Center("Panel", GameplayHudTheme.SafeRect("Safe area", root), 700);
        WinterMenuLayout.Icon("Screen", panel, WinterIcon.Monitor, 0, 120, 150, 150).Color = WinterMenuLayout.Gold;
        WinterMenuLayout.Label("Text", panel, "Здесь была бы реклама", 0, 290, 680, 70, 42, WoodenButton.Cream, Align.Center).IsBold = true;
        var close = WinterMenuLayout.Button("Close", panel, "Закрыть", 0, 410, 300, 84, WinterIcon.Exit);
        WoodenButton.Dress(close, 34, seed: 41, snow: 8);

        var page = root.Add(new StandInAdPage { listener = listener, wasMouseLocked = Input.IsMouseLocked });
        close.Clicked.Add(page.Close);
        page.others.Hide(canvas, root);
        Ui.Selected = close;
        Input.IsMouseLocked = false;
        listener(AdNotice.Shown);
    }

    private void Close() => listener(AdNotice.Closed);

    protected override void LateFrame()
    {
        if (GameAds.Instance is not { IsBusy: true })
        {
            Input.IsMouseLocked = wasMouseLocked;
            Object.Destroy();
        }
        else if (Input.Take(Key.Escape)) Close();
    }

    protected override void Destroyed()
    {
        others.Restore();
        Close();                                // when its scene goes first
    }
}
