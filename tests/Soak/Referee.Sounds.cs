/*
 * Checks that no speaker says two things at once and that no audible sound outlasts what causes
 * it. Listen fills the table of speakers on its first call, and LookForEchoes reads the same table
 * through HasCause. Until it is filled, the television's and laptop's clips would be judged by
 * name alone.
 */
namespace Zumel.Tests.Soak;

// What is heard.
internal sealed partial class Referee
{
    private const float LongestEcho = 2;        // s that a sound may outlast its cause

    /// <summary>In a film one speaks at a time, and the father is silent elsewhere.</summary>
    private static readonly (string Folder, string Speaker)[] voices =
    [
        ("father", "father"),
        ("intro", "father"),
        ("endings", "father"),
        ("son", "boy"),
        ("santa", "Santa"),
        ("snowman", "snowman"),
        ("AtticMacaw", "parrot"),
        ("FootballTV", "television"),
        ("tanks", "laptop"),
    ];

    private readonly Dictionary<SoundClip, string> speakers = [];       // of each line
    private readonly Dictionary<string, SoundClip> talk = [];           // what each of them says now
    private Voice? echo;                        // goes on without its cause
    private float echoed;                       // s

    private void LearnVoices()
    {
        // A clip found under two folders keeps the speaker of the later entry.
        foreach (var (folder, speaker) in voices)
            foreach (var line in Resources.LoadAll<SoundClip>("sounds/" + folder)) speakers[line] = speaker;
    }

    private void Listen()
    {
        if (speakers.Count == 0) LearnVoices();
        talk.Clear();
        foreach (var voice in SoundService.Voices)
        {
            if (!voice.Speaker.Alive) continue;             // it falls silent with its scene
            if (voice.IsHeld || voice.Loops || voice.Speaker.Above<SandboxActor>() != null) continue;      // his clones have his voice
            if (!speakers.TryGetValue(voice.Clip, out var speaker)) continue;
            // TryAdd fails when this speaker already has a line in this pass, so the same clip
            // playing twice is reported too.
            if (!talk.TryAdd(speaker, voice.Clip)) Never($"The {speaker} says {talk[speaker].Name} and {voice.Clip.Name} at once", true);
        }
    }

    private void LookForEchoes()
    {
        var before = echo;
        echo = null;
        // Muted voices are passed over; of several without a cause, the last in the list is kept.
        foreach (var voice in SoundService.Voices)
            if (voice.Speaker.Volume > 0 && !HasCause(voice)) echo = voice;
        // Time adds up only while the same voice stays without a cause. With frames of 0.5 s the
        // looks give 0, 0.5, 1, 1.5, 2, 2.5, and the sixth is reported. A null echo gives 0, so
        // the next line never reads its name.
        echoed = echo == null || echo != before ? 0 : echoed + Time.RealDelta;
        if (echoed > LongestEcho) Never($"The sound {echo!.Clip.Name} goes on without its cause", true);
    }

    /// <summary>
    /// The speaker decides first; clips with no known speaker, and those of the others, are judged
    /// by name.
    /// </summary>
    private bool HasCause(Voice voice) => speakers.GetValueOrDefault(voice.Clip) switch
    {
        "television" => dad.CurrentActivity == DadActivityKind.Television,
        "laptop" => dad.CurrentActivity == DadActivityKind.LaptopTanks,
        "father" => !voice.Loops,
        _ => HasCause(voice.Clip.Name, voice.Speaker),
    };

    /// <summary>
    /// A name without an entry here counts as having its cause, so a new looping sound goes
    /// unchecked until it is added.
    /// </summary>
    private bool HasCause(string sound, Speaker speaker) => sound switch
    {
        "fire" => speaker.Get<FireSigns>()?.isBurning() ?? FireChores.Brazier.IsBurning,
        "sizzle" => FireChores.Brazier.IsBurning,
        "simmer" => Chores.Pot.IsCooking,
        "boiling" => Scenes.Find<BucketBoilingStation>() is { HasHeat: true },
        "well_winch" => well.hoist!.IsMoving,
        "car_idle" => theft.Stage is not (CarEscapeStage.Parked or CarEscapeStage.Seated),
        "chase" => dad.IsPursuingPlayer,
        "prank" => dad.RadioSabotagePlaying,
        "bath_dance_1" or "bath_dance_2" => dad.CurrentActivity == DadActivityKind.Bath,
        "scream" => dad.Is(DadBusy.BathBurn | DadBusy.Rocket),
        _ => true,
    };
}
