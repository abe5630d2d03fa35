namespace Zumel.Survival;

// What the boy can do with the pot: add to the recipe, spoil it, fill the dog's bowl.
public partial class BorschtCooking
{
    public override bool Available => IsActive && !IsTaken;
    public override bool IsChore => true;
    public override bool HandInteraction => false;
    public override float InteractionDistance => StoveFireboxDoor.Range;
    public override string ActionLabel => "";
    public override float Progress => IngredientsReady ? CookProgress : IngredientProgress;
    public override string ProgressLabel => IngredientsReady ? "Варится борщ" : "Ингредиенты борща";

    public override string GetInteractionVerb(PlayerInventory inventory) => inventory.SelectedItem?.ItemId switch
    {
        DogQuest.EmptyDish => "Налить борщ",
        WaterBucketItem.WaterId => WaterBucketPour.CanPourOn(this, inventory) ? "Налить воду в кастрюлю" : "",
        ItemIds.Poop or ItemIds.RottenPickle => "Положить",
        { } id when CanAdd(id) => "Положить",
        _ => "",
    };

    public override string HoverRequirement(PlayerInventory inventory) => inventory.SelectedItem?.ItemId switch
    {
        DogQuest.EmptyDish => RequirementForDog,
        ItemIds.Poop or ItemIds.RottenPickle => RequirementForSpoiling,
        _ => "",
    };

    private string RequirementForDog =>
        servings == 0 ? "Нужен готовый борщ"
        : IsContaminated ? "Борщ испорчен"
        : servings == 1 && DadServing ? "Последнюю порцию берёт Вуня"
        : "";

    private string RequirementForSpoiling => CanContaminate ? "" : IsContaminated ? "Борщ уже испорчен" : "Нужен борщ в кастрюле";

    public override bool TryUse(PlayerInventory inventory, out string message)
    {
        message = "";
        if (!Available || inventory is not { Alive: true, CanControl: true, SelectedItem: { } item }) return false;
        return item.ItemId switch
        {
            DogQuest.EmptyDish => FillDogDish(item, out message),
            ItemIds.Poop => AddPoop(inventory, out message),
            ItemIds.RottenPickle => AddRottenPickle(inventory, out message),
            WaterBucketItem.WaterId => inventory.Get<WaterBucketPour>()?.TryPourSoup(this) == true,
            _ => AddVegetable(inventory, item),
        };
    }

    private bool AddVegetable(PlayerInventory inventory, InventoryItem item)
    {
        if (!AddIngredient(item.ItemId)) return false;
        Plop();
        inventory.PlayHeldItemAction(item);
        inventory.ConsumeSelected();
        return true;
    }

    public bool AddPoop(PlayerInventory inventory, out string message) => Spoil(SoupContaminant.Poop, inventory, out message);
    public bool AddRottenPickle(PlayerInventory inventory, out string message) => Spoil(SoupContaminant.RottenPickle, inventory, out message);

    private bool Spoil(SoupContaminant kind, PlayerInventory inventory, out string message)
    {
        message = RequirementForSpoiling;
        if (message != "") return false;
        contaminant = kind;
        ThrowIntoSoup(inventory);
        return true;
    }

    private void ThrowIntoSoup(PlayerInventory inventory)
    {
        var item = inventory.SelectedItem;
        if (item == null || inventory.HeldVisual?.Find("Look") is not { } inHand)
        {
            inventory.ConsumeSelected();
            Plop();
            return;
        }
        var toss = new SoupToss(item.ItemId, inHand, WaterPourPoint);
        inventory.ConsumeForSoupThrow(toss.Seconds);
        Run(TossIngredient(toss));
    }

    private Steps TossIngredient(SoupToss toss)
    {
        yield return Wait.For(toss.Fly());
        Plop();
    }

    public bool FillDogDish(InventoryItem item, out string message)
    {
        message = RequirementForDog;
        if (DogQuest.Active is not { } quest || item.ItemId != DogQuest.EmptyDish) return false;
        if (message != "" || !TryTakeServing()) return false;
        DogQuest.SoupIn(item.Object)?.IsEnabled = true;
        item.ChangeDefinition(DogQuest.FullDish, "Миска с борщом", quest.filledDishIcon);
        return true;
    }
}
