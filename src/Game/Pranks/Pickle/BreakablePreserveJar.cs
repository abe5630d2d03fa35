namespace Zumel.Pranks;

/// <summary>A jar of preserves that the hammer smashes. About every second one holds a rotten pickle.</summary>
public class BreakablePreserveJar : InventoryUseTarget
{
    private const float UsualHeight = 0.45f;    // m, of the jar that the broken one is modelled after
    private const float PickleAbove = 0.08f;    // m
    private const float Volume = 0.85f;

    public float rottenPickleChance = 0.5f;     // 0: never, whatever the balance says
    public InventoryItem? rottenPickle;
    public SceneObject? breakEffect;
    public SoundClip? glassBreak;
    public SceneObject? shatterOrigin;

    public bool Broken { get; private set; }
    public bool DroppedPickle { get; private set; }

    public float DropChance =>
        rottenPickleChance <= 0 ? 0 : Math.Clamp(ProxyScriptsManager.Active?.rottenPickleDropChance ?? rottenPickleChance, 0, 1);

    public override float InteractionDistance => HammerEquipment.Range;
    public override bool HandInteraction => false;
    public override bool Available => IsActive && !Broken;
    public override string ActionLabel => "";
    public override string GetInteractionVerb(PlayerInventory inventory) => "Разбить";

    public override bool TryUse(PlayerInventory inventory, out string message)
    {
        message = "";
        if (!Available || inventory is not { Alive: true, CanControl: true }) return false;
        if (inventory.SelectedItem?.ItemId == ItemIds.Hammer) return inventory.Get<HammerEquipment>()?.Strike(this) ?? false;
        // Only now: jars stand on many shelves, and he is not told of a hammer whenever his look passes one.
        message = inventory.Missing(ItemIds.Hammer, "Нужен молоток");
        return false;
    }

    /// <summary>Only a jar that the boy smashed counts for his achievements.</summary>
    public bool Shatter(PlayerInventory? user)
    {
        if (!Available) return false;
        Broken = true;
        if (user.Alive) AchievementProgressManager.RecordFlag("jar_break");

        var point = (shatterOrigin.IfAlive ?? Object).Position;
        var heights = AllBelow<Visual>(inactiveToo: true).Select(visual => visual.Bounds.Max.Y - Object.Position.Y);
        var height = heights.DefaultIfEmpty(UsualHeight).Max();
        Shape[] boy = [.. user.IfAlive?.Above<Controller>()?.AllBelow<Shape>() ?? []];
        Object.IsEnabled = false;

        Burst(point, Math.Clamp(height / UsualHeight, 0.4f, 2.8f), boy);
        if (rottenPickle.Alive && Dice.Game.Chance(DropChance))
        {
            DropPickle(rottenPickle, point, boy);
            if (user.Alive) AchievementProgressManager.RecordFlag("pickle_found");
        }
        Object.Destroy();
        return true;
    }

    private void Burst(Vector3 point, float scale, Shape[] boy)
    {
        var remains = breakEffect.IfAlive?.Spawn(point, Quaternion.Identity) ?? Scenes.Active.Create("");
        remains.Name = "Broken preserve jar";
        remains.Position = point;
        remains.LocalScale = new(scale);
        remains.GetOrAdd<JarShatterEffect>().Burst(point, boy);
        remains.Add(new Speaker { Near = 1.5f, Far = 24 }).PlayOnce(glassBreak, Volume);
    }

    private void DropPickle(InventoryItem template, Vector3 point, Shape[] boy)
    {
        var lying = Rotation.Euler(0, Dice.Game.Range(0, 360), 80);
        var pickle = template.Object.Spawn(point + Vector3.Up * PickleAbove, lying);
        pickle.Need<Body>().Velocity = Vector3.Up * 0.3f;
        pickle.Add(new JarLootCollisionRelease { actors = boy });
        DroppedPickle = true;
    }
}
