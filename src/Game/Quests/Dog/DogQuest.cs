namespace Zumel.YardDog;

/// <summary>Feeding and freeing the yard dog. Not built yet: so far it only says what the pot needs to fill the dog's bowl.</summary>
public class DogQuest : Component
{
    public InventoryItem? dish;
    public SceneObject? foodPile;
    public Sprite? filledDishIcon;

    public static DogQuest? Active { get => field.IfAlive; private set; }

    protected override void Created() => Active = this;
}
