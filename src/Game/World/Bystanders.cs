namespace Zumel.World;

/// <summary>Who has nothing to do but to be there: the dog before his kennel, and the friends who wait on the hill.</summary>
internal static class Bystanders
{
    public static void Build(Scene scene, Plan plan)
    {
        var all = scene.Create("Bystanders");
        foreach (var planned in plan.Bystanders)
        {
            if (Models.Place(all, planned.Model, Ground.Under(planned.Position, plan), planned.Rotation) is not { } figure) continue;
            figure.Name = planned.Name;
            figure.GetOrAdd<Motion>().Graph = new(new MotionState { Name = planned.Clip, Clip = Resources.Load<MotionClip>("motion/" + planned.Clip) });
            if (planned.Size is [var width, var height, _]) Solids.Round(figure, width / 2, height);
        }
    }
}
