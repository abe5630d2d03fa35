namespace Zumel.Leisure;

/// <summary>The boy in his father's hands. His body never goes through a wall either.</summary>
internal sealed class SlapView(DadLeisureAI dad, Controller controller, Camera view) : CaughtView(dad.Object, controller, view)
{
    private const float FaceAhead = 0.12f;      // m from the head bone
    private const float FaceBelow = 0.04f;      // m from the head bone
    private const float WallSpare = 0.08f;      // m that his body stays from a wall
    private const float FloorSpare = 0.015f;    // m above the floor at which he lands
    private const float SweepLift = 0.035f;     // m, so that the floor does not stop the sweep
    private const float ProbeFrom = 0.65f;      // m above his feet
    private const float ProbeLength = 1.4f;     // m
    private const float DragSpare = 0.035f;     // m that his dragged body stays from furniture
    private const float TurnRate = 9;           // per second
    private const float SweptShare = 0.95f;     // of the boy's width
    private const float WallBelow = 0.65f;      // upward share of the normal of a wall
    private const float FloorAbove = 0.55f;     // upward share of the normal of a floor
    private const float ChestShare = 0.6f;      // of the way up to his father's face
    private const float FaceOnlyWithin = 1.5f;  // m
    private const float WholeFrom = 3;          // m
    private const float BesideSheet = 0.8f;     // of the way from the middle of the picture to its edge

    public void PositionBody(Vector3 position) => player.Body.Position = position;

    public void SeeStars() => DizzyStars.Show(camera.Object);

    public void FaceFather()
    {
        if (IsAlive) Place(Eye, SlapLook(Eye));
    }

    /// <summary>Knocked far back, he sees all of his father at the left edge of the picture: the sheet of the lost run will cover its middle.</summary>
    public void LieBack()
    {
        if (!IsAlive) return;
        var away = (player.Object.Position - dad.Body.Position).Flat.Normalized;
        PositionBody(SafeSlapRecoil(away));
        RestoreLens();
        var halfWidth = MathF.Tan(float.DegreesToRadians(camera.FieldOfView / 2)) * Screen.Width / Screen.Height;
        var aside = float.RadiansToDegrees(MathF.Atan(BesideSheet * halfWidth));

        // In a small room he comes to lie so near that only his father's face has room in the picture.
        var distance = (StandingEye - dad.Body.Position).Flat.Length();
        var height = Maths.Lerp(1, ChestShare, Math.Clamp((distance - FaceOnlyWithin) / (WholeFrom - FaceOnlyWithin), 0, 1));
        var target = Vector3.Lerp(dad.Body.Position, dad.Eye, height);
        Place(StandingEye, Rotation.Euler(0, aside, 0) * Rotation.Look(target - StandingEye));
    }

    /// <summary>Swiftly round to him, and after him wherever he goes, until it is stopped.</summary>
    public Steps TurnToFather()
    {
        while (IsAlive)
        {
            Place(Eye, Quaternion.Slerp(Look, SlapLook(Eye), Maths.Ease(0, 1, TurnRate)));
            yield return Wait.Frame;
        }
    }

    /// <summary>From there into his father's face.</summary>
    public Quaternion SlapLook(Vector3 eye, float roll = 0)
    {
        var face = dad.Eye + (dad.Body.Forward * FaceAhead - Vector3.Up * FaceBelow) * dad.Body.Size;
        return Rotation.Look(face - eye) * Rotation.Euler(0, 0, roll);
    }

    /// <summary>Where he lands when he is knocked in this direction: before the next wall, and only where there is a floor.</summary>
    public Vector3 SafeSlapRecoil(Vector3 direction)
    {
        var start = player.Object.Position;
        var body = player.Capsule.Bounds;
        // Plucked out of a jump, he has that much farther to fall.
        var inAir = player.IsGrounded ? 0 : MathF.Max(body.Min.Y - dad.Body.Position.Y, 0);
        var place = start + direction * FreeWay(direction, MathF.Max(dad.slapKnockbackDistance, 0), WallSpare);
        foreach (var hit in Physics.CastRay(place with { Y = body.Min.Y + ProbeFrom }, -Vector3.Up, ProbeLength + inAir))
            if (IsForeign(hit) && hit.Normal.Y > FloorAbove) return place + Vector3.Up * (hit.Point.Y - body.Min.Y + FloorSpare);
        return start;
    }

    /// <summary>As far as his body can be dragged towards this point.</summary>
    public Vector3 SafeWardrobeBody(Vector3 desired)
    {
        var way = desired - player.Object.Position;
        return way.Length() < 0.0001f ? desired : player.Object.Position + way.Normalized * FreeWay(way.Normalized, way.Length(), DragSpare);
    }

    /// <summary>How many of these metres his body gets before a wall stops it.</summary>
    private float FreeWay(Vector3 direction, float allowed, float spare)
    {
        var body = player.Capsule.Bounds;
        var radius = MathF.Min(body.Size.X, body.Size.Z) / 2 * SweptShare;
        var low = body.Center with { Y = body.Min.Y + radius + SweepLift };
        var high = low with { Y = MathF.Max(low.Y, body.Max.Y - radius) };
        foreach (var hit in Physics.CastCapsule(low, high, radius, direction, allowed))
            if (IsForeign(hit) && hit.Normal.Y < WallBelow) allowed = MathF.Min(allowed, MathF.Max(hit.Distance - spare, 0));
        return allowed;
    }
}
