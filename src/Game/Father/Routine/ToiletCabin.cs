/*
 * Plays random noises from the outhouse, shakes the cabin in time with their loudness, and times
 * how long the father puts up with an open door. Begin and End bracket his sitting, and Tick does
 * nothing outside them. The door part shares isDoorSeen and deadline with IsDisturbed, which keeps
 * him seated while his patience runs.
 */
namespace Zumel.Leisure;

/// <summary>What is heard and seen of the outhouse while he sits in it: noises, a shaking cabin, and his temper when the door opens.</summary>
internal sealed class ToiletCabin(DadLeisureAI dad)
{
    private const float DoorGrace = 5, DoorLineEvery = 2.2f, IntrusionIrritation = 25;
    private const float NoiseVolume = 0.65f, WhileTalking = 0.42f;
    private const float Shake = 0.014f, ShakeSpeed = 76;

    private readonly float[] heard = new float[512];
    private Speaker? noise;
    private Vector3 still;                              // where the cabin stands
    private SoundClip? last;
    /// <summary>
    /// deadline is set to five seconds ahead when the door is seen open, and to 0 once it has run
    /// out. From then on IsDisturbed is false, though the door may still be open.
    /// </summary>
    private double nextNoise, nextDoorLine, deadline;
    private bool isReading, isWarned, isDoorSeen;

    /// <summary>He won't get up with the door open behind his back.</summary>
    public bool IsDisturbed => dad.toiletDoor is { IsOpen: true } && (!isDoorSeen || deadline > 0);

    public void Begin()
    {
        (isReading, isWarned, isDoorSeen) = (true, false, false);
        nextNoise = Time.Now + Dice.Game.Range(0.45f, 1.1f);
        noise ??= new SceneObject("Туалет: звук активности", dad.toiletStation!.Object) { LocalPosition = Vector3.Up }.Add(new Speaker { Near = 2, Far = 18 });
        // The resting place is read before any shaking; each shake is an offset from it, so the
        // cabin can't drift, and End puts it back.
        still = dad.toiletBody.IfAlive?.LocalPosition ?? default;
    }

    public void End()
    {
        (isReading, isDoorSeen) = (false, false);
        noise.IfAlive?.Stop();
        dad.toiletBody.IfAlive?.LocalPosition = still;
    }

    public void Tick()
    {
        if (!isReading) return;
        WatchDoor();
        // Asked again because WatchDoor may provoke him; if that ends the visit, End has already
        // put the cabin back and it must not shake again.
        if (isReading) MakeNoise();
    }

    private void WatchDoor()
    {
        if (!dad.toiletDoor!.IsOpen) isDoorSeen = false;
        else if (!isDoorSeen)
        {
            (isDoorSeen, deadline) = (true, Time.Now + DoorGrace);
            // Opening the door again within 2.2 s of the last line gets no new line, but still
            // starts a fresh grace period.
            if (Time.Now >= nextDoorLine)
            {
                dad.Voice.Speak(isWarned ? dad.toiletRepeatWarning : dad.toiletWarning, interrupt: true);
                nextDoorLine = Time.Now + DoorLineEvery;
            }
            isWarned = true;
        }
        else if (deadline > 0 && Time.Now >= deadline)
        {
            // Cleared first, so one opening provokes him at most once.
            deadline = 0;
            if (dad.Anger.MayThreaten && dad.ReceiveProvocation(null, dad.toiletRepeatWarning, toiletIntrusion: true)) dad.Mood.Director?.AddTemporaryIrritation(IntrusionIrritation);
        }
    }

    private void MakeNoise()
    {
        if (noise!.IsPlaying)
        {
            var (time, length) = (noise.Time, noise.Clip!.Length);
            var peak = 0f;
            foreach (var sample in heard.AsSpan(0, noise.Clip.Read((int)(time * noise.Clip.Rate), heard))) peak = MathF.Max(peak, MathF.Abs(sample));
            // Swells over the first 1/24 s, fades evenly to the clip's end and follows its
            // loudness: halfway through a long clip with a peak of 0.03 it is 0.014 * 0.5 * 0.54,
            // about 0.0038.
            var strength = Shake * Math.Clamp(24 * time, 0, 1) * Math.Clamp(1 - time / length, 0, 1) * Math.Clamp(18 * peak, 0, 1);
            dad.toiletBody.IfAlive?.LocalPosition = still
                + (Vector3.Right * MathF.Sin(ShakeSpeed * time) + Vector3.Up * (0.28f * MathF.Sin(1.6f * ShakeSpeed * time))) * strength;
        }
        else if (Time.Now >= nextNoise && dad.toiletBursts.Length > 0)
        {
            var others = Array.FindAll(dad.toiletBursts, b => b != last);
            noise.Clip = last = Dice.Game.Pick(others.Length > 0 ? others : dad.toiletBursts);
            noise.Pitch = Dice.Game.Range(0.85f, 1.09f);
            noise.Play();
            // Counted from the start of this noise, so one that outlasts the pause is followed by
            // the next as soon as it ends.
            nextNoise = Time.Now + Dice.Game.Range(2.4f, 4.1f);
        }
        noise.Volume = NoiseVolume * (dad.Voice.IsSpeaking ? WhileTalking : 1);
    }
}
