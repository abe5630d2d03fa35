using static Zumel.Interface.WinterMenuLayout;

namespace Zumel.Interface;

/// <summary>Builds the wardrobe: a sheet of cards on the left, two rows of them in view, and the dancer beside it.</summary>
internal static class WardrobePage
{
    public const string EntryName = "Wardrobe entry";

    private const int Columns = 3;
    private const float Margin = 32;
    private const float Gap = 12;
    private const float CardsTop = 104;
    private const float CaptionHeight = 44;
    private const float DancerVolume = 0.6f;    // he shouts, and nobody has turned the sound down yet
    private static readonly Vector2 sheet = new(800, 900);
    private static readonly Vector2 card = new(230, 256);
    private static readonly Vector2 view = new(Columns * (card.X + Gap) - Gap, 2 * card.Y + Gap + 26);     // the next row peeps in

    private static readonly Dictionary<ZumelSkin, string> descriptions = new()
    {
        [ZumelSkin.Original] = "Шинель, ушанка и характер. Не снимается только характер.",
        [ZumelSkin.Banana] = "Единственный банан, который поскальзывается сам.",
        [ZumelSkin.Clown] = "Смеяться можно. Но лучше сразу на бегу.",
        [ZumelSkin.Dumpling] = "Сто двадцать кило начинки. Закипает за секунду.",
        [ZumelSkin.Tsar] = "Самодержец всея дивана. Указ первый: где пульт?",
        [ZumelSkin.Rooster] = "Кричит не только по утрам.",
        [ZumelSkin.Knight] = "Рыцарь обеденного стола. Без страха и без диеты.",
        [ZumelSkin.Fairy] = "Исполняет три желания. Все три свои.",
        [ZumelSkin.Cosmonaut] = "Мечтает о невесомости. Дышит огуречным рассолом.",
        [ZumelSkin.Hotdog] = "Очень быстрое питание. Догонит тебя само.",
        [ZumelSkin.Snowman] = "Холодный только снаружи. Морковку не трогать.",
        [ZumelSkin.Santa] = "Точно знает, как ты себя вёл. Подарков не будет.",
    };

    public static void Build(MainMenu menu, ZumelSkinSwitcher dancer, Speaker music)
    {
        var page = Rect("Wardrobe", menu.safeArea).Fill();
        var shop = Rect("Shop", page).Pin(new(0, 0.5f), new(20, 0), sheet);
        WinterMenuLayout.Sheet(shop, CollectionCardStyle.SheetRadius);
        var preview = new MainMenuSkinPreview
        {
            dancer = dancer,
            danceVoice = new() { clips = [.. Resources.LoadAll<SoundClip>("sounds/menu")], music = music, volume = DancerVolume },
            mainPage = menu.mainPage,
            wardrobe = page.Object,
            entry = menu.mainPage.Find(EntryName)!.Need<Button>(),
            shop = shop,
        };
        BuildHead(preview);
        BuildCards(preview);
        BuildFoot(preview);
        menu.Object.Add(preview);
    }

    private static void BuildHead(MainMenuSkinPreview preview)
    {
        preview.back = CollectionCardStyle.BackButton(preview.shop);
        var title = Label("Title", preview.shop, "Гардероб", -6, 23, 326, 68, 42, CollectionCardStyle.Ivory, Align.Center);
        title.MinFontSize = 24;
        title.IsBold = true;
        title.CutsOff = true;
        var coin = Rect("Coin", preview.shop);
        Place(coin, 344, 36, 44, 44);
        Shape(coin, Color.Hex("ffcb4a"), 22);
        Icon("Ushanka", coin, WinterIcon.CoinUshanka, 0, 6, 32, 32).Color = Color.Hex("3c210f");
        preview.balance = Label("Balance", preview.shop, "", 236, 34, 150, 48, 34, CollectionCardStyle.Gold, Align.Right);
        preview.balance.IsBold = true;
    }

