using System.Text.Json;

namespace Zumel.Tests.Soak;

/// <summary>
/// Counts how often a game came to each thing that can happen in it. It watches the game itself, whoever plays it,
/// and stays through all its scenes. A thing is named as "group: thing".
/// </summary>
internal sealed class Tally : Component
{
    /// <summary>Of game time in all runs: pages and pauses don't count.</summary>
    public const string Seconds = "run: seconds";

    private static readonly DadBusy[] episodes =
    [
        DadBusy.Anger, DadBusy.Knockdown, DadBusy.ToolPunishment, DadBusy.ComputerCapture, DadBusy.WardrobeCapture, DadBusy.SpoiledSoup,
        DadBusy.FoodPoisoning, DadBusy.FrozenSeat, DadBusy.BathBurn, DadBusy.Dog, DadBusy.Rocket, DadBusy.SnowmanKnockout, DadBusy.CarTheft,
        DadBusy.RadioReturn, DadBusy.PrankInspection, DadBusy.GateInspection, DadBusy.LadderPull, DadBusy.BeltCapture,
    ];

    private readonly Dictionary<string, int> counts = [];
    private readonly HashSet<string> lasting = [];
    private (string Name, Func<bool> IsSo)[] states = [];
    private GameRunState? run;
    private double played;

    public static Tally Begin()
    {
        var keeper = Scenes.Active.Create("Tally");
        Scenes.Keep(keeper);
        return keeper.Add<Tally>();
    }

    /// <summary>With a zero for what was never reached.</summary>
    public string Told
    {
        get
        {
            counts[Seconds] = (int)played;
            return JsonSerializer.Serialize(counts);
        }
    }

    protected override void Created()
    {
        foreach (var entry in AchievementCatalog.Entries) counts[$"achievement: {entry.id}"] = 0;
        var rules = new DadMoodBalance();
        foreach (var kind in Enum.GetValues<MoodEventKind>())
            if (rules.Find(kind) is { change: not 0 }) counts[$"mood: {kind}"] = 0;
        AchievementSystem.Unlocked.Add(number => Count($"achievement: {AchievementCatalog.Entries[number].id}"));
    }

    protected override void LateFrame()
    {
        if (GameRunState.Active is not { } now) return;
        if (now != run) Meet(now);
        played += Time.Delta;
        foreach (var (name, isSo) in states)
            if (!isSo()) lasting.Remove(name);
            else if (lasting.Add(name)) Count(name);
    }

    private void Count(string name) => counts[name] = counts.GetValueOrDefault(name) + 1;

    private void Meet(GameRunState fresh)
    {
        run = fresh;
        lasting.Clear();
        states = [.. Runs(fresh), .. Father(), .. Errands(), .. Chores(), .. Quests()];
        foreach (var (name, _) in states) counts.TryAdd(name, 0);
        Scenes.Find<DadMoodDirector>(inactiveToo: true)!.Changed.Add(change => Count($"mood: {change.Kind}"));
    }

    private static IEnumerable<(string, Func<bool>)> Runs(GameRunState run)
    {
        foreach (var difficulty in Enum.GetValues<GameDifficulty>())
            yield return ($"run: {difficulty}", () => run.Difficulty == difficulty && !run.IsSandboxRun);
        yield return ("run: Sandbox", () => run.IsSandboxRun);
        yield return ("run: defeat", () => run.IsDefeated);
        yield return ("run: last chance", () => run.CanRescue);
        foreach (var ending in Enum.GetValues<EndingId>().Skip(1)) yield return ($"ending: {ending}", () => run.Result?.Ending == ending);
    }

    private static IEnumerable<(string, Func<bool>)> Father()
    {
        var dad = Scenes.Find<DadLeisureAI>(inactiveToo: true)!;
        var boy = Controller.instance!;
        foreach (var kind in Enum.GetValues<DadActivityKind>())
            yield return ($"visit: {kind}", () => dad.Phase == DadPhase.Resting && dad.CurrentActivity == kind);
        foreach (var episode in episodes) yield return ($"episode: {episode}", () => dad.Is(episode));
        yield return ("episode: Slap", () => dad.IsSlapping);
        yield return ("episode: Boot", () => PlayerBootKnockdown.Down(boy));
    }

