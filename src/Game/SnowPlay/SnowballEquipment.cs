using Zumel.Inventory;
using Zumel.Winter;

namespace Zumel.Snowballs;

/// <summary>Scoops snowballs with the maker and throws them.</summary>
public class SnowballEquipment : InventoryEquipmentAction
{
    public InventoryItem? snowballPrefab;
    public SnowballMakerMotion? makerView;
    public DaruzSnow? dynamicSnow;
    public SnowballThrowMotion? throwMotion;
    public float throwSpeed = 18;

    public float ThrowSpeed => throwSpeed;
    public bool IsCrafting => false;
    public bool IsThrowing => false;
    public override bool HandlesSelection => false;
    public override bool CanUse => false;
    public override string Prompt => "";
    public override string ButtonLabel => "";
    public override void Use() { }
}
