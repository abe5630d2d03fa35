using Zumel.Inventory;

namespace Zumel.Throwing;

/// <summary>Throws vegetables and worse.</summary>
public class VegetableThrowEquipment : InventoryEquipmentAction
{
    private static readonly string[] supported = ["potato", "beetroot", "cabbage", "grown_onion", "toilet_poop", "firework_rocket"];

    public static bool Supported(string? id) => supported.Contains(id);
    public static bool IsThrowable(string? id) => Supported(id) || id is "snowball" or "snow_boulder";

    public override bool HandlesSelection => false;
    public override bool CanUse => false;
    public override string Prompt => "";
    public override string ButtonLabel => "Бросить";
    public override void Use() { }
    public bool ThrowSelected() => false;
}
