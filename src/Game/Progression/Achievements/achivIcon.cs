namespace Zumel.Progression;

/// <summary>One card of the achievements page, or its large view.</summary>
public class achivIcon : Component
{
    public bool isunlocked;
    public SceneObject? locker;                 // the padlock
    public SceneObject? greenRamka;             // the frame of the selected card
    public Picture? icon;
    public AchievementSymbolGraphic? symbol;    // shown while the icon has no sprite

    // As the window frames and fences of the house are painted.
    private static readonly Color[] paints = [Color.Hex("96392b"), Color.Hex("2c5f8c"), Color.Hex("2f7050"), Color.Hex("74406a")];

    /// <summary>What an earned card is painted with: neighbours differ.</summary>
    public static Color PaintOf(int id) => paints[id % paints.Length];

    public void selected() => greenRamka?.IsEnabled = true;
    public void unselected() => greenRamka?.IsEnabled = false;
    public void whiteColor() => Show(unlocked: true);
    public void grayColor() => Show(unlocked: false);
    public void updateIcon() => Show(isunlocked);

    /// <summary>Becomes the card of this achievement, as it stands now.</summary>
    public void Present(int id, Sprite? picture)
    {
        icon?.Sprite = picture;
        symbol?.achievementId = id;
        Get<CollectionCardStyle>()?.paint = PaintOf(id);
        Show(AchievementSystem.HasUnlocked(id));
    }

    private void Show(bool unlocked)
    {
        isunlocked = unlocked;
        Paint(unlocked ? CollectionCardStyle.Gold : CollectionCardStyle.LockedIcon);
        symbol?.isGilt = unlocked;
        locker?.IsEnabled = !unlocked;
        RefreshStyle();
    }

    public void Paint(Color color)
    {
        var hasPicture = icon?.Sprite != null;
        icon?.IsEnabled = hasPicture;
        icon?.Color = color;
        symbol?.IsEnabled = !hasPicture;
        symbol?.Color = color;
    }

    public void RefreshStyle() => Get<CollectionCardStyle>()?.SetState(isunlocked);
}
