namespace Zumel.Inventory;

/// <summary>Lies on other things of its pile, and sinks by a layer when one of them is taken away.</summary>
public class PiledItem : Component
{
    private const float Speed = 2.5f;           // m/s
    private const float Slack = 0.02f;          // m aside within which another still lies under it

    public InventoryItem[] under = [];
    public float layerHeight;

    private float foot;                         // of the pile

    protected override void Created() => foot = Object.Position.Y - under.Length * layerHeight;

    protected override void PhysicsStep()
    {
        if (Need<InventoryItem>() is { Owner.Alive: true } or { InUse: true })
        {
            Destroy();
            return;
        }
        var layers = 0;
        foreach (var item in under) if (Carries(item)) layers++;
        var place = Object.Position;
        var height = Maths.Towards(place.Y, foot + layers * layerHeight, Speed * Time.Delta);
        if (height != place.Y) Object.Position = place with { Y = height };
    }

    private bool Carries(InventoryItem item) =>
        item is { Alive: true, IsActive: true, Owner: null, InUse: false } && (item.Object.Position - Object.Position).Flat.Length() < Slack;
}
