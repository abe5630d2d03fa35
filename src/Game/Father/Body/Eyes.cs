namespace Zumel.Leisure;

/// <summary>The eyes of one figure: they look somewhere, dart about a little while they rest there, and blink.</summary>
internal sealed class Eyes
{
    private const float WidestRoll = 28;        // degrees to each side
    private const float HighestRoll = 20;       // degrees up and down
    private const float RollRate = 30;          // per second
    private const float ShutLids = 79;          // degrees that a lid turns to shut an eye: a few more, and its lashes would slip under the lower lid
    private const float StartledLids = 24;      // degrees by which lids are further up when he is startled
    private const float LidsFollow = 0.6f;      // share of a look up or down that they go along with
    private const float WidestSight = 80;       // degrees off his nose: he does not see what is further aside
    private const float BlinkSeconds = 0.16f;
    private const float LeastStare = 2;         // seconds between two blinks
    private const float LongestStare = 6;       // seconds between two blinks
    private const float BlinksAfter = 0.4f;     // seconds after a threat, through which he stares

    // An eye at rest is never still.
    private const float LeastRest = 0.6f;       // seconds between two darts
    private const float LongestRest = 2;        // seconds between two darts
    private const float DartAside = 5;          // degrees
    private const float DartUp = 2;             // degrees

    // Whoever sees him from the side would see nothing but white: the nearer eye turns a little to him.
    private const float TurnedOut = 25;         // degrees
    private const float SideBegins = 35;        // degrees between his nose and who sees him
    private const float SideFull = 75;
    private const float BackBegins = 115;
    private const float BackFull = 140;

    private readonly SceneObject? head;
    private readonly Eye left;
    private readonly Eye right;
    private readonly Quaternion headRest = Quaternion.Identity;     // against the figure
    private readonly Dice dice;
    private double blinksAt;
    private double nextDart;
    private Vector2 dart;
    private Vector2 look;                       // degrees to his right, and up

    private readonly record struct Eye(SceneObject? Ball, SceneObject? Lid, Quaternion BallRest, Quaternion LidRest);

    public Eyes(Skeleton? skeleton)
    {
        dice = new(PlaceAmongAll(skeleton?.Object));
        blinksAt = Time.Now + dice.Range(LeastStare, LongestStare);
        head = skeleton?.Find(Bone.Head);
        for (var at = head; at != null && at != skeleton!.Object; at = at.Parent) headRest = skeleton.RestRotation(at) * headRest;
        left = Find(Bone.LeftEye, Bone.LeftLid);
        right = Find(Bone.RightEye, Bone.RightLid);

        Eye Find(Bone ball, Bone lid) => new(skeleton?.Find(ball), skeleton?.Find(lid), RestOf(ball), RestOf(lid));
        Quaternion RestOf(Bone bone) => skeleton?.Find(bone) is { } found ? skeleton.RestRotation(found) : Quaternion.Identity;
    }

    /// <summary>A seed for each figure, or a crowd would blink as one man.</summary>
    private static int PlaceAmongAll(SceneObject? figure)
    {
        var seed = 0;
        for (var at = figure; at != null; at = at.Parent) seed = 31 * seed + at.Index;
        return seed;
    }

    /// <summary>
    /// For this frame, over its animation. They look at a point, or else ahead.
    /// startled: how much of that look his face wears, 0 to 1; shut: how far his eyes are closed at least, 0 to 1;
    /// stares: he begins no blink.
    /// </summary>
    public void Show(Vector3? aim, float startled = 0, float shut = 0, bool stares = false)
    {
        if (head == null || left.Ball == null || right.Ball == null) return;
        if (stares && Time.Now < blinksAt) blinksAt = Math.Max(blinksAt, Time.Now + BlinksAfter);
        shut = MathF.Max(shut, Blink());
        if (Time.Now >= nextDart)
        {
            nextDart = Time.Now + dice.Range(LeastRest, LongestRest);
            dart = new(dice.Range(-DartAside, DartAside), dice.Range(-DartUp, DartUp));
        }
        var middle = (left.Ball.Position + right.Ball.Position) / 2;
        var toFace = Quaternion.Inverse(head.Rotation * Quaternion.Inverse(headRest));
        var wanted = dart;
        if (aim is { } point && Way(point - middle, toFace) is var way && MathF.Abs(way.X) < WidestSight) wanted += way;
        look.X = Maths.Ease(look.X, Math.Clamp(wanted.X, -WidestRoll, WidestRoll), RollRate);
        look.Y = Maths.Ease(look.Y, Math.Clamp(wanted.Y, -HighestRoll, HighestRoll), RollRate);

        var lids = shut * (ShutLids + startled * StartledLids) - (1 - shut) * LidsFollow * look.Y;
        var seenFrom = Camera.Main?.Object.Position is { } camera ? Way(camera - middle, toFace).X : 0;
        Pose(left, seenFrom < 0 ? TurnedTo(seenFrom) : look.X, lids);
        Pose(right, seenFrom > 0 ? TurnedTo(seenFrom) : look.X, lids);
    }

    private float Blink()
    {
        var since = Time.Since(blinksAt);
        if (since > BlinkSeconds) blinksAt = Time.Now + dice.Range(LeastStare, LongestStare);
        return since is < 0 or > BlinkSeconds ? 0 : MathF.Sin(MathF.PI * since / BlinkSeconds);
    }

    /// <summary>How far aside the nearer eye looks for somebody so many degrees to the right of his nose.</summary>
    private float TurnedTo(float seenFrom)
    {
        var away = MathF.Abs(seenFrom);
        var side = MathF.Sign(seenFrom);
        var share = Maths.Smooth(Maths.Unlerp(SideBegins, SideFull, away)) * (1 - Maths.Smooth(Maths.Unlerp(BackBegins, BackFull, away)));
        return side * MathF.Max(side * look.X, Maths.Lerp(side * look.X, TurnedOut, share));
    }

    private void Pose(Eye eye, float aside, float lid)
    {
        eye.Ball!.LocalRotation = InHead(Rotation.Euler(-look.Y, aside, 0)) * eye.BallRest;
        eye.Lid?.LocalRotation = InHead(Rotation.Euler(lid, 0, 0)) * eye.LidRest;
    }

    /// <summary>A turn about the axes of his face, told in those of the bone that carries his eyes.</summary>
    private Quaternion InHead(Quaternion turn) => Quaternion.Inverse(headRest) * turn * headRest;

    /// <summary>Degrees to the right of his nose, and above it.</summary>
    private static Vector2 Way(Vector3 offset, Quaternion toFace)
    {
        var way = Vector3.Transform(offset, toFace);
        var aside = MathF.Atan2(way.X, way.Z);
        var up = MathF.Atan2(way.Y, way.Flat.Length());
        return new(float.RadiansToDegrees(aside), float.RadiansToDegrees(up));
    }
}
