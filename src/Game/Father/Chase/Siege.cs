namespace Zumel.Leisure;

/// <summary>
/// What he does before a boy whom he can't get at: he knocks at the car's window, stamps, rubs his hands and grumbles in turn, so
/// that he never stands there like a post.
/// </summary>
internal sealed class Siege(DadLeisureAI dad)
{
    public const float StompSeconds = 3;
    private const float RubSeconds = 2;
    private const float TalkSeconds = 3;
    private const float WaitSeconds = 0.7f;

    // At the window, in seconds of a round.
    private const float KnockRound = 3.4f;
    private const float KnockEvery = 0.28f;
    private const float RaisedAfter = 0.3f;
    private const float LowersAt = 1.3f;
    private const float LoweredAt = 1.6f;

    private const float KnocksWithin = 2.6f;        // m between the two; from his shoulder it would change as he turns
    private const float FistSize = 0.12f;           // m before the window
    private const float WindUp = 0.16f;             // m further back between two knocks
    private const float SawHimGetIn = 2.5f;         // m from the window to where he saw him last

    private static readonly (string Clip, float Seconds)[] acts =
    [
        ("AngryStomp", StompSeconds),
        ("Locomotion", WaitSeconds),
        ("GarageRubHands", RubSeconds),
        ("Talk", TalkSeconds),
        ("Locomotion", WaitSeconds),
    ];
    private static readonly float actSeconds = acts.Sum(act => act.Seconds);

    private CarEscapeDirector? theft;
    private Vector3? window;                        // where his fist meets it
    private float knockTime;

    /// <summary>One frame before a boy whom he sees.</summary>
    public void Rage(float seconds)
    {
        dad.Chase.TurnTo(dad.reactionPlayer!.Position);
        var now = seconds % actSeconds;
        foreach (var (clip, lasts) in acts)
        {
            if (now < lasts)
            {
                dad.Body.Trigger(clip);
                return;
            }
            now -= lasts;
        }
    }

    /// <summary>Where he stands before the boy's window, when the boy went into the parked car before his eyes.</summary>
    public Vector3? WindowOf(Vector3 lastSeen)
    {
        if (!theft.Alive) theft = Scenes.Find<CarEscapeDirector>();
        return theft is { PlayerInsideParkedCar: true } && (theft.BesideDriver - lastSeen).Flat.Length() < SawHimGetIn ? theft.BesideDriver : null;
    }

    /// <summary>One frame of knocking; false when the boy does not sit in the car beside him.</summary>
    public bool Knock()
    {
        window = FindWindow();
        if (window is not { } glass) return false;
        dad.Chase.TurnTo(glass);
        dad.Body.Trigger("Locomotion");
        var before = knockTime;
        knockTime = (knockTime + Time.Delta) % KnockRound;
        var isKnocking = knockTime is > RaisedAfter and < LowersAt;
        if (isKnocking && MathF.Floor(before / KnockEvery) != MathF.Floor(knockTime / KnockEvery)) dad.Foley.Play("window");
        return true;
    }

    private Vector3? FindWindow()
    {
        if (dad.PursuitPlayer is not { } boy || boy.Get<PlayerInventory>() is not { IsInVehicleSeat: true }) return null;
        if (dad.Body.Find(Bone.RightUpperArm) is not { } shoulder || boy.Below<Camera>() is not { } eye) return null;
        if (Vector3.Distance(boy.Object.Position, dad.Body.Position) > KnocksWithin) return null;
        var way = eye.Object.Position - shoulder.Position;
        foreach (var hit in Physics.CastRay(shoulder.Position, way.Normalized, way.Length(), layers: -1))
            if (hit.Shape.Object.IsBelow(dad.garageCar!.Object)) return hit.Point - way.Normalized * FistSize;
        return null;
    }

    public void Pose()
    {
        if (window is not { } glass || dad.Body.Find(Bone.RightUpperArm) is not { } shoulder)
        {
            knockTime = 0;                          // the next time he begins anew
            return;
        }
        window = null;                              // until he knocks in the next frame
        var raised = Maths.Smooth(Maths.Unlerp(0, RaisedAfter, knockTime));
        var lowered = Maths.Smooth(Maths.Unlerp(LowersAt, LoweredAt, knockTime));
        var weight = raised * (1 - lowered);
        var back = MathF.Abs(MathF.Sin(MathF.PI * knockTime / KnockEvery)) * WindUp;
        var fist = glass - (glass - shoulder.Position).Normalized * back;
        dad.Arms.Reach(left: false, fist, shoulder.Position + dad.Body.Right / 2 - Vector3.Up / 2, weight);
        dad.Arms.CloseFingers(left: false, 1, weight);
    }
}
