namespace Zumel.Inventory;

/// <summary>Stands under the camera for one or more kinds of items and shows them in the boy's hand, each with a visual of its own.</summary>
public class InventoryHeldView : Component
{
    public string[] itemIds = [];
    public SceneObject? waterSurface;
    public SceneObject? filling;                // shown for the last of the ids: the full vessel
    public bool externallyDriven;               // another routine switches this view on and off
    public SceneObject? visualTemplate;
    public SceneObject? visualInstance;         // the one shown now

    private readonly Dictionary<SceneObject, SceneObject> made = [];       // by template

    public SceneObject? VisualTemplate => visualTemplate;
    public SceneObject? VisualInstance => visualInstance;

    public bool Matches(InventoryItem? item) => item.Alive && itemIds.Contains(item.ItemId);

    public void Display(InventoryItem? item, bool visible)
    {
        var template = (Matches(item) ? item!.HeldVisualTemplate.IfAlive : null) ?? visualTemplate.IfAlive;
        if (template != null && (Matches(item) || visualInstance == null)) Show(template);
        filling.IfAlive?.IsEnabled = item.Alive && item.ItemId == itemIds[^1];
        waterSurface.IfAlive?.IsEnabled = item.Alive && item.Get<WaterBucketItem>() is { IsFilled: true };
        if (!externallyDriven) Object.IsEnabled = visible;
    }

    private void Show(SceneObject template)
    {
        if (made.TryGetValue(template, out var visual) && visual == visualInstance) return;
        if (visual == null)
        {
            if (made.Count == 0) HidePlaceholder();
            visual = template.Clone(Object);
            made[template] = visual;
            visual.LocalPosition = Vector3.Zero;
            visual.LocalRotation = Quaternion.Identity;
            visual.LocalScale = Vector3.One;
        }
        visualInstance.IfAlive?.IsEnabled = false;
        visualInstance = visual;
        visual.IsEnabled = true;
        visual.Get<InventoryHeldPose>()?.Apply(Object, Above<Camera>());
        waterSurface = visual.Child("Water surface");
    }

    private void HidePlaceholder()
    {
        foreach (var visual in AllBelow<Visual>(inactiveToo: true)) visual.IsEnabled = false;
        waterSurface.IfAlive?.IsEnabled = false;
    }
}
