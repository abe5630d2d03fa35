/*
 * Each entry by the boy starts one glide afresh, from the pitch the speaker has at that moment.
 */
namespace Zumel.Cutscenes;

/// <summary>Lets a sound glide to another pitch.</summary>
public class AudioPitchTrigger : WalkInTrigger
{
    public Speaker? audioSource;
    public float targetPitch = 1.2f;
    public float transitionTime = 2;            // s

    private Routine? glide;

    protected override void Fire()
    {
        if (!audioSource.Alive) return;
        // Two glides at once would both write the pitch in the same frames.
        glide?.Stop();
        glide = Run(Glide(audioSource));
    }

    private Steps Glide(Speaker speaker)
    {
        var from = speaker.Pitch;
        for (var passed = 0f; passed < transitionTime; passed += Time.Delta)
        {
            speaker.Pitch = Maths.Lerp(from, targetPitch, passed / transitionTime);
            yield return Wait.Frame;
        }
        speaker.Pitch = targetPitch;
    }
}
