namespace Zumel.World;

/// <summary>For what lies about only for a moment: it gets smaller at the end, and does not vanish before the boy's eyes.</summary>
internal sealed class CrumblesAway : Component
{
    private const float Seconds = 0.3f;
    private const float Least = 0.001f;         // of its size

    public float Lifetime = Seconds;            // until it is gone

    private double began;
    private Vector3 size;
    private bool liesStill;

    /// <summary>For a thing that is switched off or used elsewhere at once: what is seen to go is a copy.</summary>
    public static void LeaveCopy(SceneObject? thing)
    {
        if (thing is not { IsActive: true }) return;
        var copy = thing.Clone();               // not yet alive: its other parts never will be
        copy.Name = "Gone " + thing.Name;
        foreach (var part in copy.AllBelow<Component>(inactiveToo: true))
            if (part is not MeshVisual) part.Destroy();
        copy.Add<CrumblesAway>();
        Scenes.Active.Add(copy);
        copy.SetParent(thing.Parent, keepPlace: false);
    }

    /// <summary>For one log of a fire and the like: it is there, or it goes.</summary>
    public static void Show(SceneObject thing, bool isThere)
    {
        if (!isThere && thing.IsEnabled) LeaveCopy(thing);
        thing.IsEnabled = isThere;
    }

    protected override void Created()
    {
        began = Time.Now;
        Object.Destroy(after: Lifetime);
    }

    protected override void Frame()
    {
        var left = (Lifetime - Time.Since(began) - Time.Delta) / Seconds;          // in its last frame, however long, a giant too is gone
        if (left >= 1) return;
        if (!liesStill) LieStill();
        Object.LocalScale = size * MathF.Max(Maths.Smooth(left), Least);
    }

    /// <summary>Whatever still falls or is run into would be pushed about by its own shrinking shape.</summary>
    private void LieStill()
    {
        liesStill = true;
        size = Object.LocalScale;
        Get<Body>()?.IsKinematic = true;
        foreach (var shape in AllBelow<Shape>()) shape.IsEnabled = false;
    }
}
