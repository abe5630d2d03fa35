namespace Zumel.Leisure;

/// <summary>Where a prop is, or is wanted, and how it is turned.</summary>
internal readonly record struct PropPlace(Vector3 Position, Quaternion Rotation)
{
    public static PropPlace Of(SceneObject thing) => new(thing.Position, thing.Rotation);

    /// <summary>The place at which a point of the prop, given in metres from its origin, comes to lie on a point of the world.</summary>
    public static PropPlace With(Vector3 own, Vector3 at, Quaternion rotation) => new(at - rotation * own, rotation);

    public static PropPlace Mix(PropPlace a, PropPlace b, float share) =>
        new(Vector3.Lerp(a.Position, b.Position, share), Quaternion.Slerp(a.Rotation, b.Rotation, share));

    public void Put(SceneObject thing) => thing.Place(Position, Rotation);
}
