namespace Zumel.Inventory;

// The line under the crosshair.
public partial class PlayerInventory
{
    public const string NoRoom = "Нет места в инвентаре";
    public const float SnowballHintDuration = 5;
    private const float HintFadeIn = 0.35f;         // s
    private const float HintFadeOut = 0.5f;         // s
    private const float ShortestNotice = 0.1f;      // s

    private string notice = "";
    private double noticeUntil;                 // in real time: it also runs out in a pause
    private double houseWarningUntil;
    private double snowballHintUntil;
    private bool snowballHintShown;
    private readonly HashSet<string> knownItems = [];       // all that he has ever carried
    private (string Verb, bool Holds, string Text, string Keys) verbPrompt = ("", false, "", "");
    private readonly CachedText<(string Need, int Slot)> needInPocket = new(other => $"{other.Need} · клавиша {other.Slot + 1}");
    private readonly CachedText<string> handHint = new(static label => label == "" ? "" : "ЛКМ — " + label.Replace('\n', ' '));
    private readonly CachedText<(string Name, string Size)> sizedName = new(item => $"{item.Name} {item.Size}");
    private (int Seconds, string Text) warning = (-1, "");

    public string Prompt { get; set; } = "";

    /// <summary>The prompt as words about a key, while it is nothing else.</summary>
    public string PromptKeys => Prompt == verbPrompt.Text ? verbPrompt.Keys : "";

    /// <summary>The smaller line under the prompt: what he would take, or the target's own words, where they say more than a verb.</summary>
    public string PromptDetail
    {
        get
        {
            if (SuppressStandardActionUI || IsInVehicleSeat) return "";
            if (Whereabouts.IsWaterNeeded(Prompt) && useTarget is BathStoveUseTarget stove && stove.WaterBeside(this) is { Length: > 0 } water) return water;
            if (useTarget is BrazierCooking { WaterFirst: { Length: > 0 } first } grill && IsAbout(grill)) return first;
            if (Whereabouts.Of(Prompt, knownItems) is { Length: > 0 } place) return place;
            if (!IsPromptPlain) return "";
            if (pickupTarget.Alive) return NameOf(pickupTarget);
            if (!useTarget.Alive || !IsUseOffered) return "";
            if (WouldWasteGatesWater) return "Чтобы нагреть воду, поставь ведро рядом с кастрюлей";
            var label = useTarget.GetActionLabel(this);
            return label == useTarget.GetInteractionVerb(this) || InventoryUseTarget.InteractionVerbs.Contains(label) ? "" : label;
        }
    }

    private bool IsPromptPlain => UsesTouch ? Prompt == "" : Prompt != "" && Prompt == verbPrompt.Text;

    /// <summary>The prompt is the target's own, and no notice.</summary>
    private bool IsAbout(InventoryUseTarget target) => IsPromptPlain || Prompt != "" && Prompt == target.HoverRequirement(this);

    private bool WouldWasteGatesWater =>
        useTarget is BorschtCooking && WaterBucketItem.HeldBy(this) is { IsFilled: true } && backGate.IfAlive is { WantsHotWater: true };

    /// <summary>With its size, if it has one: he may have been sent for just this spanner.</summary>
    private string NameOf(InventoryItem item) =>
        string.IsNullOrEmpty(item.IconBadge) ? item.DisplayName : sizedName.Of((item.DisplayName, item.IconBadge));

    /// <summary>A press would take or use what he looks at.</summary>
    public bool IsPressOffered => !IsInVehicleSeat && (pickupTarget.Alive || useTarget.Alive && IsUseOffered);

    private bool IsUseOffered => useTarget!.HoverRequirement(this) == "" && useTarget.GetInteractionVerb(this) != "";

    /// <summary>For a target that wants this thing in his hand: nothing if it is there, and else the need, with the key of its pocket.</summary>
    public string Missing(string itemId, string need)
    {
        if (SelectedItem?.ItemId == itemId) return "";
        var slot = SlotOf(itemId);
        return slot < 0 || UsesTouch ? need : needInPocket.Of((need, slot));
    }

    /// <summary>What the mouse button does with the thing in his hand, here and now.</summary>
    public string HandHint => handHint.Of(CanDigHere ? "Расчистить снег" : EquipmentButtonLabel ?? "");

    private bool CanDigHere => SelectedItem?.ItemId == ItemIds.SnowShovel && CanControl && hudSnow is { Alive: true, IsShovelTargetSeen: true };

    private void KnowItems()
    {
        foreach (var item in items)
            if (item.Alive) knownItems.Add(item.ItemId);
    }

    public void ShowNotice(string message, float seconds)
    {
        notice = message;
        Prompt = message;
        noticeUntil = Time.RealNow + MathF.Max(seconds, ShortestNotice);
    }

    /// <summary>He has done what this notice told him.</summary>
    public void TakeBack(string message)
    {
        if (notice == message) noticeUntil = 0;
    }

    public void WarnLeaveHouse(double deadline) => houseWarningUntil = deadline;

    private void ClearInteractionHints()
    {
        Prompt = "";
        notice = "";
        noticeUntil = 0;
    }

    private void UpdatePrompt() => Prompt =
        Time.Now < houseWarningUntil ? HouseWarning((int)Math.Ceiling(houseWarningUntil - Time.Now))
        : Time.RealNow < noticeUntil ? notice
        : !CanControl || SuppressStandardActionUI || IsInVehicleSeat && !UsesTouch ? ""
        : AimPrompt();

    private string AimPrompt()
    {
        if (AimsAtNothing) return "";
        if (useTarget.Alive && useTarget.HoverRequirement(this) is { Length: > 0 } missing) return missing;
        if (UsesTouch) return "";
        var verb = pickupTarget.Alive ? "Взять" : useTarget!.GetInteractionVerb(this);
        return string.IsNullOrWhiteSpace(verb) ? "" : VerbPrompt(verb, useTarget is { Alive: true, RequiresHold: true });
    }

    // Both texts are asked for every frame and made only when they change.
    private string VerbPrompt(string verb, bool holds)
    {
        if (verbPrompt.Verb != verb || verbPrompt.Holds != holds)
        {
            var key = holds ? "Удерживать E" : "E";
            verbPrompt = (verb, holds, $"{key} ({verb})", $"{key} — {verb}");
        }
        return verbPrompt.Text;
    }

    private string HouseWarning(int seconds)
    {
        if (warning.Seconds != seconds) warning = (seconds, $"Выйди из дома! {seconds} с");
        return warning.Text;
    }

    /// <summary>Says once that four snowballs make a big one.</summary>
    public void ShowSnowballHint()
    {
        if (snowballHintShown) return;
        snowballHintShown = true;
        snowballHintUntil = Time.Now + SnowballHintDuration;
    }

    public void FinishSnowballHint()
    {
        snowballHintShown = true;
        snowballHintUntil = 0;
    }

    public float SnowballHintAlpha
    {
        get
        {
            var left = (float)(snowballHintUntil - Time.Now);
            return Maths.Smooth(MathF.Min((SnowballHintDuration - left) / HintFadeIn, left / HintFadeOut));
        }
    }
}
