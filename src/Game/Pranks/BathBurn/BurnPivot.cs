namespace Zumel.Leisure;

/// <summary>Tilts his whole figure for the dive and the roll, keeps it on the snow, and eases it back when he has got up.</summary>
internal sealed class BurnPivot(DadLeisureAI dad)
{
    private const float SunkDepth = 0.015f;             // m
    private const float ReturnSeconds = 0.45f;

    private SceneObject? burnPivot;
    private SceneObject? burnModel;
    private Vector3 burnModelPosition;
    private Quaternion burnModelRotation;
    private Vector3? burnHipTarget;
    private float burnContactBlend;
    private Vector3 burnReturnOffset;                   // in the world, from where the figure belongs
    private double returnBegan;

    public Quaternion Rotation => (burnPivot ?? dad.Object).Rotation;

    public void BeginBurnPivot()
    {
        burnModel = dad.animator!.Object;
        burnModelPosition = burnModel.LocalPosition;
        burnModelRotation = burnModel.LocalRotation;
        burnPivot = new("Bath tumble visual pivot (runtime)", dad.Object);
        burnModel.SetParent(burnPivot);
        burnModel.Need<PlantedFeet>().IsEnabled = false;    // he does not stand
        dad.Need<CapsuleShape>().IsEnabled = false;
        dad.Snow.CacheBurnSupport();
        dad.Body.TakeOver();
    }

    /// <summary>Without a place for the hips the clip moves them. With a contact of 1 the snow carries him.</summary>
    public void Hold(Vector3? hips, Quaternion rotation, float contact)
    {
        burnHipTarget = hips;
        burnPivot!.Rotation = rotation;
        burnContactBlend = contact;
    }

    public void Apply(BurnPhase phase)
    {
        if (burnPivot == null)
        {
            UpdateBurnReturnPose();
            return;
        }
        if (burnHipTarget is { } target && dad.Body.Find(Bone.Hips) is { } hips) burnPivot.Position += target - hips.Position;
        if (burnContactBlend > 0) ConformBurnToSnow(phase);
    }

    /// <summary>In the air he is never pulled down, and as he rolls his flailing limbs don't lift him.</summary>
    private void ConformBurnToSnow(BurnPhase phase)
    {
        var lift = dad.Snow.Lift(SunkDepth, coreOnly: phase == BurnPhase.Roll);
        burnPivot!.Position += Vector3.Up * ((phase == BurnPhase.Dive ? MathF.Max(0, lift) : lift) * burnContactBlend);
    }

    public void RestoreBurnPivot(bool preserveStanding)
    {
        if (!burnModel.Alive) return;
        var shown = burnModel.Position;
        if (burnPivot != null)
        {
            burnModel.SetParent(dad.Object);
            burnModel.Need<PlantedFeet>().IsEnabled = true;
            burnPivot.Destroy();
            burnPivot = null;
            dad.Need<CapsuleShape>().IsEnabled = true;
            dad.Body.ResumeAgent();
        }
        burnModel.LocalPosition = burnModelPosition;
        burnModel.LocalRotation = burnModelRotation;
        burnReturnOffset = shown - burnModel.Position;
        returnBegan = Time.Now;
        if (!preserveStanding) burnModel = null;
    }

    private void UpdateBurnReturnPose()
    {
        if (!burnModel.Alive) return;
        var left = 1 - Maths.Smooth(Time.Since(returnBegan) / ReturnSeconds);
        burnModel.LocalPosition = burnModelPosition + dad.Object.VectorToLocal(burnReturnOffset) * left;
        if (left == 0) burnModel = null;
    }
}
