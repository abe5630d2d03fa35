/*
 * Picks one outcome per visit, sounds it from a laptop speaker after a delay, then has the father
 * speak a matching reply. Begin draws the cue and its moment, Tick has to run each frame to play
 * the sound and then the reply, and End cuts both short. The field coming holds the outcome until
 * the reply has been tried; after that, reply keeps IsBusy true while he says it.
 */
namespace Zumel.Leisure;

/// <summary>The tank game as one hears it: once a visit he hits, misses or loses his tank, and has something to say about it.</summary>
internal sealed class TankGame(DadLeisureAI dad)
{
    private const float LossChance = 0.1f;
    private const float Spare = 0.35f;                      // seconds left over after his reply

    private Speaker? speaker;
    private TankCue? coming;
    private SoundClip? reply;
    private double comesAt;
    private bool isHeard;

    /// <summary>He is in the middle of it.</summary>
    public bool IsBusy => coming != null || reply != null && dad.Voice.IsSpeaking && dad.Voice.Speaker.Clip == reply;

    public void Begin()
    {
        // Lost comes up in 10% of visits; the other 90% split evenly, 45% hit and 45% miss.
        var cue = Dice.Game.Chance(LossChance) ? dad.tankLost : Dice.Game.Chance(0.5f) ? dad.tankHit : dad.tankMiss;
        (reply, isHeard) = (null, false);
        coming = cue.sound == null ? null : cue;
        if (coming == null) return;

        speaker ??= new SceneObject("Динамик ноутбука", dad.Object).Add(new Speaker { Near = 3, Far = 25, Volume = 0.8f });
        speaker.Object.Position = dad.laptop.IfAlive?.Object.Position ?? dad.Senses.Eye;
        var longest = cue.replies.clips.Select(c => c.Length).DefaultIfEmpty().Max();
        // Keeps sound, longest reply and Spare within the time left: with 10 s left, a 3 s sound
        // and a 2 s reply, it starts within 4.65 s.
        var latest = MathF.Max(0, dad.SecondsLeft - cue.sound!.Length - longest - Spare);
        comesAt = Time.Now + MathF.Min(latest, Dice.Game.Range(1.2f, 4));
    }

    public void Tick()
    {
        if (coming == null || Time.Now < comesAt || dad.Voice.IsSpeaking || dad.Voice.IsCalling) return;
        if (!isHeard)
        {
            isHeard = true;
            speaker!.Clip = coming.sound;
            speaker.Play();
        }
        else if (!speaker!.IsPlaying)
        {
            if (dad.Voice.Speak(coming.replies)) reply = dad.Voice.LastLine;
            coming = null;
        }
    }

    public void End()
    {
        speaker.IfAlive?.Stop();
        if (reply != null && dad.Voice.Speaker.Clip == reply) dad.Voice.Speaker.Stop();
        (coming, reply) = (null, null);
    }
}
