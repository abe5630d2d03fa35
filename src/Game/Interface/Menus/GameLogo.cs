namespace Zumel.Interface;

/// <summary>The name of the game as it is drawn, in the alphabet of the chosen language.</summary>
public class GameLogo : Component
{
    private Picture picture = null!;
    private bool? isCyrillic;

    public static UiRect Build(UiRect parent)
    {
        var rect = WinterMenuLayout.Rect("Logo", parent);
        rect.Object.Add(new GameLogo { picture = rect.Object.Add(new Picture { KeepsAspect = true, CatchesPointer = false }) });
        return rect;
    }

    protected override void Enabled() => Choose();

    protected override void LateFrame() => Choose();

    private void Choose()
    {
        var isRussian = LangController.instance is { currLang: LangController.Language.Rus };
        if (isRussian == isCyrillic) return;
        isCyrillic = isRussian;
        picture.Sprite = Resources.Load<Sprite>(isRussian ? "pictures/logo_cyrillic" : "pictures/logo_latin");
        picture.Sprite?.Texture.UnpackAhead();
    }
}
