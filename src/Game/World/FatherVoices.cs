namespace Zumel.World;

/// <summary>Gives the father his lines. A line called "slip_2" belongs to the bank "slip"; a new line needs only its file.</summary>
internal static class FatherVoices
{
    private static readonly (string Prefix, DadActivityKind Kind)[] activities =
    [
        ("television", DadActivityKind.Television), ("laptop", DadActivityKind.LaptopTanks), ("borscht", DadActivityKind.Borscht),
        ("shashlik", DadActivityKind.Shashlik), ("garage", DadActivityKind.GarageRepair), ("bath", DadActivityKind.Bath),
    ];

    public static void Load(DadLeisureAI dad)
    {
        var lines = Resources.LoadAll<SoundClip>("sounds/father");
        SoundClip[] Of(string bank) => [.. lines.Where(l => BankOf(l.Name) == bank)];

        FillBanks(dad.eventsVoice, Of);
        foreach (var (bank, name) in new[]
        {
            (dad.streetSpeech, "street"), (dad.angrySpeech, "angry"), (dad.criticalReactions, "critical"),
            (dad.televisionWarnings, "televisionWarning"), (dad.cushionReactions, "cushion"), (dad.laptopPlayerReaction, "laptopPlayer"),
            (dad.toiletWarning, "toiletWarning"), (dad.toiletRepeatWarning, "toiletRepeat"),
        }) bank.clips = Of(name);
        (dad.streetSpeech.minimumPause, dad.streetSpeech.maximumPause) = (20, 40);
        dad.activitySpeech = [.. activities.Select(a => Muttering(a.Prefix, a.Kind, Of))];
        dad.activitySpeech[0].active.clips = [.. Resources.LoadAll<SoundClip>("sounds/father/television")];     // his replies to the match

        foreach (var (cue, name) in new[] { (dad.tankHit, "Hit"), (dad.tankMiss, "Miss"), (dad.tankLost, "Lost") })
            (cue.sound, cue.replies.clips) = (Single("sounds/tanks", name), Of("tank" + name));
        dad.slapPhrases = Of("slap");
        dad.slapLandingSound = Single("sounds/hits", "dizzy");
        (dad.slapImpactSound, dad.bootHitSound) = (Single("sounds/hits", "slap"), Single("sounds/hits", "boot"));
        dad.toiletBursts = [.. Resources.LoadAll<SoundClip>("sounds/toilet")];
        dad.sonLines = Son(lines);
    }

    private static void FillBanks(DadEventVoices voices, Func<string, SoundClip[]> of)
    {
        foreach (var field in typeof(DadEventVoices).GetFields())
            if (field.GetValue(voices) is DadPhraseBank bank) bank.clips = of(field.Name);
    }

    private static DadActivitySpeech Muttering(string prefix, DadActivityKind kind, Func<string, SoundClip[]> of)
    {
        var speech = new DadActivitySpeech { activity = kind };
        foreach (var field in typeof(DadActivitySpeech).GetFields())
            if (field.GetValue(speech) is DadPhraseBank bank)
                (bank.clips, bank.style, bank.minimumPause, bank.maximumPause) = (of($"{prefix}_{field.Name}"), VoiceStyle.Mutter, 20, 40);
        return speech;
    }

    private static SonVoiceSettings Son(List<SoundClip> father)
    {
        var lines = Resources.LoadAll<SoundClip>("sounds/son");
        SoundClip? One(List<SoundClip> all, string name) => all.Find(l => l.Name == name);
        var son = new SonVoiceSettings
        {
            gameThreat = One(father, "gameThreat"), gameReply = One(lines, "gameReply"),
            tanksQuestion = One(father, "tanksQuestion"), tanksReply = One(lines, "tanksReply"),
        };
        foreach (var field in typeof(SonVoiceSettings).GetFields())
            if (field.GetValue(son) is SonVoiceSettings.Group group)
                (group.chance, group.clips) = (0.7f, [.. lines.Where(l => BankOf(l.Name) == field.Name)]);
        return son;
    }

    private static SoundClip? Single(string folder, string name) => Resources.LoadAll<SoundClip>(folder).Find(c => c.Name == name);

    private static string BankOf(string line) => line.LastIndexOf('_') is var end and > 0 ? line[..end] : line;
}
