using static Zumel.Pranks.ComputerScreenPhase;

namespace Zumel.Tests.Soak;

// What the screen says is true, and what it offers works.
internal sealed partial class Referee
{
    private const float LongestAnswer = 0.7f;   // s from a press until something comes of it, or another can be meant for itself
    private const float QuickestTap = 0.05f;    // s from one press to the next
    private const float SlowestDouble = 0.4f;   // s from one press to the next that means the same
    private const float Earshot = 4;            // m
    private const float ReadingTime = 2;        // s
    private const float Forgetting = 60;        // s of play after which he has to read a line again
    private const float Breathing = 10;         // s for which whoever runs from his father goes on running, whatever else he hears
    private const float SecondsPerLetter = 0.03f;
    private const int ShortestLine = 12;        // letters: who glances at it has read it

    /// <summary>As the prompt and the lists of keys call them.</summary>
    private static readonly (Key Key, string Name)[] namedKeys =
        [(Key.E, "E"), (Key.R, "R"), (Key.F, "F"), (Key.MouseLeft, "ЛКМ"), (Key.MouseRight, "ПКМ")];

    /// <summary>What a press can change before his eyes.</summary>
    private readonly record struct Signs(bool IsFree, int Pockets, string Prompt, string Detail, string Keys);

    /// <summary>How each reason begins for which his father comes.</summary>
    private static readonly string[] reasons =
        [.. Enum.GetValues<Grievance>().Select(why => BeginningOf(GrievanceWords.Lesson(why))).Where(reason => reason != "")];

    /// <summary>Of a key that the screen offers. He may press it twice; then the second must not do anything else.</summary>
    private sealed class Press(string key, string offer, InventoryUseTarget? thing, Signs before)
    {
        public readonly string Key = key;
        public readonly InventoryUseTarget? Thing = thing;
        public readonly string Offer = offer;
        public readonly Signs Before = before;
        public readonly double At = Time.RealNow;
        public (object? Thing, string Verb) Done;       // in a long frame he may hit something else than was offered
        public bool IsAnswered, IsDouble;
    }

    private readonly bool[] wasDown = new bool[namedKeys.Length];
    private readonly HashSet<SoundClip> steps = [];
    private readonly List<KeyboardControlHints> keyLists = [];
    private readonly Dictionary<string, (float Seconds, double Last)> linesRead = [];
    private readonly Dictionary<Label, string> shown = [];
    private readonly List<Label> labels = [];
    private PlayerInventory pockets = null!;
    private InventoryUseTarget? aimed;
    private Signs signs;
    private Press? press;
    private int captures;
    private bool isAtWork;
    private double pressedAt, latestLine;
    private double pressedBefore;               // by the pockets' clock, in an earlier frame
    private double leaptAt, actedAt;            // in time of play: when he was put somewhere, and when he could last do something
    private double journalAt = double.NegativeInfinity;     // when he last had it open although his father was after him

    private void MeetWords()
    {
        pockets = boy.Need<PlayerInventory>();
        if (steps.Count == 0) steps.UnionWith(Resources.LoadAll<SoundClip>("sounds/steps"));
        (signs, press, captures) = (SignsNow(), null, 0);
        linesRead.Clear();
        shown.Clear();
    }

    private void LookAtWords(GameRunState run)
    {
        var before = signs;
        signs = SignsNow();
        LookAtPresses(before);
        LookForLostDigits();
        if (App.IsPhone) LookAtButtons();
        aimed = pockets.InteractionTarget;
        LookAtCapture(run);
        LookAtLines(before.IsFree && signs.IsFree);
        if (Time.RealSince(wishesReadAt) > Moment) LookForIdleWishes();
    }

    private Signs SignsNow()
    {
        var carried = new HashCode();
        carried.Add(pockets.SelectedIndex);
        for (var slot = 0; slot < PlayerInventory.Capacity; slot++)
            if (pockets.GetItem(slot) is { } item) carried.Add((slot, item.ItemId, item.Quantity));
        var keys = pockets.IsPressOffered ? pockets.PromptKeys : "";
        if (App.IsPhone) keys = LitButtons();
        foreach (var list in Scenes.FindAll(into: keyLists)) keys = keys == "" ? list.Text : $"{keys}\n{list.Text}";
        return new(boy.AcceptsGameplayInput, carried.ToHashCode(), pockets.Prompt, pockets.PromptDetail, keys);
    }

