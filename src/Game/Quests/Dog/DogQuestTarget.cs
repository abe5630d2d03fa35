namespace Zumel.YardDog;

/// <summary>The yard dog as something to feed and to set free. It won't sit still, so a look in its direction is enough.</summary>
public class DogQuestTarget : InventoryUseTarget
{
    private const float Reach = 5;              // m along the look
    private const float FarthestDog = 5.5f;     // m from the eye
    private const float AimHeight = 0.65f;      // m above its paws
    private const float AimRadius = 1.6f;       // m
    private const float SightGap = 0.1f;        // m before the dog in which nothing hides it

    public DogQuest? quest;

    private bool IsFed => quest is { HasBeenFed: true };

    public override float InteractionDistance => Reach;
    public override bool HandInteraction => false;
    public override AimTurn AimTurn => AimTurn.Dog;
    public override string ActionLabel => IsFed ? "Цепь можно перекусить плоскогубцами" : "Накормить собаку";

    public override bool Available =>
        IsActive && quest is { IsActive: true, CurrentPhase: DogQuest.Phase.Guarding or DogQuest.Phase.Eating or DogQuest.Phase.Calm };

    public override string GetInteractionVerb(PlayerInventory inventory) =>
        IsFed ? "Перекусить" : inventory.SelectedItem?.ItemId == DogQuest.FullDish ? "Накормить" : "Осмотреть";

    public override string HoverRequirement(PlayerInventory inventory) =>
        IsFed ? inventory.Missing(ItemIds.Pliers, "Нужны плоскогубцы") : "";

    public override bool TryUse(PlayerInventory inventory, out string message)
    {
        message = "Сначала накормите собаку";
        return Available && (IsFed ? quest!.TryCut(inventory, out message) : quest!.TryFeed(inventory, out message));
    }

    /// <summary>Whoever looks at the dish beside it, or another thing that he could take, means that, also from too far away.</summary>
    public override InventoryUseTarget? ClaimAim(PlayerInventory inventory, Shape? hit, float distance, InventoryUseTarget? found)
    {
        var meansThing = hit.Alive && hit.Above<InventoryItem>() is { IsFree: true };
        return !found.Alive && !meansThing && TryGetAreaTarget(inventory.View!, inventory.player.IfAlive?.Object, out var dog) ? dog : found;
    }

    public static bool TryGetAreaTarget(Camera view, SceneObject? player, out DogQuestTarget? target)
    {
        target = null;
        if (DogQuest.Active is not { IsActive: true } quest) return false;
        var candidate = quest.HasBeenFed ? quest.cutTarget : quest.feedTarget;
        if (candidate is not { Available: true }) return false;

        var (eye, look) = view.CenterRay();
        var way = quest.DogPosition + Vector3.Up * AimHeight - eye;
        var ahead = Vector3.Dot(way, look);
        if (ahead is < 0 or > Reach || way.Length() > FarthestDog || Vector3.Distance(way, look * ahead) > AimRadius) return false;

        foreach (var hit in Physics.CastRay(eye, way.Normalized, way.Length() - SightGap))
            if (Hides(hit.Shape, quest, player)) return false;
        target = candidate;
        return true;
    }

    private static bool Hides(Shape shape, DogQuest quest, SceneObject? player)
    {
        var isBoy = player != null && shape.Object.IsBelow(player);
        var isDish = quest.dish.Alive && shape.Object.IsBelow(quest.dish.Object);
        return !isBoy && !isDish && shape.Above<DogQuest>() != quest && shape.Above<DogQuestTarget>()?.quest != quest;
    }
}
