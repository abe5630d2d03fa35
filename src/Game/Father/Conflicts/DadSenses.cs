using Zumel.Hiding;

namespace Zumel.Leisure;

/// <summary>What he sees, and what is within his grasp.</summary>
internal sealed class DadSenses(DadLeisureAI dad)
{
    private const float EyeHeight = 2.7f, BoyHead = 1.6f;
    private const float SideView = 0.1f;                // cosine: a little more than 80 degrees to each side
    private const float Grasp = 1.8f, GraspHeight = 0.85f;

    private readonly Hit[] hits = new Hit[32];

    public Vector3 Eye => dad.Body.Find(Bone.Head)?.Position ?? dad.Body.Position + Vector3.Up * EyeHeight;

    public bool IsHidden(Controller? boy) => WardrobeHideSpot.IsHidden(boy);

    /// <summary>A free line to the point. <paramref name="range"/> counts as it is when the difficulty is already in it.</summary>
    public bool Sees(Vector3 point, SceneObject? subject, float range, bool mustFace = true, bool isAdjusted = false)
    {
        if (!dad.IsActive || dad.animator == null || IsHidden(subject?.Above<Controller>())) return false;
        if (!isAdjusted) range *= DifficultyManager.Active?.MischiefSightMultiplier ?? 1;
        var way = point - Eye;
        if (way.Length() > range) return false;
        if (mustFace && way.Flat.Length() > 0.1f && Vector3.Dot(way.Flat.Normalized, dad.Body.Forward) < SideView) return false;
        return IsClear(Eye, point, subject);
    }

    /// <summary>From head to head, wherever he looks.</summary>
    public bool IsClearTo(Controller boy) => !IsHidden(boy) && IsClear(Eye, boy.Object.Position + Vector3.Up * BoyHead, boy.Object);

    private bool IsClear(Vector3 from, Vector3 to, SceneObject? subject)
    {
        var way = to - from;
        var count = Physics.CastRay(from, way.Normalized, way.Length(), hits);
        if (count == hits.Length) return false;
        foreach (var hit in hits.AsSpan(0, count))
        {
            var met = hit.Shape.Object;
            if (!met.IsBelow(dad.Object) && !(subject != null && (met.IsBelow(subject) || subject.IsBelow(met)))) return false;
        }
        return true;
    }

    public bool CanCatch(Controller boy)
    {
        if (SandboxDirector.ProtectsPlayer || boy.IsAutomaticTraversal || boy.IsInCinematic && !PlayerBootKnockdown.Down(boy)) return false;
        var way = boy.Object.Position - dad.Body.Position;
        return way.Flat.Length() <= Grasp && MathF.Abs(way.Y) < GraspHeight && IsClearTo(boy);
    }
}
