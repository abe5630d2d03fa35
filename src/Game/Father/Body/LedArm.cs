namespace Zumel.Leisure;

/// <summary>
/// An arm that is led beside its clip. When that breaks off, it swings back into the clip, or to where it is led next, and does not
/// leap there. A hand that lets go little by little, as of a leaf that swings on, leaves it nothing to do.
/// </summary>
internal sealed class LedArm(DadLeisureAI dad, Bone upper)
{
    private const float SwingBackSeconds = 0.3f;
    private const int Bones = 3;                // upper arm, forearm and hand

    private readonly Quaternion[] clip = new Quaternion[Bones];
    private readonly Quaternion[] beside = new Quaternion[Bones];       // from the clip to where it is led
    private readonly Quaternion[] brokenOff = new Quaternion[Bones];    // from where it is led next to where it was when that broke off
    private double brokenOffAt = double.NegativeInfinity;
    private float led;                          // the weights of all that lead it in this frame
    private float ledBefore;                    // and in the last

    /// <summary>Before it is moved.</summary>
    public void Lead(float weight)
    {
        if (led == 0) ReadClip();
        led += weight;
    }

    /// <summary>After all that may lead it in this frame.</summary>
    public void Settle()
    {
        if (led == 0) ReadClip();
        var breaksOff = led < ledBefore / 2;    // what begins to lead it does so little by little
        if (breaksOff) brokenOffAt = Time.Now - Time.Delta;
        var rest = 1 - Maths.Smooth(Time.Since(brokenOffAt) / SwingBackSeconds);
        for (var i = 0; i < Bones; i++)
        {
            if (dad.Body.Find(upper + i) is not { } bone) break;
            if (breaksOff) brokenOff[i] = beside[i] * clip[i] * Quaternion.Inverse(bone.LocalRotation);
            if (rest > 0) bone.LocalRotation = Quaternion.Slerp(Quaternion.Identity, brokenOff[i], rest) * bone.LocalRotation;
            beside[i] = bone.LocalRotation * Quaternion.Inverse(clip[i]);
        }
        ledBefore = led;
        led = 0;
    }

    private void ReadClip()
    {
        for (var i = 0; i < Bones; i++) clip[i] = dad.Body.Find(upper + i)?.LocalRotation ?? Quaternion.Identity;
    }
}
