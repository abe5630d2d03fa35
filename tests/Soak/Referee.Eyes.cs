using System.Runtime.InteropServices;
using System.Text.RegularExpressions;

namespace Zumel.Tests.Soak;

// What the boy sees moves as things do: it does not leap, turn over, vanish, appear or change its size within one frame.
internal sealed partial class Referee
{
    private const float Sight = 15;             // m
    private const float Smallest = 0.03f;       // of the picture's height
    private const float Crumb = 0.15f;          // m: nobody misses what is smaller
    private const float Leap = 0.1f;            // m
    private const float Agility = 0.6f;         // of its way before or after: the faster something moves, the more it may turn aside
    private const float LongestGlance = 0.045f; // s; within a longer frame anything may happen
    private const float QuickGlance = 0.025f;   // s; and within this one even a quick hand does not go far
    private const float CameraCut = 0.5f;       // m
    private const float ArmsLength = 5;         // m
    private const int Handling = 4;             // frames in which the boy has taken, given or thrown something
    private const int Nap = 8;                  // frames in which nothing comes near from twice as far as he sees

    private static readonly Bone[] joints =
    [
        Bone.Hips, Bone.Head, Bone.LeftLowerArm, Bone.LeftHand, Bone.RightLowerArm, Bone.RightHand,
        Bone.LeftLowerLeg, Bone.LeftFoot, Bone.RightLowerLeg, Bone.RightFoot,
    ];

    /// <summary>What may do so, and why.</summary>
    private static readonly (string Name, string Reason)[] excused =
    [
        ("GrippedScarf", "The boy wears it himself, and sees it only in his father's fist"),
        ("inner winter cuff", "It is round, and deep in a sleeve"),
        ("Crowbar", "He works with it in his own hands"),
        ("Broken preserve jar/Shard appears", "It bursts"),
        ("Boy at work", "It is himself: the picture flies out of his head"),
        ("Working axe", "It comes down faster than the eye can follow"),
        ("Flying firewood", "The log that he throws turns over once in 0.15 s"),
        ("Находка/Look leaps", "It sticks flat to whatever it hits"),
        ("Onion bed", "He plants it with his bare hands"),
        ("ThrownBoot", "He takes it off his foot"),
        ("santa in Run", "At 20 m/s his legs are quicker than the eye"),
        ("in RocketRide", "The burst of the rocket throws him into its saddle"),
        ("MeadowGrass", "It comes as he walks nearer, long before he is near, unless he is put down there"),
        ("/Oil", "A thin film on the iron"),
    ];

    private readonly Dictionary<Visual, Glimpse> seen = [];
    private readonly List<Glimpse> gone = [], come = [];
    private readonly List<Bounds> left = [], filled = [];       // places in this frame, also those beside the picture
    private int[] shownIn = [];                 // the last frame, by number of the visual
    private (Visual? Visual, int Until)[] far = [];     // by place among all, and the frame in which to look again: to ask each every time takes long
    private Camera? camera;
    private Vector3 cameraWas;
    private float glance;                       // s
    private int lookedIn;                       // the last frame
    private int handledIn;                      // and that in which the boy took or gave something

    private void LookAround()
    {
        if (Time.Delta > LongestGlance || Camera.Main is not { } eye) return;
        var isCut = eye != camera || Vector3.Distance(eye.Object.Position, cameraWas) > CameraCut || lookedIn != Time.Frame - 1;
        if (isCut || Time.Delta != glance) seen.Clear();
        (camera, cameraWas, lookedIn, glance) = (eye, eye.Object.Position, Time.Frame, Time.Delta);

        var view = new View(eye.Clip, eye.Object.Position, eye.Layers);
        come.Clear();
        gone.Clear();
        left.Clear();
        filled.Clear();
        var all = Visuals.All;
        if (far.Length < all.Length) Array.Resize(ref far, 2 * all.Length);
        for (var place = 0; place < all.Length; place++)
        {
            var visual = all[place];
            if (far[place].Visual == visual && far[place].Until > Time.Frame || visual.IsHidden) continue;
            if (visual.Id >= shownIn.Length) Array.Resize(ref shownIn, 2 * visual.Id);
            var isNew = shownIn[visual.Id] < Time.Frame - 1;
            var isFar = visual.Bounds.DistanceTo(view.Eye) > 2 * Sight;
            shownIn[visual.Id] = isFar ? Time.Frame + Nap : Time.Frame;
            if (isFar) far[place] = (visual, Time.Frame + Nap);
            if (isNew && !isFar && visual is MeshVisual or SkinnedVisual) filled.Add(visual.Bounds);
            if (isFar || !IsSeen(visual, view)) continue;
            ref var glimpse = ref CollectionsMarshal.GetValueRefOrAddDefault(seen, visual, out var isKnown);
            glimpse ??= new(visual);
            if (isKnown && !glimpse.Bounds.Overlaps(visual.Bounds)) left.Add(glimpse.Bounds);
            (glimpse.Frame, glimpse.Bounds) = (Time.Frame, visual.Bounds);
            if (isNew && !isCut && !glimpse.IsSnow && !glimpse.IsSheer) come.Add(glimpse);
            if (glimpse.Leaps() is { } what && !glimpse.IsSnow && !glimpse.IsSheer && !IsHandled(glimpse) && IsInSight(glimpse)) Tell($"{what} leaps");
        }
        foreach (var (visual, glimpse) in seen)
        {
            if (glimpse.Frame == Time.Frame) continue;
            seen.Remove(visual);
            left.Add(glimpse.Bounds);
            if (shownIn[visual.Id] < Time.Frame && !glimpse.IsSheer) gone.Add(glimpse);
        }
        TellLargest(gone, filled, "vanishes");
        TellLargest(come, left, "appears");
    }

