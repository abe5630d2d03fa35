namespace Zumel.Leisure;

/// <summary>While he is caught, the boy's eyes and body belong to his father. Disposed, it gives both back as they were.</summary>
internal sealed class SlapView : IDisposable
{
    private const float FieldOfView = 65, Near = 0.05f;
    private const float EyeRadius = 0.11f, EyeSpare = 0.025f;
    private const float WallSpare = 0.08f, FloorSpare = 0.015f, StepUp = 0.65f, Drop = 0.75f;

    private readonly Controller boy;
    private readonly SceneObject father;
    private readonly Camera camera;
    private readonly PlayerInventory? pockets;
    private readonly PauseHudVisibility hud = new();
    private readonly List<Visual> hidden = [];
    private readonly Hit[] hits = new Hit[32];
    private readonly Vector3 usualEye;
    private readonly (float FieldOfView, float Near) usualLens;
    private readonly bool wasKinematic;

    public SlapView(Controller boy, Camera camera, SceneObject father)
    {
        (this.boy, this.camera, this.father) = (boy, camera, father);
        (usualEye, usualLens, wasKinematic) = (camera.Object.LocalPosition, (camera.FieldOfView, camera.Near), boy.Body.IsKinematic);
        (camera.FieldOfView, camera.Near) = (FieldOfView, Near);

        boy.SetCinematicLock(true, this);
        if (!wasKinematic) boy.Body.Velocity = boy.Body.AngularVelocity = default;
        boy.Body.IsKinematic = true;
        pockets = boy.Get<PlayerInventory>();
        pockets?.RefreshSelection();
        hud.Hide(null, null);
        foreach (var visual in camera.AllBelow<Visual>(inactiveToo: true)) if (camera.Hidden.Add(visual)) hidden.Add(visual);
    }

    public Vector3 Eye => camera.Object.Position;
    public Quaternion Look => camera.Object.Rotation;
    public bool IsAlive => boy.Alive && camera.Alive;

    /// <summary>Where his eyes are when he stands.</summary>
    public Vector3 StandingEye => camera.Object.Parent?.PointToWorld(usualEye) ?? Eye;

    public void PutBody(Vector3 place) => boy.Body.Position = place;

    /// <summary>Moves the eye as far as no wall is in its way.</summary>
    public void Place(Vector3 wanted, Quaternion look)
    {
        var way = wanted - Eye;
        var distance = way.Length();
        if (distance > 0.001f)
        {
            var free = distance;
            var count = Physics.CastSphere(Eye, EyeRadius, way / distance, distance, hits);
            foreach (var hit in hits.AsSpan(0, count)) if (IsForeign(hit)) free = MathF.Min(free, MathF.Max(hit.Distance - EyeSpare, 0));
            wanted = Eye + way / distance * free;
        }
        camera.Object.Place(wanted, look);
    }

    /// <summary>Where he lands when he is knocked in this direction: before the next wall, and only where there is a floor.</summary>
    public Vector3 LandingPlace(Vector3 direction, float distance)
    {
        var (start, body) = (boy.Object.Position, boy.Capsule.Bounds);
        var radius = MathF.Min(body.Size.X, body.Size.Z) / 2 * 0.95f;
        var low = body.Center with { Y = body.Min.Y + radius + 0.035f };
        var high = low with { Y = MathF.Max(low.Y, body.Max.Y - radius) };
        var count = Physics.CastCapsule(low, high, radius, direction, distance, hits);
        foreach (var hit in hits.AsSpan(0, count))
            if (IsForeign(hit) && hit.Normal.Y < 0.65f) distance = MathF.Min(distance, MathF.Max(hit.Distance - WallSpare, 0));

        var place = start + direction * distance;
        count = Physics.CastRay(place with { Y = body.Min.Y + StepUp }, -Vector3.Up, StepUp + Drop, hits);
        foreach (var hit in hits.AsSpan(0, count))
            if (IsForeign(hit) && hit.Normal.Y > 0.55f) return place + Vector3.Up * (hit.Point.Y - body.Min.Y + FloorSpare);
        return start;
    }

    private bool IsForeign(Hit hit) => !hit.Shape.Object.IsBelow(boy.Object) && !hit.Shape.Object.IsBelow(father);

    public void Dispose()
    {
        foreach (var visual in hidden) camera.Hidden.Remove(visual);
        hud.Restore();
        if (!IsAlive) return;
        var look = camera.Object.Forward;
        camera.Object.LocalPosition = usualEye;
        (camera.FieldOfView, camera.Near) = usualLens;
        boy.SetAutomaticTraversalView(look.Flat, MathF.Asin(Math.Clamp(look.Y, -1, 1)) * 180 / MathF.PI, 1);
        boy.Body.IsKinematic = wasKinematic;
        if (!wasKinematic) boy.Body.Velocity = boy.Body.AngularVelocity = default;
        boy.SetCinematicLock(false, this);
        pockets?.RefreshSelection();
    }
}
