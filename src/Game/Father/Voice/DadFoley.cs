namespace Zumel.Leisure;

/// <summary>
/// What is heard of his body: steps, stamps, seats that groan under him. It watches his feet and the clip that is shown,
/// so whoever moves him need not think of sounds.
/// </summary>
internal sealed class DadFoley(DadLeisureAI dad)
{
    private const float FullRange = 3;      // metres
    private const float HeardRange = 26;                // metres
    private const float LiftedHeight = 0.06f;           // m by which an ankle is above the other when its foot is up
    private const float LandedHeight = 0.025f;          // m, when it is down again
    private const float WalkVolume = 0.7f;
    private const float PitchSpread = 0.05f;
    private const string ToolInHand = "tool";           // stands for its noise

    /// <summary>Clip, share of it, and the name of the noise.</summary>
    private static readonly (string Clip, float At, string Noise)[] moments =
    [
        // Clothes
        ("ChangeClothes", 0.28f, "clothes"),
        ("ChangeClothes", 0.15f, "wood"),
        ("ChangeClothes", 0.29f, "wood"),
        ("ChangeClothes", 0.72f, "cloth"),

        // Television
        ("HouseTVSit", 0.66f, "sofa_down"),
        ("HouseTVStand", 0.2f, "sofa_up"),
        ("MatchProtest1", 0.14f, "sofa_up"),
        ("MatchProtest1", 0.76f, "knee"),
        ("MatchProtest2", 0.15f, "sofa_up"),

        // Laptop
        ("LaptopSitDown", 0.15f, "chair"),
        ("LaptopSitDown", 0.66f, "seat_down"),
        ("LaptopStandUp", 0.2f, "seat_up"),
        ("LaptopStandUp", 0.35f, "chair"),
        ("OpenLaptop", 0.35f, "lid_up"),
        ("CloseLaptop", 0.65f, "lid_down"),
        ("PlayTanks", 0.02f, "keys"),
        ("PlayTanks", 0.15f, "keys"),
        ("PlayTanks", 0.28f, "keys"),
        ("PlayTanks", 0.64f, "keys"),
        ("PlayTanks", 0.9f, "keys"),

        // Outhouse
        ("ToiletVisit/Sit", 0.66f, "seat_down"),
        ("ToiletVisit/Stand", 0.2f, "seat_up"),
        ("ToiletVisit/Read", 0.01f, "paper"),
        ("ToiletVisit/Read", 0.44f, "paper"),

        // Borscht
        ("HouseSoupTakeBowl", 0.55f, "bowl"),
        ("HouseSoupServe", 0.24f, "ladle_dip"),
        ("HouseSoupServe", 0.69f, "ladle_pour"),
        ("HouseSoupPutBowl", 0.63f, "bowl"),
        ("HouseSoupSit", 0.66f, "seat_down"),
        ("HouseSoupEat", 0.11f, "spoon"),
        ("HouseSoupEat", 0.48f, "slurp"),
        ("HouseSoupEat", 0.71f, "chew"),
        ("HouseSoupSpoonPutDown", 0.6f, "spoon_laid"),
        ("HouseSoupStand", 0.2f, "seat_up"),
        ("HouseSoupStandCarry", 0.2f, "seat_up"),
        ("HouseSoupReturnBowl", 0.6f, "bowl"),

        // Shashlik
        ("ShashlikPickup", 0.5f, "skewer"),
        ("ShashlikSit", 0.66f, "seat_down"),
        .. Enumerable.Range(0, 5).Select(piece => ($"ShashlikBite{piece}", 0.39f, "bite")),
        .. Enumerable.Range(0, 5).Select(piece => ($"ShashlikBite{piece}", 0.62f, "chew")),
        ("ShashlikDiscard", 0.62f, "swish"),
        ("ShashlikStand", 0.2f, "seat_up"),

        // Garage
        ("GarageGatesOpen", 0.3f, "swish"),
        ("GarageGatesShut", 0.3f, "swish"),
        ("GarageLieDown", 0.3f, "cloth"),
        ("GarageLieDown", 0.48f, "knee"),
        ("GarageLieDown", 0.86f, "knee"),
        ("GarageUnderRepair", 0.06f, "ratchet"),
        ("GarageUnderRepair", 0.22f, "ratchet"),
        ("GarageUnderRepair", 0.38f, "ratchet"),
        ("GarageUnderRepair", 0.55f, "drip"),
        ("GarageUnderRepair", 0.63f, "wood"),
        ("GarageUnderRepair", 0.73f, "wood"),
        ("GarageGetUp", 0.2f, "cloth"),
        ("GarageGetUp", 0.82f, "cloth"),
        ("GarageEngineRepair", 0.03f, ToolInHand),
        ("GarageEngineRepair", 0.13f, ToolInHand),
        ("GarageEngineRepair", 0.23f, ToolInHand),
        ("GarageEngineRepair", 0.33f, ToolInHand),
        ("GarageEngineRepair", 0.745f, "clank"),
        ("GarageEngineRepair", 0.815f, "clank"),
        ("GarageEngineRepair", 0.885f, "clank"),
        ("GarageCarEnter", 0.48f, "sofa_down"),
        ("GarageCarEnter", 0.55f, "bonk"),
        ("GarageCarEnter", 0.76f, "cloth"),
        ("GarageRecline", 0.2f, "ratchet"),
        ("GarageRecline", 0.4f, "seat_up"),
        ("GarageSitForward", 0.3f, "seat_up"),
        ("GarageCarExit", 0.15f, "cloth"),
        ("GarageCarExit", 0.45f, "bonk"),
        ("GarageCarExit", 0.54f, "sofa_up"),

        // Bath
        ("BathDance", 0.67f, "wood"),
        ("BathDance", 0.75f, "wood"),
        ("BathDance", 0.83f, "wood"),
        ("BathDance", 0.92f, "wood"),
        ("BathSit", 0.68f, "seat_down"),
        ("BathStand", 0.25f, "seat_up"),
        ("BathTakeWhisk", 0.62f, "twigs"),
        ("BathPutWhisk", 0.65f, "twigs"),
        ("BathChest", 0.18f, "whisk"),
        ("BathChest", 0.39f, "whisk"),
        ("BathChest", 0.6f, "whisk"),
        ("BathChest", 0.81f, "whisk"),
        ("BathBelly", 0.18f, "whisk"),
        ("BathBelly", 0.39f, "whisk"),
        ("BathBelly", 0.6f, "whisk"),
        ("BathBelly", 0.81f, "whisk"),

        // Anger and chase
        ("AngryStomp", 0.23f, "stamp"),
        ("AngryStomp", 0.49f, "stamp"),
        ("Slip", 0.08f, "skid"),
        ("Slip", 0.53f, "fall"),
        ("SlipRecover", 0.2f, "cloth"),
        ("SlipRecover", 0.82f, "cloth"),

        // Slap
        ("AggressiveGrab", 0.42f, "cloth"),
        ("AggressiveSlap", 0.36f, "swish"),

        // Bath burn
        ("BathBurnRun", 0.02f, "knee"),
        ("BathBurnRun", 0.52f, "knee"),
        ("BathBurnDive", 0.3f, "swish"),

        // Dog
        ("DogFallStraight", 0.46f, "fall"),
        ("DogGetUpNew", 0.5f, "knee"),
    ];

