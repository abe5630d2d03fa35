namespace Zumel.Leisure;

/// <summary>
/// All in which one errand differs from the others. Where its thing lies is told by <see cref="DadCareWorld"/>, what he does with it
/// by a <see cref="CareDelivery"/>.
/// </summary>
internal sealed record Errand(CareTaskKind Kind, DadActivityKind Visit, string Title, string Place, MoodEventKind Deed)
{
    public string ItemId { get; init; } = "";
    public string Requirement { get; init; } = "";
    public required string Reaction { get; init; }
    public required Func<DadEventVoices, DadPhraseBank> Ask { get; init; }
    public required Func<DadEventVoices, DadPhraseBank> Thanks { get; init; }

    /// <summary>In the order in which he thinks of them.</summary>
    public static readonly Errand[] All =
    [
        new(CareTaskKind.Remote, DadActivityKind.Television, "Пульт", "На буфете в гостиной", MoodEventKind.RemoteDelivered)
        {
            ItemId = "care_remote", Requirement = "Нужен пульт",
            Reaction = "Remote", Ask = say => say.askRemote, Thanks = say => say.thanksRemote,
        },
        new(CareTaskKind.Virus, DadActivityKind.LaptopTanks, "Вирус на компьютере", "В зелёной комнате", MoodEventKind.ComputerRepaired)
        {
            Reaction = "Computer", Ask = say => say.askVirus, Thanks = say => say.thanksVirus,
        },
        new(CareTaskKind.Towel, DadActivityKind.Bath, "Полотенце", "На лавке в бане", MoodEventKind.TowelDelivered)
        {
            ItemId = "care_towel", Requirement = "Нужно полотенце",
            Reaction = "Towel", Ask = say => say.askTowel, Thanks = say => say.thanksTowel,
        },
        new(CareTaskKind.ToiletPaper, DadActivityKind.Toilet, "Туалетная бумага", "В кормушке у туалета", MoodEventKind.ToiletPaperDelivered)
        {
            ItemId = "care_toilet_paper", Requirement = "Нужна туалетная бумага",
            Reaction = "Paper", Ask = say => say.askPaper, Thanks = say => say.thanksPaper,
        },
    ];

    private static readonly Dictionary<CareTaskKind, Errand> byKind = All.ToDictionary(errand => errand.Kind);

    public static Errand Of(CareTaskKind kind) => byKind[kind];
    public static Errand During(DadActivityKind visit) => All.First(errand => errand.Visit == visit);
}
