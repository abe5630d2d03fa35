namespace Zumel.HillSledding;

/// <summary>A wooden sled, towed on a rope, or an ice pan, carried by its handle. For the ride either is let loose.</summary>
public class SledVehicle : Component
{
    private const int RopePoints = 5;
    private const float TowDrag = 3;            // per second: without it an empty sled would swing round its child

    // Times the vehicle's scale, which is also the length of the rope.
    private const float ShortestRope = 0.75f;   // m
    private const float RopeWidth = 0.012f;     // m
    private const float DeepestSag = 0.28f;     // m

    private const float SpraysFrom = 2;         // m/s: no child tows it faster
    private const float SpraysMost = 8;         // m/s

    public bool isSled;
    public SceneObject seat = null!;
    public SceneObject leftGrip = null!;
    public SceneObject rightGrip = null!;
    public SceneObject towPoint = null!;
    public float groundClearance = 0.04f;       // m
    public Particles[] spray = [];

    private LineVisual? rope;
    private SceneObject? hand;

    public Body Body => field ??= Need<Body>();
    public Rope? TowJoint { get; private set; }

    /// <summary>From its origin to where the rope is tied or the hand holds it, before it is turned.</summary>
    public Vector3 TowOffset => Object.DirectionToLocal(towPoint.Position - Object.Position);

    private float Scale => Object.WorldScale.X;

    public void Enlarge(float factor)
    {
        Object.LocalScale *= factor;
        groundClearance *= factor;
    }

    public void Park(Vector3 position, Quaternion rotation)
    {
        EndTow();
        Body.IsKinematic = true;
        Body.Position = position;
        Body.Rotation = rotation;
    }

    public void BeginTow(Body anchor, SceneObject wrist, Material? ropeMaterial)
    {
        EndTow();
        Body.IsKinematic = !isSled;
        Body.Collides = isSled;
        if (!isSled) return;

        hand = wrist;
        Body.Damping = TowDrag;
        TowJoint = Object.Add(new Rope { To = anchor, Anchor = TowOffset / Scale, MinLength = ShortestRope * Scale, MaxLength = Scale });
        rope = new SceneObject("Tow rope (runtime)", Object).Add(new LineVisual
        {
            Materials = ropeMaterial == null ? [] : [ropeMaterial],
            Points = new Vector3[RopePoints],
            Count = RopePoints,
            StartWidth = RopeWidth * Scale,
            EndWidth = RopeWidth * Scale,
        });
        DrawRope();
    }

    public void EndTow()
    {
        TowJoint?.To = null;
        TowJoint?.Destroy();
        TowJoint = null;
        rope?.Object.Destroy();
        rope = null;
        Body.Collides = true;
        Body.Damping = 0;
    }

    /// <summary>The faster it glides, the more snow flies.</summary>
    protected override void LateFrame()
    {
        var speed = Body.IsKinematic ? 0 : Body.Velocity.Length();
        foreach (var side in spray) side.Rate = SnowObjects.SprayRate * Maths.Unlerp(SpraysFrom, SpraysMost, speed);
    }

    public void Launch(Vector3 velocity)
    {
        EndTow();
        Body.IsKinematic = false;
        Body.Velocity = velocity;
        Body.Wake();
    }

    /// <summary>Straight when it is taut, else sagging. Called once the hand is where it will be seen.</summary>
    public void DrawRope()
    {
        if (rope == null) return;
        var slack = Math.Clamp(Scale - Vector3.Distance(hand!.Position, towPoint.Position), 0, DeepestSag * Scale);
        for (var i = 0; i < RopePoints; i++)
        {
            var share = i / (RopePoints - 1f);
            rope.Points[i] = Vector3.Lerp(hand.Position, towPoint.Position, share) - Vector3.Up * (slack * 4 * share * (1 - share));
        }
        rope.Changed();
    }
}
