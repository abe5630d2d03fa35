namespace Zumel.Leisure;

/// <summary>Where a prop is, or is wanted, and how it is turned.</summary>
internal readonly record struct PropPlace(Vector3 Position, Quaternion Rotation)
{
    public static PropPlace Of(SceneObject thing) => new(thing.Position, thing.Rotation);

    /// <summary>The place at which a point of the prop, given in metres from its origin, comes to lie on a point of the world.</summary>
    public static PropPlace With(Vector3 own, Vector3 at, Quaternion rotation) => new(at - rotation * own, rotation);

    public void Put(SceneObject thing) => thing.Place(Position, Rotation);
}
