namespace Zumel.Leisure;

/// <summary>The outhouse while he sits in it: noises, a shaking cabin, and his temper when the door opens.</summary>
internal sealed class ToiletCabin(DadLeisureAI dad)
{
    private const float DoorLineEverySeconds = 2.2f;
    private const float IntrusionIrritation = 25;
    private const float VolumeWhileTalking = 0.42f;     // share that the noises keep
    private const float ShakeRise = 24;                 // per second
    private const float ShakeSensitivity = 18;          // the softest noise shakes it almost like the loudest
    private const float SwaySpeed = 76;                 // radians a second
    private const float HopSpeed = 1.6f * SwaySpeed;    // radians a second
    private const float HopShare = 0.28f;               // of the sway
    private const double Never = -1;

    private readonly float[] burstWave = new float[512];
    private Speaker toiletAudio = null!;
    private MeshVisual? cabin;
    private MeshVisual? vibratingCabin;
    private double nextBurst;
    private double nextDoorLine;
    private double toiletDeadline = Never;
    private int lastBurst = -1;
    private bool warnedThisVisit;
    private bool doorHandled;

    public bool readingInToilet { get; private set; }

    /// <summary>The door was opened on him: he won't get up before that is settled.</summary>
    public bool IsDisturbed => readingInToilet && !dad.HoldForCareTask
        && (toiletDeadline != Never || dad.toiletDoor is { IsOpen: true } && !doorHandled);

    public void SetUp(SceneObject seat)
    {
        var source = new SceneObject("Туалет: звук активности", seat) { LocalPosition = Vector3.Up };
        toiletAudio = source.Add(new Speaker { Near = 2, Far = 18 });
        cabin = dad.toiletBody.IfAlive?.Below<MeshVisual>(inactiveToo: true);
    }

    public void BeginToiletRest()
    {
        readingInToilet = true;
        warnedThisVisit = false;
        doorHandled = false;
        toiletDeadline = Never;
        nextBurst = Time.Now + Dice.Game.Range(0.45f, 1.1f);
    }

    public void EndToiletRest()
    {
        readingInToilet = false;
        toiletDeadline = Never;
        toiletAudio.IfAlive?.Stop();
        ShakeCabin(0);
    }

    public void UpdateToiletRest()
    {
        if (!readingInToilet || !dad.toiletDoor.Alive) return;
        WatchDoor(dad.toiletDoor);
        if (LosesPatience()) return;

        if (!toiletAudio.IsPlaying && Time.Now >= nextBurst) Burst();
        toiletAudio.Volume = dad.toiletAudioVolume * (dad.Voice.IsSpeaking ? VolumeWhileTalking : 1);
        ShakeCabin(toiletAudio.IsPlaying ? Loudness() * dad.toiletShake : 0);
    }

    private void WatchDoor(VillageDoor door)
    {
        if (!door.IsOpen || dad.HoldForCareTask)
        {
            doorHandled = door.IsOpen;                      // opened to bring him paper, it counts only once it has been shut
            toiletDeadline = Never;
            return;
        }
        if (doorHandled) return;

        doorHandled = true;
        toiletDeadline = Time.Now + dad.toiletDoorGrace;
        if (dad.Voice.SaysOneOf(dad.eventsVoice.thanksPaper)) return;
        if (Time.Now >= nextDoorLine)
        {
            dad.Voice.EventLine(warnedThisVisit ? dad.toiletRepeatWarning : dad.toiletWarning);
            nextDoorLine = Time.Now + DoorLineEverySeconds;
        }
        warnedThisVisit = true;
        if (!SandboxDirector.ProtectsPlayer) dad.Reproach.Begin(Grievance.AtOuthouse);      // on Ghost, too, the boy wants to know
    }

    /// <summary>True when he storms out.</summary>
    private bool LosesPatience()
    {
        if (toiletDeadline == Never) return false;
        if (Time.Now < toiletDeadline) return false;
        toiletDeadline = Never;
        if (!dad.Anger.MayThreaten) return false;
        if (!dad.ReceiveProvocation(null, dad.toiletRepeatWarning, toiletIntrusion: true, why: Grievance.AtOuthouse)) return false;
        dad.Mood.Director?.AddTemporaryIrritation(IntrusionIrritation);
        return true;
    }

    private void Burst()
    {
        var bursts = dad.toiletBursts;
        var index = Dice.Game.Range(0, bursts.Length);
        lastBurst = index == lastBurst && bursts.Length > 1 ? (index + 1) % bursts.Length : index;
        toiletAudio.Clip = bursts.Length > 0 ? bursts[lastBurst] : dad.toiletAudioClip;
        toiletAudio.Pitch = Dice.Game.Range(0.85f, 1.09f);
        toiletAudio.Play();
        nextBurst = Time.Now + Dice.Game.Range(2.4f, 4.1f);
    }

    /// <summary>0 to 1: it sets in at once and dies away with the noise.</summary>
    private float Loudness()
    {
        var peak = 0f;
        foreach (var sample in burstWave.AsSpan(0, toiletAudio.Hear(burstWave))) peak = MathF.Max(peak, MathF.Abs(sample));
        var fade = 1 - Maths.Unlerp(0, toiletAudio.Clip!.Length, toiletAudio.Time);
        return MathF.Min(1, ShakeRise * toiletAudio.Time) * fade * MathF.Min(1, ShakeSensitivity * peak);
    }

    /// <summary>Only a picture of the cabin shakes; its walls, its door and he himself stay where they are.</summary>
    private void ShakeCabin(float amplitude)
    {
        if (!cabin.Alive) return;
        cabin.IsHidden = amplitude > 0;
        if (amplitude > 0)
        {
            vibratingCabin ??= new SceneObject("Toilet vibration", cabin.Object)
                .Add(new MeshVisual { Mesh = cabin.Mesh, Materials = cabin.Materials });
            var time = toiletAudio.Time;
            var right = dad.toiletStation!.pose!.Right;
            var way = right * MathF.Sin(SwaySpeed * time) + Vector3.Up * (HopShare * MathF.Sin(HopSpeed * time));
            vibratingCabin.Object.Position = cabin.Object.Position + way * amplitude;
        }
        vibratingCabin.IfAlive?.IsHidden = amplitude <= 0;
    }
}
