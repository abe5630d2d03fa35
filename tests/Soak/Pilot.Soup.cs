using static Zumel.Tests.Chores;

namespace Zumel.Tests.Soak;

// A whole pot of soup, from seed to bowl.
internal sealed partial class Pilot
{
    private const int LogsForSoup = 4;

    /// <summary>The next thing that the soup wants: something sown, watered, picked or put in, or a fire. True once it is ready.</summary>
    public bool CookSoup()
    {
        if (Pot.Servings > 0) return true;
        var carried = Array.Find(BorschtCooking.Ingredients, id => Missing(id) > 0 && Pockets.CountItem(id) >= Missing(id));
        if (carried != null) AddToSoup(carried);
        else if (Missing("grown_onion") > 0 && !Onions.Watered) PlantOnions();
        else if (NeedsSowing("carrot") || NeedsSowing("beetroot")) SowRoots();
        else if (!Bed.Watered && Bed.HasPlants) WaterBed();
        else if (Missing("potato") > 0) TakeToSoup("potato");
        else if (Missing("cabbage") > 0) TakeToSoup("cabbage");
        else if (Missing("carrot") > 0) PickRoots("carrot");
        else if (Missing("beetroot") > 0) PickRoots("beetroot");
        else if (Missing(WaterBucketItem.WaterId) > 0) DrawWater();
        else if (!Pot.HasCookingHeat && FireChores.Wood == 0) ChopWood(LogsForSoup);
        else if (!Pot.HasCookingHeat) FeedStove();
        else if (Onions.Ready) PickOnions();
        return false;
    }
}
