namespace Zumel.Pranks;

/// <summary>The note with the laptop's code. Each run it lies in another drawer.</summary>
public class ComputerPasswordNote : InventoryUseTarget
{
    private const float ReadableFrom = 0.65f;           // share of the drawer's way out

    public List<SearchableFurniturePart> drawers = [];
    public Label? printedPassword;
    public Vector3 drawerLocalPosition = new(0, -0.038f, -0.15f);

    private ComputerPrank? computer;

    public SearchableFurniturePart? Drawer { get; private set; }

    public override string ActionLabel => "Прочитать записку";
    public override bool Available => IsActive && computer.Alive && Drawer is { Alive: true, OpenFraction: > ReadableFrom };

    public void Initialize(ComputerPrank prank)
    {
        computer = prank;
        printedPassword?.Text = prank.Password;
        if (drawers.Count > 0) LayInto(Dice.Game.Pick(drawers));
    }

    internal void LayInto(SearchableFurniturePart drawer)
    {
        Drawer = drawer;
        Object.SetParent(Drawer.Object, keepPlace: false);
        Object.LocalPosition = drawerLocalPosition;
        Object.LocalRotation = Quaternion.Identity;
    }

    public override string GetInteractionVerb(PlayerInventory inventory) => "Прочитать";

    public override bool TryUse(PlayerInventory inventory, out string message)
    {
        message = computer is { dad.IsAggressive: true } ? ComputerPrank.NotNow : "";
        return message == "" && Available && computer!.ReadNote(inventory);
    }
}
