namespace Zumel;

/// <summary>The wardrobe of the main menu. Until it opens only its accounts are kept.</summary>
public class MainMenuSkinPreview : Component
{
    private const string InventoryKey = "Zumel.Wardrobe.v1";

    public sealed class Inventory { public int owned = 1, spent; }

    public static int WalletBalance() => RunCoins.Balance(Json.Read<Inventory>(Prefs.Get(InventoryKey, "{}"))?.spent ?? 0);
}
