using static Zumel.Tests.Chores;

namespace Zumel.Tests.Soak;

// The garden, and the soup that comes of it.
internal sealed partial class Pilot
{
    /// <summary>How many the pot still wants, or the next one if there is soup in it.</summary>
    public static int Missing(string ingredient)
    {
        var place = Array.IndexOf(BorschtCooking.Ingredients, ingredient);
        return Pot.Required(place) - (Pot.Servings > 0 ? 0 : Pot.Added(place));
    }

    /// <summary>Out of a box or off a shelf, until he has so many.</summary>
    public bool TakeFromStore(string id, int count)
    {
        InventoryUseTarget store = id.EndsWith("_seeds", StringComparison.Ordinal)
            ? Scenes.FindAll<SeedSupply>().Find(supply => supply.seeds!.ItemId == id)!
            : Scenes.FindAll<VegetableSupply>().Find(supply => supply.vegetable!.ItemId == id)!;
        if (Pockets.CountItem(id) < count && StandBefore(store) is { } stand) WalkTo(stand);
        return TakeUntil(count, id, store, () => store.Below<Shape>()!.Bounds.Center);
    }

    private bool TakeUntil(int count, string id, InventoryUseTarget source, Func<Vector3> aim)
    {
        while (Pockets.CountItem(id) < count)
        {
            var had = Pockets.CountItem(id);
            if (!Use(source, aim)) return false;
            Frame();
            if (Pockets.CountItem(id) == had) return false;
        }
        return true;
    }

    /// <summary>Planted and watered.</summary>
    public bool PlantOnions()
    {
        if (Onions.Watered) return true;
        if (!DrawWater() || !Onions.Planted && !Use(Onions, () => Onions.Object.Position)) return false;
        Wait(0.3f);
        return Use(Onions, () => Onions.Object.Position) && Onions.Watered;
    }

    public bool PickOnions() => TakeUntil(Missing("grown_onion"), "grown_onion", Onions, () => Onions.Object.Position);

    private static int CropOf(string id) => id == "carrot" ? GardenCell.CarrotCrop : GardenCell.BeetrootCrop;
    private static GardenCell? Square(string id) => Array.Find(Bed.cells, cell => cell.Crop == CropOf(id));

    /// <summary>Carrots or beetroots: neither in the soup, nor in his pocket, nor in the ground.</summary>
    public static bool NeedsSowing(string id) => Missing(id) > Pockets.CountItem(id) && Square(id) == null;

    /// <summary>Both seeds from the kitchen into the bed.</summary>
    public bool SowRoots()
    {
        string[] wanted = [.. new[] { "carrot", "beetroot" }.Where(NeedsSowing)];
        return Array.TrueForAll(wanted, id => TakeFromStore(id + "_seeds", 1)) && Array.TrueForAll(wanted, Sow);
    }

    /// <summary>From the seeds in his pocket; he still has to water them.</summary>
    public bool Sow(string id)
    {
        var square = Array.Find(Bed.cells, cell => !cell.Planted)!;
        return Take(id + "_seeds", mayFetch: false) && Use(square, () => square.Object.Position) && Square(id) != null;
    }

    public bool WaterBed()
    {
        if (Bed.Watered) return true;
        if (!DrawWater() || Array.Find(Bed.cells, cell => cell.Planted) is not { } square || !Use(square, () => square.Object.Position)) return false;
        Wait(PourSeconds, until: () => Bed.Watered);
        return Bed.Watered;
    }

    public bool PickRoots(string id) => Square(id) is { Ready: true } square && TakeUntil(Missing(id), id, square, () => square.Object.Position);

    /// <summary>From its box in the kitchen, as many as the pot still wants.</summary>
    public bool TakeToSoup(string vegetable) => TakeFromStore(vegetable, Missing(vegetable)) && AddToSoup(vegetable);

    /// <summary>All of this that he carries and the pot still wants.</summary>
    public bool AddToSoup(string ingredient)
    {
        if (!WalkTo(AtStove)) return false;
        while (Missing(ingredient) > 0 && Take(ingredient, mayFetch: false))
        {
            if (!Use(Pot, OverPot)) return false;
            Wait(ingredient == WaterBucketItem.WaterId ? PourSeconds : 0.3f, until: () => Missing(ingredient) == 0);
        }
        return Missing(ingredient) == 0;
    }

    private static Vector3 OverPot() => Pot.Object.Position - Vector3.Up * 0.1f;

    public bool FillDogBowl() =>
        Take(DogQuest.EmptyDish) && WalkTo(AtStove) && Use(Pot, OverPot) && Pockets.CountItem(DogQuest.FullDish) > 0;
}