    private static IEnumerable<(string, Func<bool>)> Errands()
    {
        var dad = Scenes.Find<DadLeisureAI>(inactiveToo: true)!;
        var care = dad.careDirector!;
        var garage = dad.GarageToolQuest!;
        foreach (var kind in Enum.GetValues<CareTaskKind>().Skip(1))
        {
            yield return ($"errand: {kind} wanted", () => care.Pending && care.Kind == kind);
            yield return ($"errand: {kind} late", () => care.State == CareTaskState.Expired && care.Kind == kind && !care.Refused);
            yield return ($"errand: {kind} declined", () => care.State == CareTaskState.Expired && care.Kind == kind && care.Refused);
        }
        foreach (var state in Enum.GetValues<UrgentGarageHelp.RequestState>().Skip(1))
            yield return ($"errand: Tool {state}", () => garage.State == state);
    }

    private static IEnumerable<(string, Func<bool>)> Chores()
    {
        var well = Tests.Chores.Well;
        var bed = Tests.Chores.Bed;
        var onions = Tests.Chores.Onions;
        var pot = Tests.Chores.Pot;
        var brazier = FireChores.Brazier;
        var block = FireChores.Block;
        var bath = FireChores.Bath;
        var ladder = FireChores.Ladder;
        var wardrobe = FireChores.Wardrobe;
        var hob = Breakout.Hob;
        yield return ("chore: water drawn", () => well.State == WellMinigame.Phase.Collecting);
        yield return ("chore: vegetables grown", () => Array.Exists(bed.cells, cell => cell.Ready));
        yield return ("chore: onions grown", () => onions.Ready);
        yield return ("chore: borscht cooked", () => pot.Servings > 0 && !pot.IsInitialServing);
        yield return ("chore: shashlik grilled", () => brazier.HasCookedSkewers);
        yield return ("chore: shashlik burnt", () => brazier.State == BrazierCooking.CookingState.Burnt);
        yield return ("chore: wood chopped", () => block.IsSwinging);
        yield return ("chore: stove lit", () => pot.heating!.Burning);
        yield return ("chore: bath heated", () => bath.IsComfortable);
        yield return ("chore: bath overheated", () => bath.IsOverheated);
        yield return ("chore: ladder mended", () => !ladder.NeedsRepair);
        yield return ("chore: ladder climbed", () => ladder.IsOccupied);
        yield return ("chore: hidden in the wardrobe", () => wardrobe.Occupied);
        yield return ("chore: water boiled", () => hob.Ready);
    }

    private static IEnumerable<(string, Func<bool>)> Quests()
    {
        var dog = Kennel.Quest;
        var rocket = Rockets.Quest;
        var theft = Joyride.Theft;
        var gate = Breakout.Gate;
        var santa = SantaTests.Santa;
        yield return ("quest: dog fed", () => dog.HasBeenFed);
        yield return ("quest: dog loose", () => dog.Released);
        yield return ("quest: dog tied up again", () => dog.CurrentPhase == DogQuest.Phase.Tying);
        yield return ("quest: crate opened", () => rocket.Seal!.Opened);
        yield return ("quest: rocket taken", () => rocket.Taken);
        yield return ("quest: key stolen", () => theft.KeyStolen);
        foreach (var stage in Enum.GetValues<CarEscapeStage>().Skip(1)) yield return ($"quest: car {stage}", () => theft.Stage == stage);
        yield return ("quest: bell off the gate", () => gate.BellRemoved);
        yield return ("quest: boards off the gate", () => gate.BoardsRemoved);
        yield return ("quest: gate ready", () => gate.Ready);
        yield return ("quest: talk with the snowman", () => SnowmanDialogue.OpenDialogue.Alive);
        yield return ("quest: Santa after the boy", () => santa.Busy);
    }
}
