namespace Zumel.Interface;

/// <summary>The father's fancy dress. His own clothes need no entry.</summary>
public sealed class ZumelSkinCatalog
{
    public const string Folder = "costumes";

    private static readonly (ZumelSkin Id, string Name)[] shipped =
    [
        (ZumelSkin.Banana, "Банан"),
        (ZumelSkin.Clown, "Клоун"),
        (ZumelSkin.Dumpling, "Пельмень"),
        (ZumelSkin.Tsar, "Царь"),
        (ZumelSkin.Rooster, "Петух"),
        (ZumelSkin.Knight, "Рыцарь"),
        (ZumelSkin.Fairy, "Фея"),
        (ZumelSkin.Cosmonaut, "Космонавт"),
        (ZumelSkin.Hotdog, "Хот-дог"),
        (ZumelSkin.Snowman, "Снеговик"),
        (ZumelSkin.Santa, "Дед Мороз"),
    ];

    public ZumelSkinDefinition?[] costumes = [];

    /// <summary>The costumes of the game. No file is read yet.</summary>
    public static ZumelSkinCatalog Load() => new()
    {
        costumes = Array.ConvertAll(shipped, costume => new ZumelSkinDefinition
        {
            id = costume.Id,
            displayName = costume.Name,
            file = $"{Folder}/{FileName(costume.Id)}",
        }),
    };

    public static string FileName(ZumelSkin id) => id.ToString().ToLowerInvariant();

    public ZumelSkinDefinition? Find(ZumelSkin id) => Array.Find(costumes, costume => costume?.id == id);
}
