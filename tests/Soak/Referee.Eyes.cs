using System.Runtime.InteropServices;
using System.Text.RegularExpressions;

namespace Zumel.Tests.Soak;

// What the boy sees moves as things do: it does not leap, turn over, vanish, appear or change its size within one frame.
internal sealed partial class Referee
{
    private const float Sight = 15;             // m
    private const float Smallest = 0.03f;       // of the picture's height
    private const float Crumb = 0.15f;          // m: nobody misses what is smaller
    private const float Easing = 1.5f;          // what gets smaller may do so more and more
    private const float Leap = 0.1f;            // m within a usual frame
    private const float Agility = 0.6f;         // of its way before or after: the faster something moves, the more it may turn aside
    private const float CameraCut = 0.5f;       // m
    private const float ArmsLength = 5;         // m
    private const int Handling = 4;             // frames in which the boy has taken, given or thrown something
    private const float Flick = 10;             // degrees within a frame, or more than before: with such a jerk nobody sees his hands
    private const float CatchUp = 0.12f;        // s until the snowball lies before him again, and his hands on it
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
        ("Ice fragment/Lump appears", "Until the shovel struck, it was a part of the ice on the path"),
        ("Boy at work", "It is himself: the picture flies out of his head"),
        ("Working axe", "It comes down faster than the eye can follow"),
        ("Flying firewood", "The log that he throws turns over once in 0.15 s"),
        ("ChoppingQuarter leaps", "One end strikes the ground, and the other slaps down after it"),
        ("Находка/Look leaps", "It sticks flat to whatever it hits"),
        ("Onion bed", "He plants it with his bare hands"),
        ("ThrownBoot", "He takes it off his foot"),
        ("santa in Run", "At 20 m/s his legs are quicker than the eye"),
        ("in RocketRide", "The burst of the rocket throws him into its saddle"),
        ("/Oil", "A thin film on the iron"),
        ("Snow heap/Lump vanishes", "It flies off the shovel as crumbs"),
        ("in AggressiveSlap: RightForeArm", "He strikes with it, at three times the pace of the clip"),
        ("in AggressiveSlap: RightHand", "It is at the end of that arm"),
        ("in BootThrow: RightHand", "He throws with it, at nearly twice the pace of the clip"),
        ("Belt in", "The end of a lash is quicker than the eye"),
        ("/Ракета/Look leaps", "At 28 m/s it hits a wall, shoots up to whatever is above, and bursts there"),
    ];

    /// <summary>What is over within a long frame, and only then may do so.</summary>
    private static readonly (string Name, string Reason)[] brief =
    [
        ("Bath whisk leaps", "It goes with the father's hand, which gets anywhere"),
        ("Wheel leaps", "It may turn half round"),
        ("in AggressiveSlap: LeftHand", "It lets go of the boy as the other strikes, at three times the pace of the clip, and then swings on gently"),
        ("RightArm/RightBranch visual leaps", "The living snowman strikes with it"),
        ("Toilet seat home/ToiletSeat leaps", "The father runs about with it behind him, and turns round"),
        ("Бросок в борщ", "What the boy throws into the soup sinks in 0.05 s"),
        ("santa in Slap: RightHand", "He swings it round from behind his back to the boy's face in 0.2 s"),
        ("father_winter in", "In the sandbox his clones go over from one movement to the next in 0.1 s"),
        ("Prepared soup bowl/Soup appears", "Out of the ladle, it covers the bottom of the bowl in 0.1 s"),
        ("Belt/Body appears", "The father slips on ice as he draws it, and puts it away again"),
    ];

    private readonly Dictionary<Visual, Glimpse> seen = [];
    private readonly List<Glimpse> gone = [], come = [];
    private readonly List<Bounds> left = [], filled = [];       // places in this frame, also those beside the picture
    private (int Frame, Bounds Place)[] lastShown = [];     // by number of the visual
    private (Visual? Visual, int Until)[] far = [];     // by place among all, and the frame in which to look again: to ask each every time takes long
    private Camera? camera;
    private Vector3 cameraWas;
    private Vector3 lookedAlong;
    private Vector3 swing;                      // of his eye within the last frame
    private double flickedAt = double.NegativeInfinity;     // when he last threw his eye round
    private float glance, glanceBefore;         // s
    private (Glimpse Glimpse, float Size)? newcomer;        // in the last frame
    private int lookedIn;                       // the last frame
    private SceneObject? held;                  // by the boy
    private int handledIn;                      // and that in which the boy took or gave something

    private void LookAround()
    {
        if (Camera.Main is not { } eye) return;
        var isCut = eye != camera || lookedIn != Time.Frame - 1 || IsCarScreenBlack
            || Vector3.Distance(eye.Object.Position, cameraWas) > MathF.Max(CameraCut, FastestBoy * Time.Delta);
        (camera, cameraWas, lookedIn) = (eye, eye.Object.Position, Time.Frame);
        (glanceBefore, glance) = (glance, Time.Delta);
        var swingBefore = swing;
        swing = eye.Object.Forward - lookedAlong;
        lookedAlong = eye.Object.Forward;
        if (MathF.Max(swing.Length(), Vector3.Distance(swing, swingBefore)) > float.DegreesToRadians(Flick)) flickedAt = Time.RealNow;
        come.Clear();
        gone.Clear();
        left.Clear();
        filled.Clear();
        if (isCut)
        {
            seen.Clear();
            Array.Clear(far);
            newcomer = null;
        }

        var inHand = boy.Need<PlayerInventory>().HeldVisual;
        if (inHand?.Below<MeshVisual>() is { IsHidden: true }) inHand = null;       // he works with it, and his hands lie on a copy
        if (inHand != held) handledIn = Time.Frame;
        held = inHand;

        var view = new View(eye.Clip, cameraWas, eye.Layers);
        LookAtAll(view, isCut);
        foreach (var (visual, glimpse) in seen)
        {
            if (glimpse.Frame == Time.Frame) continue;
            seen.Remove(visual);
            if (lastShown[visual.Id].Frame >= Time.Frame) continue;
            if (view.Sees(glimpse.Bounds) && !glimpse.IsSheer) gone.Add(glimpse);
        }
        if (Largest(gone, filled) is { } lost && !Dwindles(lost.SizeBefore, lost.Size, glance / glanceBefore)) Tell($"{lost.Name} vanishes");
        if (newcomer is var (fresh, size) && !Dwindles(fresh.SizeNow, size, glanceBefore / glance)) Tell($"{fresh.Name} appears");
        if (come.Count > 0)
            foreach (var (frame, place) in lastShown)
                if (frame == Time.Frame - 1) left.Add(place);
        newcomer = Largest(come, left) is { } found ? (found, found.Size) : null;
    }

    private void LookAtAll(in View view, bool isCut)
    {
        var all = Visuals.All;
        if (far.Length < all.Length) Array.Resize(ref far, 2 * all.Length);
        for (var place = 0; place < all.Length; place++)
        {
            var visual = all[place];
            if (far[place].Visual == visual && far[place].Until > Time.Frame || visual.IsHidden) continue;
            if (visual.Id >= lastShown.Length) Array.Resize(ref lastShown, 2 * visual.Id);
            var (frame, before) = lastShown[visual.Id];
            var isNew = frame < Time.Frame - 1;
            var isFar = visual.Bounds.DistanceTo(view.Eye) > 2 * Sight;
            lastShown[visual.Id] = (isFar ? Time.Frame + Nap : Time.Frame, visual.Bounds);
            if (isFar) far[place] = (visual, Time.Frame + Nap);
            if (isNew && !isFar && visual is MeshVisual or SkinnedVisual) filled.Add(visual.Bounds);
            if (!isNew && !visual.Bounds.Overlaps(before)) left.Add(before);
            if (isFar || !IsSeen(visual, view)) continue;
            visual.SeenIn = Time.Frame;         // nothing is drawn that would note it

            ref var glimpse = ref CollectionsMarshal.GetValueRefOrAddDefault(seen, visual, out _);
            glimpse ??= new(visual, camera!);
            var growsElsewhere = glimpse.SizeNow < glimpse.Size / 2 && !visual.Bounds.Overlaps(glimpse.Bounds);
            if (growsElsewhere) glimpse = new(visual, camera!);
            glimpse.Renew();
            if (isNew && !isCut && !glimpse.IsSnow && !glimpse.IsSheer) come.Add(glimpse);
            if (glimpse.Leaps(glanceBefore) is not { } what) continue;
            if (!glimpse.IsSnow && !glimpse.IsSheer && !IsHandled(glimpse) && IsInSight(glimpse)) Tell($"{what} leaps");
        }
    }

    /// <summary>So fast that a frame later nothing is left of it. Backwards, it grows out of nothing.</summary>
    private static bool Dwindles(float from, float to, float pace) => to - Easing * (from - to) * pace < Crumb;

    /// <summary>Unless another thing takes its place.</summary>
    private Glimpse? Largest(List<Glimpse> changed, List<Bounds> others)
    {
        Glimpse? largest = null;
        foreach (var glimpse in changed)
            if (glimpse.Size > (largest?.Size ?? Crumb) && !IsHandled(glimpse) && !IsInCloud(glimpse)
                && !others.Exists(other => other.Overlaps(glimpse.Ahead)) && IsInSight(glimpse)) largest = glimpse;
        return largest;
    }

    /// <summary>One of many that are numbered stands for all.</summary>
    private void Tell(string fault)
    {
        fault = Regex.Replace(fault, " ?[0-9]+", "");
        var isLong = MathF.Max(glance, glanceBefore) > Time.Step;
        var jumpsFromCar = theft.Stage == CarEscapeStage.Driving && fault.Contains("Hips leaps");
        if (!Array.Exists(excused, IsMeant) && !(isLong && (jumpsFromCar || Array.Exists(brief, IsMeant)))) Never(fault, true);

        bool IsMeant((string Name, string Reason) one) => fault.Contains(one.Name);
    }

    private bool IsSeen(Visual visual, in View view)
    {
        var bounds = visual.Bounds;
        return bounds.DistanceTo(view.Eye) < Sight && view.ShareOf(bounds) > Smallest && view.Sees(bounds) && visual is (MeshVisual or SkinnedVisual)
            && (visual is not MeshVisual { Mesh: { } mesh } || Reaches(view, visual.Object, mesh.Bounds))
            && (!visual.Object.IsBelow(boy.Object) || visual.Object.IsBelow(camera!.Object) && !camera.Hidden.Contains(visual));    // his hands
    }

    /// <summary>The box along the axes of the world gets into the picture long before a slanting arm does: its own box tells.</summary>
    private static bool Reaches(in View view, SceneObject thing, in Bounds own) => new View(thing.ToWorld * view.Clip, default, 0).Sees(own);

    /// <summary>No wall is before its middle.</summary>
    private bool IsInSight(Glimpse glimpse)
    {
        foreach (var hit in Physics.Between(cameraWas, glimpse.Bounds.Center))
            if (!boy.IsOwn(hit.Shape)) return glimpse.Bounds.Contains(hit.Point);
        return true;
    }

    /// <summary>In a long frame his hands are up from below at once.</summary>
    private bool IsHandled(Glimpse glimpse) => glimpse.IsInHand && (glance > Time.Step || Time.RealNow - flickedAt < CatchUp)
        || Time.Frame - handledIn < Handling && glimpse.Bounds.DistanceTo(cameraWas) < ArmsLength;

    /// <summary>Of snow or sparks, as it bursts.</summary>
    private static bool IsInCloud(Glimpse glimpse)
    {
        foreach (var cloud in Particles.All)
            if ((!cloud.Loops || cloud.Rate == 0) && cloud.Living.Length > 0 && cloud.Bounds.Overlaps(glimpse.Ahead)) return true;
        return false;
    }

    /// <summary>Something that the boy has in his eye.</summary>
    private sealed class Glimpse(Visual visual, Camera eye)
    {
        private const int Corners = 2;          // of a thing

        private readonly SceneObject? holder = visual.Object.IsBelow(eye.Object) ? eye.Object : null;
        private readonly Skeleton? figure = (visual as SkinnedVisual)?.Skeleton;
        private readonly SceneObject[] bones = BonesOf((visual as SkinnedVisual)?.Skeleton);
        private readonly Track[] tracks = new Track[(visual as SkinnedVisual)?.Skeleton?.Bones.Count ?? 2 * Corners];
        private readonly Track[] lateTracks = new Track[(visual as SkinnedVisual)?.Skeleton?.Bones.Count ?? 2 * Corners];

        public Bounds Bounds { get; private set; } = visual.Bounds;
        public int Frame { get; private set; }
        public float SizeBefore { get; private set; } = float.PositiveInfinity;     // nobody misses what he saw in one frame only
        public float Size => SizeOf(Bounds);
        public float SizeNow => SizeOf(visual.Bounds);

        public void Renew()
        {
            if (Frame > 0) SizeBefore = Size;
            Frame = Time.Frame;
            Bounds = visual.Bounds;
        }

        private float SizeOf(Bounds bounds) => (bounds.Size - new Vector3(visual is SkinnedVisual ? 2 * SkinnedVisual.Flesh : 0)).Length();

        /// <summary>And as far as it would have flown by now.</summary>
        public Bounds Ahead
        {
            get
            {
                var ahead = Bounds;
                ahead.Include(new Bounds(Bounds.Center + tracks[0].Stride, Bounds.Size));
                return ahead;
            }
        }

        /// <summary>Also the bucket on its way back from the pot, or out of the well.</summary>
        public bool IsInHand => holder != null || Array.Exists(visual.Materials, material => material.IsInHand)
            || visual.Above<WellMinigame>() is { State: WellMinigame.Phase.Collecting };
        public string Name => $"{visual.Object.Parent?.Parent?.Name}/{visual.Object.Parent?.Name}/{visual.Name}";

        /// <summary>The throw of the boot is laid over whatever else he does, also when a blow has broken it off.</summary>
        private string? Movement => figure!.Above<DadLeisureAI>() is { Phase: DadPhase.Throwing } or { Boots.activeBoot.Flying: true }
            ? "BootThrow" : figure.Get<Motion>()?.State;

        /// <summary>It comes out of the ground, rolls and breaks.</summary>
        public bool IsSnow { get; } = Array.Exists(visual.Materials, material => material.Shader.Contains("snow"));

        /// <summary>Smoke or light, or a board that is not yet nailed down.</summary>
        public bool IsSheer => Array.Exists(visual.Materials, material => material.IsSeeThrough || material.Shines);

        /// <summary>What of it: a joint of a figure, or two corners of a thing, which tell of its turn and size as well.</summary>
        public string? Leaps(float secondsBefore)
        {
            string? what = null;
            for (var i = 0; i < bones.Length; i++)
                if (IsFar(LeapOf(i, bones[i].Position, secondsBefore), secondsBefore, isLimb: i > 0))
                    what ??= $"{figure!.Name} in {Movement}: {bones[i].Name.Split(':')[^1]}";
            if (visual is MeshVisual { Mesh.Bounds: var box })
            {
                var leap = LeapOf(0, visual.Object.PointToWorld(box.Min), secondsBefore);
                var other = LeapOf(1, visual.Object.PointToWorld(box.Max), secondsBefore);
                if (IsFar(MathF.Max(leap, other), secondsBefore, isLimb: true)) what = Name;
            }
            return what;
        }

        /// <summary>
        /// The boy's hands go with his eye, or lie on a thing of the world while he turns his head. His sleeves end behind his eye,
        /// where he does not see them.
        /// </summary>
        private float LeapOf(int part, Vector3 place, float secondsBefore)
        {
            if (holder == null) return LeapAlong(part, place, secondsBefore);
            var fromEye = holder.PointToLocal(place);
            var leap = MathF.Min(LeapAlong(part, fromEye, secondsBefore), LeapAlong(part + Corners, place, secondsBefore));
            return fromEye.Z < 0 ? 0 : leap;
        }

        /// <summary>An arm laid over a clip is a frame behind it: after a long one it still has a long one's way to go.</summary>
        private float LeapAlong(int part, Vector3 place, float secondsBefore)
        {
            var leap = tracks[part].LeapTo(place, Time.Delta, secondsBefore);
            var lateLeap = lateTracks[part].LeapTo(place, MathF.Max(Time.Delta, secondsBefore), secondsBefore);
            return MathF.Min(leap, lateLeap);
        }

        /// <summary>Of a person those that tell most, of an animal all.</summary>
        private static SceneObject[] BonesOf(Skeleton? figure) => figure == null ? []
            : figure.IsHuman ? Array.ConvertAll(joints, joint => figure.Find(joint)!) : [.. figure.Bones];

        /// <summary>
        /// A giant's steps are larger, and whatever he wears or holds goes with them.
        /// In a long frame everything gets farther, and a limb or what bounces anywhere.
        /// </summary>
        private bool IsFar(float leap, float seconds, bool isLimb)
        {
            if (leap < Leap) return false;
            var body = visual.Above<Skeleton>()?.Object ?? visual.Above<Motion>()?.Object ?? visual.Above<DadLeisureAI>()?.Object;
            var stature = MathF.Max(1, body?.VectorToWorld(Vector3.Up).Length() ?? 1);
            var length = MathF.Max(1, seconds / Time.Step);
            var bounces = visual.Above<Body>() is { IsKinematic: false };
            return leap > Leap * stature * length * (isLimb && body != null || bounces ? length : 1);
        }
    }

    private struct Track
    {
        private Vector3 place, velocity, before;
        private int frames;

        public readonly Vector3 Stride => velocity * Time.Delta;

        /// <summary>How far it was a frame ago from where it would have been if it had moved as before, as after, or something in between.</summary>
        public float LeapTo(Vector3 next, float seconds, float secondsBefore)
        {
            var (first, leap, last) = (before, velocity, frames == 0 ? default : (next - place) / seconds);
            (before, velocity, place) = (leap, last, next);
            if (++frames < 4) return 0;
            var turn = last - first;
            var share = turn == default ? 0 : Math.Clamp(Vector3.Dot(leap - first, turn) / turn.LengthSquared(), 0, 1);
            return secondsBefore * (Vector3.Distance(leap, first + turn * share) - Agility * MathF.Max(first.Length(), last.Length()));
        }
    }
}
