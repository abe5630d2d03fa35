namespace Zumel.Survival;

/// <summary>One square of a bed: a packet of seeds gives three carrots or three beetroots.</summary>
public class GardenCell : InventoryUseTarget
{
    public const int NoCrop = 0;
    public const int CarrotCrop = 1;
    public const int BeetrootCrop = 2;
    public const int Plants = 3;
    private const float SwellsFrom = 0.9f;      // of the growth: from there on the root shows

    private static readonly CachedText<(int Crop, int Left)> harvestLabel =
        new(ripe => $"Собрать {(ripe.Crop == CarrotCrop ? "морковь" : "свёклу")} · осталось {ripe.Left}");
    private static readonly CachedText<string> growthLabel = new(percent => "Растёт · " + percent);

    public GardenBed? bed;
    public InventoryItem? carrot;
    public InventoryItem? beetroot;
    public DugSoil? soil;

    // One of each for every plant: its leaves, and the root that shows when it is ripe.
    public SceneObject[] carrotSprouts = [];
    public SceneObject[] beetSprouts = [];
    public SceneObject[] carrotMatures = [];
    public SceneObject[] beetMatures = [];
    public float plantedFoliageFraction = 0.18f;
    public Vector3 foliageFullScale = Vector3.One;

    private int crop;
    private float growth;
    private int harvestRemaining;

    public int Crop => crop;
    public float Growth => growth;
    public bool Planted => crop != NoCrop;
    public bool Ready => Planted && growth >= 1;
    public int HarvestRemaining => harvestRemaining;

    public override bool Available => IsActive && bed.Alive;
    public override bool IsChore => true;
    public override bool HandInteraction => false;
    public override float InteractionDistance => 4.5f;

    public override string ActionLabel =>
        !Planted ? "Засеять квадрат · 3 растения"
        : Ready ? harvestLabel.Of((crop, harvestRemaining))
        : bed is not { Watered: true } ? "Нужен полив"
        : growthLabel.Of(NumberText.Percent(growth));

    /// <summary>Of a bed that he could water now there is nothing to say.</summary>
    public override string GetActionLabel(PlayerInventory inventory) =>
        !Ready && WaterBucketPour.CanPourOn(bed, inventory) ? "" : ActionLabel;

    public override string GetInteractionVerb(PlayerInventory inventory) =>
        Ready ? "Собрать"
        : WaterBucketPour.CanPourOn(bed, inventory) ? "Полить"
        : Planted ? ""
        : "Засеять";

    public override string HoverRequirement(PlayerInventory inventory)
    {
        if (Ready || WaterBucketPour.CanPourOn(bed, inventory)) return "";
        if (Planted && bed is { Watered: true }) return "";        // how it grows stands on the board
        if (Planted) return inventory.Missing(WaterBucketItem.WaterId, ActionLabel);
        if (CropOf(inventory.SelectedItem?.ItemId) != NoCrop) return "";
        var seeds = inventory.CountItem(ItemIds.CarrotSeeds) > 0 ? ItemIds.CarrotSeeds : ItemIds.BeetrootSeeds;
        return inventory.Missing(seeds, "Выберите пакетик семян");
    }

    public static int CropOf(string? seedsId) => seedsId switch
    {
        ItemIds.CarrotSeeds => CarrotCrop,
        ItemIds.BeetrootSeeds => BeetrootCrop,
        _ => NoCrop,
    };

    public override bool TryUse(PlayerInventory inventory, out string message)
    {
        message = "";
        if (!Available || inventory is not { Alive: true, CanControl: true }) return false;
        if (!Ready && WaterBucketItem.HeldBy(inventory) is { IsFilled: true }) return inventory.Get<WaterBucketPour>()?.TryPourGarden(bed) == true;
        if (!Planted) return bed!.TryPlant(this, inventory, out message);
        return Ready && Harvest(inventory, out message);
    }

    internal void Sow(int kind)
    {
        crop = kind;
        growth = 0;
        harvestRemaining = kind == NoCrop ? 0 : Plants;
        Refresh();
    }

    private bool Harvest(PlayerInventory inventory, out string message)
    {
        message = PlayerInventory.NoRoom;
        if (!inventory.TryGrantStack(crop == CarrotCrop ? carrot : beetroot, 1, VegetableSupply.CarryLimit)) return false;
        harvestRemaining--;
        bed!.effects?.Pull(carrotSprouts[harvestRemaining].Position);
        if (harvestRemaining == 0) Sow(NoCrop);
        Refresh();
        bed.ResetIfEmpty();
        message = "Урожай собран";
        return true;
    }

    protected override void Created() => Refresh();
    protected override void Frame() => Simulate(Time.Delta);

    public void Simulate(float seconds)
    {
        if (!Planted || Ready || bed is not { Watered: true }) return;
        growth = MathF.Min(1, growth + MathF.Max(0, seconds) / MathF.Max(1, bed.growSeconds));
        Refresh();
    }

    private void Refresh()
    {
        soil?.Show(Planted, isWet: bed is { Watered: true });
        ShowPlants(carrotSprouts, carrotMatures, crop == CarrotCrop ? harvestRemaining : 0);
        ShowPlants(beetSprouts, beetMatures, crop == BeetrootCrop ? harvestRemaining : 0);
    }

    private void ShowPlants(SceneObject[] leaves, SceneObject[] roots, int count)
    {
        var size = foliageFullScale * Maths.Lerp(plantedFoliageFraction, 1, Maths.Smooth(growth));
        var root = Maths.Smooth(Maths.Unlerp(SwellsFrom, 1, growth));
        for (var i = 0; i < leaves.Length; i++)
        {
            leaves[i].IsEnabled = i < count;
            leaves[i].LocalScale = size;
            roots[i].IsEnabled = i < count && root > 0;
            roots[i].LocalScale = new(root);
        }
    }
}
