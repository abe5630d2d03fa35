namespace Zumel.YardDog;

// The thrown dog: it comes to lie on the snow, neither in it nor above it.
public partial class DogQuest
{
    public const float Folded = 0.95f;              // how far it is curled up as it lies
    private const float SinkDepth = 0.008f;         // m
    private const float SoftSnow = 0.16f;           // m by which the snow then gives way under its back
    private const float HollowLength = 0.7f;        // m
    private const float HollowWidth = 0.85f;        // m

    private (SceneObject Bone, Quaternion Flight, Quaternion Lying)[]? recoveryBones;
    private SupportSkin? supportSkin;

    /// <summary>The dog's skin: which of its points can carry it, and which of those belong to the trunk.</summary>
    private sealed record SupportSkin(SkinnedVisual renderer, Vector3[] vertices, (int Point, bool IsTorso)[] samples);

    private static bool SupportsTorso(string name) => name is "DEF-spine.004" or "DEF-spine.005" or "DEF-spine.006";
    private static bool SupportsBody(string name) =>
        SupportsTorso(name) || name.Contains("thigh") || name.Contains("shin") || name.Contains("foot");

    public void PoseKnockedDog(float folded, float grounded, float clock, bool inFlight)
    {
        if (!UsesAuthoredEncounter)
        {
            foreach (var (bone, flight, lying) in CacheRecovery())
                bone.LocalRotation = Quaternion.Slerp(bone.LocalRotation, Quaternion.Slerp(flight, lying, inFlight ? grounded : 1), folded);
            neck.Rotation = Rotation.About(dog.Object.Up, 2 * MathF.Sin(9 * clock) * MathF.Exp(-4 * clock) * folded) * neck.Rotation;
        }
        if (grounded <= 0) return;
        var (whole, torso) = RecoverySupportPoints();
        var support = Vector3.Lerp(whole, torso, Maths.Smooth((folded - 0.25f) / 0.55f));
        var clearance = Clearance(shoulder.Position with { Y = support.Y });        // under its middle: the lowest point leaps from paw to paw
        dog.Object.Position -= Vector3.Up * ((clearance + SinkDepth) * grounded);
        body.Position -= Vector3.Up * (SoftSnow * grounded * folded * folded);
    }

    /// <summary>The hollow that its back leaves in the snow.</summary>
    public void PressHollow()
    {
        var along = dog.Object.Forward.Flat.Normalized * (HollowLength / 2);
        Footprints.Cut(shoulder.Position - along, shoulder.Position + along, width: HollowWidth);
    }

    /// <summary>Where its root will be when it lies there, turned so. The dog itself stays as it is.</summary>
    public Vector3 RecoveryGroundPoint(Vector3 point, Quaternion orientation)
    {
        var position = DogPosition;
        var rotation = dog.Object.Rotation;
        var pose = new Pose();
        skeleton.Read(pose);
        dog.Object.Place(point, orientation);
        if (UsesAuthoredEncounter && recoveryPose != null)
        {
            foreach (var (bone, _, lying) in CacheRecovery()) bone.LocalRotation = lying;
            body.LocalPosition = dog.motionProfile!.landingPelvisLocalPosition;
        }
        PoseKnockedDog(Folded, 1, 0, inFlight: false);
        var lies = DogPosition;
        skeleton.Write(pose);
        dog.Object.Place(position, rotation);
        return lies;
    }

    private (SceneObject Bone, Quaternion Flight, Quaternion Lying)[] CacheRecovery() => recoveryBones ??=
    [
        .. from flight in recoveryPose?.flight ?? []
           join resting in recoveryPose?.resting ?? [] on flight.bone equals resting.bone
           let bone = skeleton.Find(flight.bone)
           where bone != null
           select (bone, flight.rotation, resting.rotation),
    ];

    /// <summary>The lowest point of the whole dog, and of its trunk.</summary>
    private (Vector3 Whole, Vector3 Torso) RecoverySupportPoints()
    {
        supportSkin ??= SampleSkin(dog.animator!.Below<SkinnedVisual>()!);
        supportSkin.renderer.Deform(supportSkin.vertices);
        var whole = DogPosition with { Y = float.MaxValue };
        var torso = whole;
        foreach (var (index, isTorso) in supportSkin.samples)
        {
            var point = supportSkin.vertices[index];
            if (point.Y < whole.Y) whole = point;
            if (isTorso && point.Y < torso.Y) torso = point;
        }
        return (whole, torso);
    }

    private static SupportSkin SampleSkin(SkinnedVisual renderer)
    {
        var skin = renderer.Mesh!.Skin;
        var names = Array.ConvertAll(renderer.Bones.ToArray(), bone => bone.Name);
        var samples = Enumerable.Range(0, skin.Length).Where(i => i % 2 == 0 && Share(i, SupportsBody) > 0.5f);
        return new(renderer, new Vector3[skin.Length], [.. samples.Select(i => (i, Share(i, SupportsTorso) >= 0.5f))]);

        float Share(int point, Func<string, bool> counts)
        {
            var (a, b, c, d, weights) = skin[point];
            return Vector4.Dot(weights, new(Of(a), Of(b), Of(c), Of(d)));
            float Of(int bone) => counts(names[bone]) ? 1 : 0;
        }
    }
}
