namespace Zumel.Pranks;

/// <summary>What is left of a bowl or a jar: the parts "Shard1", "Shard2"... of a model, each a body of its own.</summary>
internal static class Shards
{
    private static readonly Vector3 leastSize = new(0.03f);     // m; thinner ones would not lie still

    /// <summary>Makes the model's shards solid, and returns them.</summary>
    public static SceneObject[] Solidify(SceneObject model)
    {
        List<SceneObject> shards = [];
        while (model.Find($"Shard{shards.Count + 1}") is { } shard)
        {
            var bounds = shard.Need<MeshVisual>().Mesh!.Bounds;
            shard.Layer = Physics.PassedLayer;
            shard.Add(new Body { Mass = 0.1f, AngularDamping = 0.6f, IsSmooth = true });
            shard.Add(new BoxShape { Size = Vector3.Max(bounds.Size * 0.6f, leastSize), Center = bounds.Center, Bounce = 0.25f });
            shards.Add(shard);
        }
        return [.. shards];
    }

    /// <summary>The spin is the most, in radians a second. Nobody stumbles over a shard.</summary>
    public static void Fling(SceneObject shard, Vector3 velocity, float spin, IEnumerable<Shape> passing)
    {
        if (shard.Get<Body>() is not { } body) return;
        body.Velocity = velocity;
        body.AngularVelocity = Dice.Game.InSphere() * spin;
        foreach (var other in passing) Physics.Ignore(shard.Need<Shape>(), other);
    }
}
