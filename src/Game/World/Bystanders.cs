namespace Zumel.World;

/// <summary>Figures of the plan that stand in one place and play one clip.</summary>
internal static class Bystanders
{
    public static void Place(SceneObject parent, Plan plan, string name)
    {
        foreach (var planned in plan.Bystanders.Where(bystander => bystander.Name == name))
        {
            var place = Ground.Under(planned.Position, plan);
            if (Models.Put(parent, name, planned.Model, place, planned.Rotation) is not { } figure) continue;
            var clip = Resources.Load<MotionClip>("motion/" + planned.Clip);
            figure.GetOrAdd<Motion>().Graph = new(new MotionState { Name = planned.Clip, Clip = clip });
            if (planned.Size is [var width, var height, _]) Solids.Round(figure, width / 2, height);
        }
    }
}