    private readonly Dictionary<string, SoundClip> last = [];     // by noise
    private Speaker speaker = null!;
    private string? clip;
    private float progress;
    private int footInTheAir;                               // 1 the left, -1 the right, 0 none

    public void SetUp()
    {
        var place = new SceneObject("Шаги Вуни", dad.Object) { LocalPosition = Vector3.Up };
        speaker = place.Add(new Speaker { Falloff = new((FullRange, 1), (6, 0.65f), (10, 0.4f), (16, 0.2f), (HeardRange, 0)) });
    }

    public void Tick()
    {
        var shown = dad.Body.Shown;
        var now = dad.Body.Progress;
        if (shown is "Locomotion" or "Run") HearSteps(shown == "Run" ? 1 : WalkVolume);
        else if (shown == clip) HearMoments(progress, now);
        clip = shown;
        progress = now;
    }

    /// <summary>He works with the tool that the boy has brought, or else with his own wrench.</summary>
    private string ToolNoise => dad.GarageToolQuest?.LentToolId switch
    {
        ItemIds.Screwdriver => "screwdriver",
        ItemIds.File => "file",
        ItemIds.Drill => "drill",
        _ => "ratchet",
    };

    private void HearMoments(float before, float now)
    {
        var round = dad.animator!.Loops(clip!) ? MathF.Floor(now) : 0;
        foreach (var moment in moments)
            if (moment.Clip == clip && before < round + moment.At && round + moment.At <= now)
                Play(moment.Noise == ToolInHand ? ToolNoise : moment.Noise);
    }

    private void HearSteps(float volume)
    {
        if (dad.Body.Find(Bone.LeftFoot) is not { } left || dad.Body.Find(Bone.RightFoot) is not { } right) return;
        var leftAbove = left.Position.Y - right.Position.Y;
        if (footInTheAir != 0 && footInTheAir * leftAbove < LandedHeight)
        {
            footInTheAir = 0;
            var ground = dad.PursuitSurface switch
            {
                PlayerSurfaceKind.Wood => "wood",
                PlayerSurfaceKind.ClearedPath => "path",
                _ => "snow",
            };
            Play(ground, volume);
        }
        if (MathF.Abs(leftAbove) > LiftedHeight) footInTheAir = MathF.Sign(leftAbove);
    }

    /// <summary>One of the noises of this name, not the same as last time. The wall of the house muffles it like his talk.</summary>
    public void Play(string noise, float volume = 1)
    {
        if (!dad.noises.TryGetValue(noise, out var takes)) return;
        var index = Dice.Game.Range(0, takes.Length);
        if (takes[index] == last.GetValueOrDefault(noise)) index = (index + 1) % takes.Length;
        last[noise] = takes[index];

        var isMuffled = ComputerPrank.Active is { houseArea: not null } house && Controller.instance is { } boy
            && house.InHouse(dad.Body.Position) != house.InHouse(boy.Object.Position);
        speaker.PlayVaried(takes[index], volume * (isMuffled ? dad.houseVoiceGain : 1), PitchSpread);
    }
}
