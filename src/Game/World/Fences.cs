namespace Zumel.World;

/// <summary>The fence round the plot: one can throw over and through it, but never climb it.</summary>
internal static class Fences
{
    private const float PanelLength = 3, Thickness = 0.2f, BarrierHeight = 6;
    private static readonly string[] gates = ["yardGate", "back gate"];    // they have leaves of their own

    public static void Build(Scene scene, Plan plan)
    {
        var all = scene.Create("Fences");
        foreach (var fence in plan.Fences)
        {
            if (gates.Contains(fence.Name)) continue;
            var run = new SceneObject(fence.Name, all);
            var solids = new SceneObject("Solids", run);
            Solids.Beam(solids, "Fence", fence.Start + Vector3.Up * fence.Height, fence.End + Vector3.Up * fence.Height, Thickness, fence.Height);
            Panels(run, fence, solids);
        }
    }

    private static void Panels(SceneObject run, Fence fence, SceneObject solids)
    {
        var (way, length) = (fence.End - fence.Start, (fence.End - fence.Start).Length());
        var count = Math.Max(1, (int)MathF.Round(length / PanelLength));
        var model = fence.SeeThrough ? "fence_pickets" : "fence_boards";
        var turn = Rotation.Look(Vector3.Cross(Vector3.Up, way));
        for (var i = 0; i < count; i++)
        {
            if (Models.Place(run, model, fence.Start + way * ((i + 0.5f) / count), turn, i == 0 ? solids : null) is not { } panel) return;
            panel.LocalScale = new(length / count / PanelLength, 1, 1);
            Models.Place(run, "fence_post", fence.Start + way * ((float)i / count), turn);
        }
    }
}
