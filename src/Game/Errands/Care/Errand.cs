namespace Zumel.Leisure;

/// <summary>All in which one errand differs from the others. Its thing lies where the plan of the estate has it.</summary>
internal sealed record Errand(CareTaskKind Kind)
{
    public delegate ref float Field(DadCareDirector care);

    /// <summary>Where he rests when he wants it.</summary>
    public required DadActivityKind Visit { get; init; }

    /// <summary>What the boy has to bring; empty when he has to go and do something.</summary>
    public string ItemId { get; init; } = "";

    // The panel's texts, and the prompt of a boy who has something else in his hand
    public required string Title { get; init; }
    public required string Place { get; init; }

    public required string Requirement { get; init; }

    /// <summary>The time he gives. A person who knows the estate manages it from most places, through uncleared snow.</summary>
    public required float Seconds { get; init; }

    /// <summary>The director's field that holds these seconds.</summary>
    public required Field Limit { get; init; }

    public required MoodEventKind Deed { get; init; }
    public required Func<DadEventVoices, DadPhraseBank> Ask { get; init; }
    public required Func<DadEventVoices, DadPhraseBank> Thanks { get; init; }

    /// <summary>The key of his thanks.</summary>
    public required string Reaction { get; init; }

    /// <summary>What he does with the thing in his hand. Without a gesture he pockets it.</summary>
    public Func<DadLeisureAI, InventoryItem, CareDelivery>? Gesture { get; init; }

    /// <summary>Equally due, the earlier one comes first.</summary>
    public static readonly Errand[] All =
    [
        new(CareTaskKind.Remote)
        {
            Visit = DadActivityKind.Television,
            ItemId = ItemIds.Remote,
            Title = "Пульт",
            Place = "Гостиная: сервант",
            Requirement = "Нужен пульт",
            Seconds = 90,
            Limit = care => ref care.remoteSeconds,
            Deed = MoodEventKind.RemoteDelivered,
            Ask = say => say.askRemote,
            Thanks = say => say.thanksRemote,
            Reaction = "Remote",
            Gesture = (dad, item) => new RemoteDelivery(dad, item),
        },
        new(CareTaskKind.Virus)
        {
            Visit = DadActivityKind.LaptopTanks,
            Title = "Вирус на компьютере",
            Place = "Зелёная комната: дверь у лестницы",
            Requirement = NeedsTowel,
            Seconds = 120,              // he has to clear the screen as well
            Limit = care => ref care.virusSeconds,
            Deed = MoodEventKind.ComputerRepaired,
            Ask = say => say.askVirus,
            Thanks = say => say.thanksVirus,
            Reaction = "Computer",
        },
        new(CareTaskKind.Towel)
        {
            Visit = DadActivityKind.Bath,
            ItemId = ItemIds.Towel,
            Title = "Полотенце",
            Place = "В бане, на лавке у входа",
            Requirement = NeedsTowel,
            Seconds = 90,
            Limit = care => ref care.towelSeconds,
            Deed = MoodEventKind.TowelDelivered,
            Ask = say => say.askTowel,
            Thanks = say => say.thanksTowel,
            Reaction = "Towel",
            Gesture = (dad, item) => new TowelDelivery(dad, item),
        },
        new(CareTaskKind.ToiletPaper)
        {
            Visit = DadActivityKind.Toilet,
            ItemId = ItemIds.ToiletPaper,
            Title = "Туалетная бумага",
            Place = "В кормушке у туалета",
            Requirement = "Нужна туалетная бумага",
            Seconds = 90,
            Limit = care => ref care.paperSeconds,
            Deed = MoodEventKind.ToiletPaperDelivered,
            Ask = say => say.askPaper,
            Thanks = say => say.thanksPaper,
            Reaction = "Paper",
            Gesture = (dad, item) => new PaperDelivery(dad, item),
        },
    ];

    private const string NeedsTowel = "Нужно полотенце";

    private static readonly Dictionary<CareTaskKind, Errand> byKind = All.ToDictionary(errand => errand.Kind);

    /// <summary>For `None` it is the one at his laptop, for which nothing has to be brought.</summary>
    public static Errand Of(CareTaskKind kind) => byKind.GetValueOrDefault(kind, byKind[CareTaskKind.Virus]);
    public static Errand? For(InventoryItem item) => Array.Find(All, errand => errand.ItemId == item.ItemId);

    /// <summary>The first that he may ask for at this visit.</summary>
    public static Errand During(DadActivityKind visit) => Array.Find(All, errand => errand.Visit == visit) ?? Of(CareTaskKind.None);
}