    private static void BuildCards(MainMenuSkinPreview preview)
    {
        var skins = Enum.GetValues<ZumelSkin>();
        var window = Rect("Cards", preview.shop);
        Box(window, Margin, CardsTop, view.X, view.Y);
        window.Object.Add<MenuHitGraphic>();
        window.Object.Add<UiMask>();
        var content = Rect("Content", window);
        Box(content, 0, 0, view.X, (skins.Length + Columns - 1) / Columns * (card.Y + Gap) - Gap);
        preview.scroll = window.Object.Add(new ScrollView { Content = content, WheelStep = (card.Y + Gap) / 3 });
        preview.cards = Array.ConvertAll(skins, skin => BuildCard(content, skin, preview.dancer.Catalog!.Find(skin)?.displayName ?? "Вуня как вуня"));

        var track = Rect("Track", preview.shop);
        Box(track, Margin + view.X + 16, CardsTop, 8, view.Y);
        Shape(track, Color.White.Fade(0.1f), 4);
        preview.scrollThumb = Rect("Thumb", track);
        Place(preview.scrollThumb, 0, 0, 8, view.Y / 2);
        Shape(preview.scrollThumb, CollectionCardStyle.Gold, 4);
    }

    private static MainMenuSkinPreview.Card BuildCard(UiRect content, ZumelSkin skin, string caption)
    {
        const float radius = 12;
        var rect = Rect(skin.ToString(), content);
        Box(rect, (int)skin % Columns * (card.X + Gap), (int)skin / Columns * (card.Y + Gap), card.X, card.Y);
        var surface = Shape(rect, Color.Clear, radius);

        var photo = Rect("Portrait", rect);
        Place(photo, 0, 2, card.Y - CaptionHeight - 2, card.Y - CaptionHeight - 2);
        var sprite = Resources.Load<Sprite>("pictures/costumes/" + ZumelSkinCatalog.FileName(skin));
        var portrait = photo.Object.Add(new Picture { Sprite = sprite, CatchesPointer = false });
        var plate = Rect("Plate", rect);
        Place(plate, 0, card.Y - CaptionHeight - 4, card.X - 8, CaptionHeight);
        Shape(plate, CollectionCardStyle.SheetColor, radius - 3);
        var label = Label("Caption", plate, caption, 0, 0, card.X - 24, CaptionHeight, 26, Color.White, Align.Center);

        var frame = Shape(Rect("Highlight", rect).Fill(), Color.Clear, radius);
        frame.border = CollectionCardStyle.Gold;
        frame.stroke = 4;
        var badge = Rect("Equipped", rect).Pin(new(1, 1), new(-10, -10), new(40));
        Shape(badge, CollectionCardStyle.Gold, 20);
        Icon("Check", badge, WinterIcon.Check, 0, 7, 26, 26).Color = Ink;
        return new()
        {
            skin = skin,
            caption = caption,
            description = descriptions[skin],
            button = CollectionCardStyle.Clickable(rect, radius),
            highlight = frame.Object,
            equipped = badge.Object,
            portrait = portrait,
            surface = surface,
            captionLabel = label,
        };
    }

    private static void BuildFoot(MainMenuSkinPreview preview)
    {
        var shop = preview.shop;
        var width = sheet.X - 2 * Margin;
        preview.nameLabel = Label("Name", shop, "", 0, 666, width, 52, 40, CollectionCardStyle.Gold, Align.Left);
        preview.nameLabel.IsBold = true;
        preview.description = Label("Description", shop, "", 0, 716, width, 74, 28, CollectionCardStyle.Ivory, Align.Left);
        preview.description.Wraps = true;
        preview.rewardLabel = Label("Reward", shop, "", -188, 800, 360, 76, 25, Muted, Align.Left);

        var wear = Button("Action", shop, "", 198, 800, 340, 76, WinterIcon.Hanger, primary: true);
        WoodenButton.Dress(wear, 36, seed: 7, snow: 7);
        wear.UseExactBounds();
        preview.action = wear;
        preview.actionLabel = wear.Below<Label>(inactiveToo: true)!;
        preview.actionLabel.Align = Align.Center;
        preview.actionLabel.Rect.OffsetLow = -preview.actionLabel.Rect.OffsetHigh;
    }
}