    private void LookAtPresses(Signs before)
    {
        if (Tapped() is { } button) Note(button.Name, $"{button.Name} — {before.Detail}", before);
        for (var i = 0; i < namedKeys.Length && !App.IsPhone; i++)
        {
            var (key, name) = namedKeys[i];
            var isDown = Input.IsHeld(key);
            if (isDown && !wasDown[i])
            {
                if (Time.RealSince(pressedAt) < QuickestTap) handledIn = Time.Frame;    // no hand turns a door back and forth so fast
                pressedAt = Time.RealNow;
                Note(name, OfferOf(name, before.Keys), before);
            }
            wasDown[i] = isDown;
        }
        var hasToldHimNo = Input.WasPressed(Key.X);
        var hasTurnedJournal = Input.IsHeld(Key.Tab);           // the journal has taken the press
        if (hasToldHimNo || hasTurnedJournal || HasTapped) pressedAt = Time.RealNow;
        var wasAtWork = isAtWork;               // the stroke may end in the frame of the press
        var isAtSnowball = boy.Need<SnowballEquipment>() is { IsThrowing: true } or { IsCrafting: true };
        var throwsThing = boy.Need<VegetableThrowEquipment>().IsThrowing;
        var pours = boy.Need<WaterBucketPour>().IsPouring;
        isAtWork = pockets.hudSnow!.Stroke.Progress < 1 || boy.Need<HammerEquipment>().IsSwinging || isAtSnowball || throwsThing || pours;
        pressedBefore = pockets.LastPress.At;
        if (press == null) return;
        var saysWhyNot = signs.Prompt != "" && pockets.PromptKeys == "";        // perhaps since the last press
        var hasOtherInMind = double.IsNegativeInfinity(pockets.LastPress.At);     // he has chosen another pocket meanwhile
        press.IsDouble &= !hasOtherInMind;
        press.IsAnswered |= saysWhyNot || isAtWork || wasAtWork || signs != press.Before || IsAnythingHeard(Time.RealSince(press.At));
        if (Time.RealSince(press.At) < LongestAnswer) return;
        Never($"Nothing comes of \"{press.Offer}\"", !press.IsAnswered);
        press = null;
    }

    private static bool HasTapped
    {
        get
        {
            foreach (var touch in Input.Touches)
                if (touch.Phase is TouchPhase.Began or TouchPhase.Ended) return true;
            return false;
        }
    }

    /// <summary>Nobody has taken the press, though a button with this digit is lit. The laptop's page stays lit while his eyes leave it.</summary>
    private void LookForLostDigits()
    {
        if (Pranks.ComputerPrank.Active is { Phase: Closed or Returning or Capturing }) return;
        for (var digit = 0; digit <= 9; digit++)
        {
            if (!Input.WasPressed(Key.D0 + digit)) continue;
            var isLit = Scenes.FindAll<Button>().Exists(button => button.CanUse && button.Below<Label>()?.Text == $"{digit}");
            Never($"The lit key {digit} takes no press", isLit);
        }
    }

    /// <summary>True when he has just done what the screen offers: whoever presses again at once means the same.</summary>
    public bool AwaitsSecondPress() => press is { IsDouble: false } && (press.IsDouble = press.At == Time.RealNow);

    /// <summary>Who presses once more before anything can have come of it means the same.</summary>
    private void Note(string key, string offer, Signs before)
    {
        if (press == null || press.Key != key)
        {
            press = offer == "" ? null : new(key, offer, aimed, before) { IsAnswered = HasJustPressed, Done = pockets.LastPress.Meant };
        }
        else if (press.IsDouble && Time.RealSince(press.At) < SlowestDouble)
        {
            press.IsDouble = false;
            var toldWhyNot = VerbOf(press.Offer) == "";         // a phone's button may be lit only for that
            var isAtOther = press.Thing != null && aimed != press.Thing;       // the first press may have come before he aimed at it
            var isOther = offer != "" && !toldWhyNot && (isAtOther || VerbOf(offer) != VerbOf(press.Offer));
            var isSame = press.Done.Thing != null && Equals(press.Done, pockets.LastPress.Meant);
            Never($"A second press on \"{press.Offer}\" does \"{offer}\"", isOther && !isSame && pockets.LastPress.At == Time.Now);
            Never($"A second press undoes \"{press.Offer}\"", !before.IsFree && signs.IsFree);
        }
    }