    /// <summary>Unless another thing takes its place.</summary>
    private void TellLargest(List<Glimpse> changed, List<Bounds> others, string how)
    {
        Glimpse? largest = null;
        foreach (var glimpse in changed)
            if (glimpse.Size > (largest?.Size ?? Crumb) && !IsHandled(glimpse) && !IsInCloud(glimpse)
                && !others.Exists(other => other.Overlaps(glimpse.Bounds)) && IsInSight(glimpse)) largest = glimpse;
        if (largest != null) Tell($"{largest.Name} {how}");
    }

    /// <summary>One of many that are numbered stands for all.</summary>
    private void Tell(string fault)
    {
        if (!Array.Exists(excused, one => fault.Contains(one.Name))) Never(Regex.Replace(fault, " ?[0-9]+", ""), true);
    }

    private bool IsSeen(Visual visual, in View view)
    {
        var bounds = visual.Bounds;
        return bounds.DistanceTo(view.Eye) < Sight && view.ShareOf(bounds) > Smallest && view.Sees(bounds) && visual is (MeshVisual or SkinnedVisual)
            && !visual.Object.IsBelow(boy.Object);
    }

    /// <summary>No wall is before its middle.</summary>
    private bool IsInSight(Glimpse glimpse)
    {
        var way = glimpse.Bounds.Center - cameraWas;
        return !Physics.CastRay(cameraWas, way.Normalized, way.Length(), out var hit) || glimpse.Bounds.Contains(hit.Point) || boy.IsOwn(hit.Shape);
    }

    private bool IsHandled(Glimpse glimpse) => Time.Frame - handledIn < Handling && glimpse.Bounds.DistanceTo(cameraWas) < ArmsLength;

    /// <summary>Of snow or sparks, as it bursts.</summary>
    private static bool IsInCloud(Glimpse glimpse)
    {
        foreach (var cloud in Particles.All)
            if ((!cloud.Loops || cloud.Rate == 0) && cloud.Living.Length > 0 && cloud.Bounds.Overlaps(glimpse.Ahead)) return true;
        return false;
    }

    /// <summary>Something that the boy has in his eye.</summary>
    private sealed class Glimpse(Visual visual)
    {
        private readonly Track[] tracks = new Track[visual is SkinnedVisual ? joints.Length : 2];
        private readonly float leap = Leap * StatureOf(visual);

        public Bounds Bounds;
        public int Frame;
        public float Size => (Bounds.Size - new Vector3(visual is SkinnedVisual ? 2 * SkinnedVisual.Flesh : 0)).Length();

        /// <summary>And as far as it would have flown by now.</summary>
        public Bounds Ahead
        {
            get
            {
                var ahead = Bounds;
                ahead.Include(Bounds.Center + tracks[0].Stride);
                return ahead;
            }
        }

        public string Name => $"{visual.Object.Parent?.Parent?.Name}/{visual.Object.Parent?.Name}/{visual.Name}";

        /// <summary>It comes out of the ground, rolls and breaks.</summary>
        public bool IsSnow { get; } = Array.Exists(visual.Materials, material => material.Shader.Contains("snow"));

        /// <summary>Smoke or light, or a board that is not yet nailed down.</summary>
        public bool IsSheer => Array.Exists(visual.Materials, material => material.IsSeeThrough || material.Shines);

        /// <summary>What of it: a joint of a figure, or two corners of a thing, which tell of its turn and size as well.</summary>
        public string? Leaps()
        {
            string? what = null;
            if (visual is SkinnedVisual { Skeleton: { IsHuman: true } figure })
                for (var i = 0; i < joints.Length; i++)
                {
                    if (tracks[i].LeapsTo(figure.Find(joints[i])!.Position, leap)) what = $"{figure.Name} in {figure.Get<Motion>()?.State}: {joints[i]}";
                }
            else if (visual is MeshVisual { Mesh.Bounds: var box }
                && tracks[0].LeapsTo(visual.Object.PointToWorld(box.Min), leap) | tracks[1].LeapsTo(visual.Object.PointToWorld(box.Max), leap)) what = Name;
            return what;
        }

        /// <summary>A giant's steps are larger, and whatever he wears or holds goes with them.</summary>
        private static float StatureOf(Visual visual) =>
            visual.Above<Skeleton>() is { } figure ? MathF.Max(1, figure.Object.VectorToWorld(Vector3.Up).Length()) : 1;
    }

    private struct Track
    {
        private Vector3 place, stride, before;
        private int frames;

        public readonly Vector3 Stride => stride;

        /// <summary>Whether it was elsewhere a frame ago than if it had moved as before, as after, or something in between.</summary>
        public bool LeapsTo(Vector3 next, float limit)
        {
            var (first, leap, last) = (before, stride, next - place);
            (before, stride, place) = (stride, last, next);
            if (++frames < 4 || Time.Delta > QuickGlance) return false;
            var turn = last - first;
            var share = turn == default ? 0 : Math.Clamp(Vector3.Dot(leap - first, turn) / turn.LengthSquared(), 0, 1);
            return Vector3.Distance(leap, first + turn * share) > limit + Agility * MathF.Max(first.Length(), last.Length());
        }
    }
}
