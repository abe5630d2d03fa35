using Zumel.Tests.Interface;

namespace Zumel.Tests.Soak;

// No line asks for what the boy has in his hand, or for what is done already.
internal sealed partial class Referee
{
    private const string Needs = "Нуж";         // -ен, -на, -но, -ны

    /// <summary>Lines that ask for something to be done, by their beginnings, and whether it is.</summary>
    private static readonly (string Line, Func<bool> IsDone)[] deeds =
    [
        ("Растопите печь", () => Breakout.Hob.HasHeat),
        ("Нужен огонь в печи", () => Breakout.Hob.HasHeat),
        ("Откройте дверцу топки", () => Breakout.Hob.stove!.door!.CanLoadFirewood),
        ("Откройте топку", () => FireChores.Firebox.IsFireboxOpen),
        ("Сначала откройте топку", () => FireChores.Firebox.IsFireboxOpen),
        ("Закрой уличную дверь", () => !FireChores.Bath.OutsideDoorOpen),
        ("Закрой дверь бани", () => !FireChores.Bath.OutsideDoorOpen),
        ("Баня: поддай воду", () => !FireChores.Bath.NeedsWater),
        ("Сначала накормите собаку", () => Kennel.Quest.HasBeenFed),
        ("Найди и подай вуне", () => Pilot.Dad.careDirector is { IsHeldOut: true }),
    ];

    /// <summary>What the lines call some things, and what their names are.</summary>
    private static readonly (string Need, string Name)[] otherNames =
        [("доски", "доска"), ("полное ведро", "ведро с водой"), ("горячая вода", "ведро с горячей водой"), ("флешка", "флешка с музыкой")];

    private List<string> idleWishes = [];
    private double wishesReadAt;

    /// <summary>A line may be behind for a moment, not for two readings: the journal is written anew only every fifth of a second.</summary>
    private void LookForIdleWishes()
    {
        wishesReadAt = Time.RealNow;
        var before = idleWishes;
        idleWishes = [];
        foreach (var label in labels)
            if (IsIdle(label.Text) && Pages.IsSeen(label)) idleWishes.Add(label.Text);
        foreach (var line in idleWishes) Never($"\"{line}\" asks for what is there", before.Contains(line));
    }

    private bool IsIdle(string line) =>
        line.StartsWith(Needs, StringComparison.Ordinal) && IsInHand(line[(line.IndexOf(' ') + 1)..])
        || Array.Exists(deeds, deed => line.StartsWith(deed.Line, StringComparison.Ordinal) && deed.IsDone());

    private bool IsInHand(string need)
    {
        if (pockets.SelectedItem is not { } held) return false;
        var size = string.IsNullOrEmpty(held.IconBadge) ? "" : $" на {held.IconBadge}";
        var name = held.DisplayName.ToLowerInvariant() + size;
        return need.StartsWith(name, StringComparison.Ordinal)
            || Array.Exists(otherNames, other => other.Name == name && need.StartsWith(other.Need, StringComparison.Ordinal));
    }
}
