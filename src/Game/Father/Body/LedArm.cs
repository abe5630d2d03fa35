namespace Zumel.Leisure;

/// <summary>
/// An arm that is led beside its clip. When that breaks off, it swings back into the clip and does not leap there.
/// A hand that lets go little by little, as of a leaf that swings on, leaves it nothing to do.
/// </summary>
internal sealed class LedArm(DadLeisureAI dad, Bone upper)
{
    private const float SwingBackSeconds = 0.3f;
    private const int Bones = 3;                // upper arm, forearm and hand

    private readonly Quaternion[] clip = new Quaternion[Bones];
    private readonly Quaternion[] beside = new Quaternion[Bones];       // from the clip to where it is led
    private readonly Quaternion[] brokenOff = new Quaternion[Bones];    // the same when that broke off
    private double brokenOffAt = double.NegativeInfinity;
    private int ledIn;                          // the last frame

    private bool IsLed => ledIn == Time.Frame;

    /// <summary>Before it is moved.</summary>
    public void Lead()
    {
        if (IsLed || dad.Body.Find(upper) == null) return;
        ledIn = Time.Frame;
        for (var i = 0; i < Bones; i++) clip[i] = dad.Body.Find(upper + i)!.LocalRotation;
    }

    /// <summary>After all that may lead it in this frame.</summary>
    public void Settle()
    {
        if (ledIn == Time.Frame - 1)
        {
            beside.CopyTo(brokenOff, 0);
            brokenOffAt = Time.Now - Time.Delta;
        }
        var rest = 1 - Maths.Smooth(Time.Since(brokenOffAt) / SwingBackSeconds);
        if (rest <= 0 && !IsLed) return;
        for (var i = 0; i < Bones; i++)
        {
            if (dad.Body.Find(upper + i) is not { } bone) return;
            if (rest > 0) bone.LocalRotation = Quaternion.Slerp(Quaternion.Identity, brokenOff[i], rest) * bone.LocalRotation;
            if (IsLed) beside[i] = bone.LocalRotation * Quaternion.Inverse(clip[i]);
        }
    }
}
