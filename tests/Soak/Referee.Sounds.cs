using Zumel.Escape;
using Zumel.Escape.BackGate;
using Zumel.Leisure;
using Zumel.Sandbox;
using Zumel.World;

namespace Zumel.Tests.Soak;

// What is heard.
internal sealed partial class Referee
{
    private const float LongestEcho = 2;        // s that a loop may outlast its cause
    private const DadBusy Screaming = DadBusy.BathBurn | DadBusy.Rocket;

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
    ];

    private readonly Dictionary<SoundClip, string> speakers = [];       // of each line
    private readonly Dictionary<string, SoundClip> talk = [];           // what each of them says now
    private Voice? echo;                        // a loop without its cause
    private float echoed;                       // s

    private void LearnVoices()
    {
        foreach (var (folder, speaker) in voices)
            foreach (var line in Resources.LoadAll<SoundClip>("sounds/" + folder)) speakers[line] = speaker;
    }

    private void Listen()
    {
        if (speakers.Count == 0) LearnVoices();
        talk.Clear();
        foreach (var voice in SoundService.Voices)
        {
            if (voice.IsHeld || voice.Speaker.Above<SandboxActor>() != null) continue;      // his clones have his voice
            if (!speakers.TryGetValue(voice.Clip, out var speaker)) continue;
            if (!talk.TryAdd(speaker, voice.Clip)) Never($"The {speaker} says {talk[speaker].Name} and {voice.Clip.Name} at once", true);
        }
    }

    private void LookAtLoops()
    {
        var before = echo;
        echo = null;
        foreach (var voice in SoundService.Voices)
            if (voice.Loops && voice.Speaker.Volume > 0 && !HasCause(voice)) echo = voice;
        echoed = echo == null || echo != before ? 0 : echoed + Time.RealDelta;
        if (echoed > LongestEcho) Never($"The sound {echo!.Clip.Name} goes on without its cause", true);
    }

    private bool HasCause(Voice voice) => voice.Clip.Name switch
    {
        "fire" => voice.Speaker.Get<FireSigns>()?.isBurning() ?? FireChores.Brazier.IsBurning,
        "sizzle" => FireChores.Brazier.IsBurning,
        "simmer" => Chores.Pot.IsCooking,
        "boiling" => Scenes.Find<BucketBoilingStation>() is { HasHeat: true },
        "well_winch" => well.hoist!.IsMoving,
        "car_idle" => theft.Stage is not (CarEscapeStage.Parked or CarEscapeStage.Seated),
        "chase" => dad.IsPursuingPlayer,
        "prank" => dad.RadioSabotagePlaying,
        "Stands" or "Room" => dad.CurrentActivity == DadActivityKind.Television,
        _ => !speakers.ContainsKey(voice.Clip) && voice.Clip.Name != "scream" || dad.Is(Screaming),
    };
}
