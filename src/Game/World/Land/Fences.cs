namespace Zumel.World;

/// <summary>The fence round the plot: one can throw over and through it, but never climb it.</summary>
internal static class Fences
{
    private const float PanelLength = 3;            // m
    private const float Thickness = 0.2f;           // m
    private const float BarrierHeight = 9;          // m
    public const string Wicket = "street wicket";

    public static void Build(Scene scene, Plan plan)
    {
        var all = scene.Create("Fences");
        foreach (var fence in plan.Fences)
        {
            var run = new SceneObject(fence.Name, all);
            AddBarrier(run, fence);
            if (fence.Leaf != null)
            {
                Models.Put(run, "BackGate", "back_gate", plan.Marker("backGate", "BackGateEscape"));     // its leaf is all that bars the way
                continue;
            }
            var solids = new SceneObject("Solids", run);
            var top = Vector3.Up * fence.Height;
            Solids.Beam(solids, "Fence", fence.Start + top, fence.End + top, Thickness, fence.Height);
            if (fence.SeeThrough) solids.Add<ProjectilePermeableBarrier>();
            if (fence.Leaves == 2 || fence.Name == Wicket) Gate(run, fence);
            else Panels(run, fence, solids);
        }
    }

    /// <summary>Leaves and posts, all closed; their front looks out.</summary>
    private static void Gate(SceneObject run, Fence fence)
    {
        if (fence.Leaves == 2)
        {
            Models.Place(run, "yard_gate_left", fence.Start, Quaternion.Identity);
            Models.Place(run, "yard_gate_right", fence.End, Quaternion.Identity);
        }
        else Models.Place(run, "wicket", fence.End, Quaternion.Identity);
        foreach (var end in new[] { fence.Start, fence.End }) Models.Place(run, "gate_post", end, Quaternion.Identity);
    }

    /// <summary>An invisible wall above the fence. It stops the boy, but not what he throws or aims at.</summary>
    private static void AddBarrier(SceneObject run, Fence fence)
    {
        var up = Vector3.Up * BarrierHeight;
        var wall = Solids.Beam(run, "Barrier", fence.Start + up, fence.End + up, Thickness, BarrierHeight - fence.Height).Object;
        wall.Add<ProjectilePermeableBarrier>();
        wall.Add<InteractionRayPassthrough>();
    }

    private static void Panels(SceneObject run, Fence fence, SceneObject solids)
    {
        var way = fence.End - fence.Start;
        var length = way.Length();
        var count = Math.Max(1, (int)MathF.Round(length / PanelLength));
        var model = fence.SeeThrough ? "fence_pickets" : "fence_boards";
        var turn = Rotation.Look(Vector3.Cross(Vector3.Up, way));
        for (var i = 0; i < count; i++)
        {
            var middle = fence.Start + way * ((i + 0.5f) / count);
            if (Models.Place(run, model, middle, turn, i == 0 ? solids : null) is not { } panel) return;
            panel.LocalScale = new(length / count / PanelLength, 1, 1);
            Models.Place(run, "fence_post", fence.Start + way * ((float)i / count), turn);
        }
    }
}
