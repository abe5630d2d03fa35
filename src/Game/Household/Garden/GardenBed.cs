namespace Zumel.Survival;

/// <summary>A bed of squares that are sown one by one and watered all at once.</summary>
public class GardenBed : Component
{
    public GardenCell[] cells = [];
    public float growSeconds = 10;
    public GardenEffects? effects;

    private bool watered;

    public bool Watered => watered;
    public bool HasPlants => Array.Exists(cells, static cell => cell.Planted);
    public bool CanWater => !watered && HasPlants;
    public bool Growing => watered && Array.Exists(cells, static cell => cell.Planted && !cell.Ready);

    /// <summary>The mean growth of what is planted.</summary>
    public float Progress
    {
        get
        {
            var planted = 0;
            var growth = 0f;
            foreach (var cell in cells)
            {
                if (!cell.Planted) continue;
                planted++;
                growth += cell.Growth;
            }
            return planted > 0 ? growth / planted : 0;
        }
    }

    public bool TryPlant(GardenCell? cell, PlayerInventory inventory, out string message)
    {
        message = "Сначала соберите урожай в этом квадрате";
        if (inventory is not { Alive: true, CanControl: true } || cell is not { Alive: true, Planted: false } || !cells.Contains(cell)) return false;

        message = "Выберите пакетик семян";
        var crop = GardenCell.CropOf(inventory.SelectedItem?.ItemId);
        if (crop == GardenCell.NoCrop) return false;

        ResetIfEmpty();
        cell.Sow(crop);
        effects?.Sow(cell.Object.Position);
        inventory.PlayHeldItemAction(inventory.SelectedItem);
        inventory.ConsumeSelected();
        message = watered ? "Квадрат засеян · 3 растения" : "Квадрат засеян · 3 растения · нужен полив";
        return true;
    }

    public bool Water()
    {
        if (!CanWater) return false;
        watered = true;
        return true;
    }

    /// <summary>A bed without plants is dry again.</summary>
    public void ResetIfEmpty() => watered &= HasPlants;
}
