namespace Zumel.Leisure;

/// <summary>A thing on its way from the boy's pocket through the father's hand back to its place.</summary>
internal static class LentItem
{
    private static readonly Vector3 besideHisFeet = new(0.7f, 0.4f, 0);         // m

    /// <summary>Shows it where it is put from now on. It touches nothing, and cannot be picked up.</summary>
    public static void Show(InventoryItem item, float scale)
    {
        Fix(item);
        item.Need<Body>().IsSmooth = false;
        item.Object.SetParent(null);
        item.Object.LocalScale = new(scale);
        foreach (var shape in item.AllBelow<Shape>(inactiveToo: true)) shape.IsEnabled = false;
        item.Object.IsEnabled = true;
    }

    /// <summary>It lies or hangs there until somebody takes it.</summary>
    public static void PutBack(InventoryItem item, SceneObject home)
    {
        Drop(item, home.Position, home.Rotation);
        Fix(item);
    }

    /// <summary>For a thing without a place of its own.</summary>
    public static void DropBeside(InventoryItem item, SceneObject father) => Drop(item, father.PointToWorld(besideHisFeet), Quaternion.Identity);

    public static void Fix(InventoryItem item)
    {
        var body = item.Need<Body>();
        body.IsKinematic = true;
        body.HasGravity = false;
        body.IsFast = false;
    }

    private static void Drop(InventoryItem item, Vector3 position, Quaternion rotation)
    {
        CrumblesAway.LeaveCopy(item.Object);
        item.DropFromUse(position, rotation);
        GrowsAnew.Begin(item.Object);
        item.Need<Body>().IsSmooth = true;
    }
}