    /// <summary>So shortly before this press that it may be meant for the same.</summary>
    private bool HasJustPressed => Time.Since(pressedBefore) <= LongestAnswer;

    private static string VerbOf(string offer) => offer.Split(" — ")[^1].Split(' ')[0];

    private static string OfferOf(string key, string keys)
    {
        foreach (var line in keys.Split('\n'))
            if (line.Split(" — ") is [var names, _] && names.Split(" / ").Contains(key)) return line;
        return "";
    }

    private bool IsAnythingHeard(double since)
    {
        foreach (var voice in SoundService.Voices)
        {
            var isNew = voice.At <= since * voice.Pitch + Moment && !voice.Loops && voice.Speaker.Alive;
            var isOfPress = isNew && !steps.Contains(voice.Clip) && !speakers.ContainsKey(voice.Clip);
            if (isOfPress && Vector3.Distance(voice.Speaker.Object.Position, boy.Object.Position) < Earshot) return true;
        }
        return false;
    }

    private void LookAtCapture(GameRunState run)
    {
        if (signs.IsFree) actedAt = Time.Now;
        if (dad.IsAggressive && MechanicsJournalHUD.IsShowing) journalAt = Time.Now;
        var wasCaught = run.Captures > captures;
        captures = run.Captures;
        var why = Array.Find(Enum.GetValues<Grievance>(), why => GrievanceWords.Lesson(why) == run.CaptureReason);
        if (!wasCaught || why == Grievance.None) return;
        var reason = BeginningOf(run.CaptureReason);
        var seconds = linesRead.Where(line => IsWarning(line.Key, actedAt - line.Value.Last)).Sum(line => line.Value.Seconds);
        // He is where he should not be, or has held out another tool than the one on the card: there was nothing to run from.
        var knowsBetter = why is >= Grievance.InHouse or Grievance.WrongTool;
        var wasPutThere = actedAt - leaptAt < 2 * ReadingTime;
        var readsOtherThings = actedAt - journalAt < Breathing;
        Never($"He could not read \"{run.CaptureReason}\"", !knowsBetter && !wasPutThere && !readsOtherThings && seconds < ReadingTime);

        bool IsWarning(string line, double ago) =>
            ago < Forgetting && line.StartsWith(reason) || ago < Breathing && Array.Exists(reasons, line.StartsWith);
    }

    private static string BeginningOf(string line) => line.Split('.', '!')[0];

    /// <summary>A line may go when it was read, also elsewhere, when another takes its place, or when he does something himself.</summary>
    private void LookAtLines(bool isFree)
    {
        foreach (var label in Scenes.FindAll(into: labels))
        {
            if (label.Text.Length < ShortestLine || !IsShown(label) || GoesWithHisLook(label)) continue;
            var (seconds, last) = linesRead.GetValueOrDefault(label.Text);
            linesRead[label.Text] = ((Time.Since(last) < Forgetting ? seconds : 0) + Time.RealDelta, Time.Now);
            if (shown.GetValueOrDefault(label) == label.Text) continue;
            shown[label] = label.Text;
            latestLine = Time.RealNow;
        }
        foreach (var (label, text) in shown)
        {
            var isShown = label.Alive && IsShown(label) && label.Text != "";
            if (isShown && label.Text == text) continue;
            shown.Remove(label);
            if (isShown) continue;
            var isExcused = !isFree || Time.RealSince(pressedAt) < LongestAnswer || Time.RealSince(latestLine) < LongestAnswer;
            Never($"\"{text}\" is gone before it can be read", !isExcused && linesRead[text].Seconds < text.Length * SecondsPerLetter);
        }
    }

    private static bool IsShown(Label label) => label is { IsActive: true, Canvas: { IsEnabled: true, Root.IsInWorld: false } };

    private bool GoesWithHisLook(Label label) => label.Canvas == hud[0] || label.Above<KeyboardControlHints>() != null;
}
