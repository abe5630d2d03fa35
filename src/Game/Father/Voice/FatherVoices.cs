namespace Zumel.World;

/// <summary>Gives the father his lines and noises. A file "slip_2" belongs to the bank "slip"; a new line needs only its file.</summary>
internal static class FatherVoices
{
    private const float LeastPause = 20;                // seconds between the things he says to himself
    private const float LongestPause = 40;              // seconds
    private const float SonChance = 0.7f;

    private static readonly (string Prefix, DadActivityKind Kind)[] activities =
    [
        ("television", DadActivityKind.Television), ("laptop", DadActivityKind.LaptopTanks), ("borscht", DadActivityKind.Borscht),
        ("shashlik", DadActivityKind.Shashlik), ("garage", DadActivityKind.GarageRepair), ("bath", DadActivityKind.Bath),
    ];

    public static void Load(DadLeisureAI dad)
    {
        var lines = Banks("sounds/father");
        Chatter(dad, lines);
        Reactions(dad, lines);
        Screens(dad, lines);
        dad.sonLines = Son(lines, Banks("sounds/son"));

        dad.noises = Banks("sounds/foley").ToDictionary(takes => takes.Key, takes => takes.ToArray());
        dad.toiletBursts = [.. Resources.LoadAll<SoundClip>("sounds/toilet")];
        dad.slapImpactSound = Resources.Load<SoundClip>("sounds/hits/slap");
        dad.slapLandingSound = Resources.Load<SoundClip>("sounds/hits/dizzy");
        dad.bootHitSound = Resources.Load<SoundClip>("sounds/hits/boot");
    }

    private static void Chatter(DadLeisureAI dad, ILookup<string, SoundClip> lines)
    {
        Seldom(dad.streetSpeech, lines["street"]);
        Seldom(dad.underCarSpeech, lines["underCar"]);
        Seldom(dad.engineSpeech, lines["engine"]);
        Seldom(dad.angrySpeech, lines["angry"].Concat(lines["gameThreat"]));
        dad.activitySpeech = [.. activities.Select(activity => new DadActivitySpeech { activity = activity.Kind })];
        foreach (var (prefix, kind) in activities)
            foreach (var (name, bank) in FieldsOf<DadPhraseBank>(dad.SpeechFor(kind)!)) Seldom(bank, lines[$"{prefix}_{name}"]);
    }

    private static void Seldom(DadPhraseBank bank, IEnumerable<SoundClip> clips)
    {
        bank.clips = [.. clips];
        bank.minimumPause = LeastPause;
        bank.maximumPause = LongestPause;
    }

    private static void Reactions(DadLeisureAI dad, ILookup<string, SoundClip> lines)
    {
        foreach (var (name, bank) in FieldsOf<DadPhraseBank>(dad.eventsVoice)) bank.clips = [.. lines[name]];
        dad.criticalReactions.clips = [.. lines["critical"], .. lines["impact"]];
        dad.impactOnlyLine = lines["impact"].FirstOrDefault();
        dad.snowyExitShout = lines["snowyExit"].FirstOrDefault();
        dad.slapPhrases = [.. lines["slap"]];
        dad.bathDanceSpeech.clips = [.. lines["bathDance"]];
        dad.toiletWarning.clips = [.. lines["toiletWarning"]];
        dad.toiletRepeatWarning.clips = [.. lines["toiletRepeat"]];
    }

    private static void Screens(DadLeisureAI dad, ILookup<string, SoundClip> lines)
    {
        dad.SpeechFor(DadActivityKind.Television)!.active.clips = [.. Resources.LoadAll<SoundClip>("sounds/father/television")];
        dad.matchShouts = [.. lines["Miss"], .. lines["Run"]];
        dad.televisionWarnings.clips = [.. lines["televisionWarning"]];
        dad.cushionReactions.clips = [.. lines["cushion"]];

        dad.laptopPlayerReaction.clips = [.. lines["laptopPlayer"], .. lines["tanksQuestion"]];
        foreach (var (cue, name) in new[] { (dad.tankHit, "Hit"), (dad.tankMiss, "Miss"), (dad.tankLost, "Lost") })
        {
            cue.sound = Resources.Load<SoundClip>("sounds/tanks/" + name);
            cue.scene = Resources.Load<Texture>("pictures/TankGame/" + name);
            cue.replies.clips = [.. lines["tank" + name]];
        }
    }

    private static SonVoiceSettings Son(ILookup<string, SoundClip> father, ILookup<string, SoundClip> lines)
    {
        var son = new SonVoiceSettings
        {
            gameThreat = father["gameThreat"].FirstOrDefault(),
            gameReply = lines["gameReply"].FirstOrDefault(),
            tanksQuestion = father["tanksQuestion"].FirstOrDefault(),
            tanksReply = lines["tanksReply"].FirstOrDefault(),
        };
        foreach (var (name, group) in FieldsOf<SonVoiceSettings.Group>(son))
        {
            group.chance = SonChance;
            group.clips = [.. lines[name]];
        }
        return son;
    }

    /// <summary>The sounds of a folder by their names without the number.</summary>
    public static ILookup<string, SoundClip> Banks(string folder) =>
        Resources.LoadAll<SoundClip>(folder).ToLookup(clip => clip.Name.TrimEnd("0123456789".ToCharArray()).TrimEnd('_'));

    private static IEnumerable<(string Name, T Value)> FieldsOf<T>(object owner) =>
        owner.GetType().GetFields().Where(field => field.FieldType == typeof(T)).Select(field => (field.Name, (T)field.GetValue(owner)!));
}
