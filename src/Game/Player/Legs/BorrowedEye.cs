namespace Zumel;

/// <summary>Remembers how the boy's eye stood and what it saw, while somebody else moves it.</summary>
internal sealed class BorrowedEye(Camera camera)
{
    private readonly Vector3 place = camera.Object.LocalPosition;
    private readonly Quaternion look = camera.Object.LocalRotation;
    private readonly float near = camera.Near;

    /// <summary>As it was before.</summary>
    public float FieldOfView { get; } = camera.FieldOfView;

    /// <summary>Where it is when he stands upright.</summary>
    public Vector3 Standing => camera.Object.Parent?.PointToWorld(place) ?? camera.Object.Position;

    /// <summary>Where it looks when he turns no head.</summary>
    public Quaternion Ahead => (camera.Object.Parent?.Rotation ?? Quaternion.Identity) * look;

    public void StandUp() => camera.Object.LocalPosition = place;

    public void RestoreLens()
    {
        camera.FieldOfView = FieldOfView;
        camera.Near = near;
    }

    public void GiveBack()
    {
        if (!camera.Alive) return;
        StandUp();
        camera.Object.LocalRotation = look;
        RestoreLens();
    }
}
