namespace Zumel.Inventory;

/// <summary>The places for logs in a fire, and the mouth through which they fly in. What a log is worth is up to the fire.</summary>
public class FirewoodSocket : Component
{
    private const float UnknownLogSize = 0.1f;  // m

    /// <summary>Its forward axis points out of the mouth; upwards for a fire that is fed from above.</summary>
    public SceneObject? entry;

    /// <summary>In the order in which they are filled.</summary>
    public SceneObject[] logs = [];

    public SceneObject? volumeFrame;
    public Vector3 volumeCentre;
    public Vector3 volumeSize;

    /// <summary>Throws a log from the boy's arms. When it lands, the fire is asked again and then takes it.</summary>
    public bool TryLoad(PlayerInventory? inventory, int nextLog, Func<bool> canAccept, Func<bool> commit)
    {
        if (!inventory.Alive || !entry.Alive || nextLog < 0 || nextLog >= logs.Length) return false;
        return inventory.WoodFeed.TryBegin(this, nextLog, canAccept, commit);
    }

    public Bounds LogBounds(int index)
    {
        var log = logs.ElementAtOrDefault(index);
        var bounds = log.Alive ? BoundsOf(log.AllBelow<MeshVisual>(inactiveToo: true)) : null;
        return bounds ?? new(Object.Position, new(UnknownLogSize));
    }

    public Vector3 LogCentre(int index) => LogBounds(index).Center;

    /// <summary>In the world, also of meshes that are switched off.</summary>
    internal static Bounds? BoundsOf(List<MeshVisual> visuals)
    {
        Bounds? all = null;
        foreach (var visual in visuals)
        {
            if (visual.Mesh is not { Bounds: var box }) continue;
            for (var corner = 0; corner < 8; corner++)
            {
                var point = visual.Object.PointToWorld(box.Min + box.Size * new Vector3(corner & 1, corner >> 1 & 1, corner >> 2));
                var grown = all ?? new(point, default);
                grown.Include(point);
                all = grown;
            }
        }
        return all;
    }
}
