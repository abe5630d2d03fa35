namespace Zumel.Leisure;

/// <summary>
/// Where he stands while he holds the boy and strikes: not in a chair, nor where his arms would come through something solid, as long
/// as there is another side of the boy to which he can step.
/// </summary>
internal sealed class CaptureStand(DadLeisureAI dad)
{
    public const float StepSeconds = 0.32f;

    private const float MapReach = 2;           // m
    private const float LargestMiss = 0.35f;    // m from where he wants to stand to the walking map
    private const float StepPace = 4;           // m/s, when it is far round the boy
    private const float HighestStep = 0.5f;     // m: he climbs onto nothing
    private const float ArmRadius = 0.3f;       // m
    private const float BodyRadius = 0.35f;     // m

    // Metres to his right, up and ahead. At this height the porch's rail is in his way, and no table is.
    private static readonly Vector3 leftElbow = new(-0.5f, 1.75f, 0.4f);
    private static readonly Vector3 leftFist = new(-0.2f, 1.75f, 1.1f);
    private static readonly Vector3 rightElbow = new(0.9f, 1.75f, 0.25f);
    private static readonly Vector3 knees = new(0, 0.75f, 0);
    private static readonly Vector3 belly = new(0, 1.2f, 0);
    private static readonly Vector3 chest = new(0, 1.8f, 0);

    private static readonly float[] sides = [30, -30, 60, -60];       // degrees round the boy, the nearest first

    public bool IsOnMap(Vector3 place, out Vector3 ground) =>
        Walking.Nearest(place, MapReach, out ground, dad.Body.agent.Areas) && (ground - place).Flat.Length() < LargestMiss;

    public bool HasRoom(Vector3 stand, Vector3 toward) => HasArmRoom(stand, toward) && !IsInChair(stand);

    private bool HasArmRoom(Vector3 stand, Vector3 toward)
    {
        var turn = Rotation.Look(toward);
        return IsEmpty(leftElbow, rightElbow) && IsEmpty(leftElbow, leftFist);

        bool IsEmpty(Vector3 from, Vector3 to)
        {
            var size = dad.Body.Size;       // on all layers: a post of the gazebo would stand before his face
            foreach (var shape in Physics.OverlapCapsule(stand + turn * from * size, stand + turn * to * size, ArmRadius * size, layers: ~0))
                if (IsInWay(shape)) return false;
            return true;
        }
    }

    /// <summary>Or in anything else that can be moved, and so is missing from his walking map.</summary>
    private bool IsInChair(Vector3 stand)
    {
        var size = dad.Body.Size;
        foreach (var shape in Physics.OverlapCapsule(stand + knees * size, stand + belly * size, BodyRadius * size))
            if (shape.Body is { IsKinematic: true } && !shape.Object.IsBelow(dad.Object)) return true;
        return false;
    }

    /// <summary>Another side of the boy, from which he looks that way. The boy's place is given at the height of his father's feet.</summary>
    public bool FindOther(Vector3 boy, Vector3 toward, float distance, out Vector3 ground, out Vector3 way)
    {
        foreach (var degrees in sides)
        {
            way = Rotation.About(Vector3.Up, degrees) * toward;
            var isNear = IsOnMap(boy - way * distance, out ground) && MathF.Abs(ground.Y - boy.Y) < HighestStep;
            if (isNear && HasRoom(ground, way) && CanStepTo(ground)) return true;
        }
        ground = default;
        way = default;
        return false;
    }

    /// <summary>Round the boy, to the other side.</summary>
    public Steps StepTo(Vector3 ground, Vector3 toward)
    {
        var seconds = MathF.Max(StepSeconds, Vector3.Distance(ground, dad.Body.Position) / StepPace);
        return dad.Body.Align(ground, Rotation.Look(toward), seconds);
    }

    /// <summary>Nothing is on the straight way there.</summary>
    private bool CanStepTo(Vector3 ground)
    {
        var size = dad.Body.Size;
        var way = ground - dad.Body.Position;
        var low = dad.Body.Position + belly * size;
        var high = dad.Body.Position + chest * size;
        foreach (var hit in Physics.CastCapsule(low, high, BodyRadius * size, way.Normalized, way.Length()))
            if (IsInWay(hit.Shape)) return false;
        return true;
    }

    private bool IsInWay(Shape shape) => shape.Body == null && !shape.Object.IsBelow(dad.Object);
}
