using static Zumel.Banya.BathCycleState;

namespace Zumel.Banya;

/// <summary>
/// Wood, heat and steam of the bath house. A full firebox heats it while the street door is shut; then it wants water on
/// the stones. In time, that makes it ready; too late, it overheats until the fire is out.
/// </summary>
public partial class BathClimate : Component
{
    private const float Nothing = 0.00001f;     // s
    private const float FuelSlack = 0.001f;     // s
    private const float LongestStep = 0.25f;    // s
    private const float WaterWarningSeconds = 30;
    private const int LowLogs = 3;              // fewer than these
    private const float DoorAjar = 0.15f;       // of its swing
    private const float LogVolume = 0.5f;       // five of an armful are heard at once

    // Degrees Celsius.
    private const float StillHot = 45;
    private const float LowFuelAir = 60;
    private const float DryAir = 105;
    private const float DryStones = 310;
    private const float OverheatedAir = 120;
    private const float OverheatedStones = 350;
    private const float AirRate = 0.5f;         // a second
    private const float StoneRate = 2;          // a second

    private const float ReadySteam = 65;
    private const float DrySteam = 25;
    private const float OverheatedSteam = 12;

    public bool startReady;
    public float initialTemperature = 18;
    public float initialStoneTemperature = 25;
    public float initialFuelSeconds;
    public float secondsPerLog = 10;
    public int maximumLogs = FirewoodRules.Capacity;
    public float warmupSeconds = 7;
    public float readyDurationSeconds = 180;
    public float waterWindowSeconds = 30;
    public float overheatedDurationSeconds = 45;
    public float extinguishCoolingSeconds = 12;
    public float readyTemperature = 70;
    public float readyStoneTemperature = 235;
    public Signal onWaterAdded = new();
    public Signal onFuelAdded = new();

    private BathCycleState cycleState;
    private float temperature;
    private float stoneTemperature;
    private float steam;
    private float fuelSeconds;
    private float warmupElapsed;
    private float readySecondsRemaining;
    private bool waterCharged;
    private bool initialized;
    private bool streetDoorHintConsumed;
    private float simulatedOutsideOpen;
    private float waterWindowRemaining;
    private float overheatedSecondsRemaining;   // of the cooling
    private float coolingDuration;

    // As the cooling began.
    private float coolingTemperature;
    private float coolingStoneTemperature;
    private float coolingSteam;

    public BathCycleState CycleState => cycleState;
    public float Temperature => temperature;
    public float StoneTemperature => stoneTemperature;
    public float Steam => steam;
    public float FuelSeconds => fuelSeconds;
    public bool WaterCharged => waterCharged;
    public float WarmupSeconds => warmupSeconds;
    public float ReadyDurationSeconds => readyDurationSeconds;
    public float ReadySecondsRemaining => readySecondsRemaining;
    public float WaterWindowRemaining => waterWindowRemaining;
    public float CoolingSecondsRemaining => cycleState == Cooling ? overheatedSecondsRemaining : 0;
    public bool StreetDoorHintConsumed => streetDoorHintConsumed;

    public float WaterWindowSeconds
    {
        get => waterWindowSeconds;
        set => waterWindowSeconds = MathF.Max(1, value);
    }

    public float SecondsPerLog => MathF.Max(1, secondsPerLog);
    public int MaximumLogs => FirewoodRules.Capacity;

    /// <summary>One that has begun to burn still counts.</summary>
    public int Logs => (int)MathF.Ceiling(fuelSeconds / SecondsPerLog);

    public float FuelFill => Maths.Unlerp(0, Capacity, fuelSeconds);
    public float PreparationProgress => FuelFill;
    public bool IsFireboxFull => fuelSeconds + SecondsPerLog > Capacity + FuelSlack;
    public bool HeatingStarted => cycleState is Heating or Ready or BathCycleState.NeedsWater or Overheated;
    public bool NeedsWater => cycleState == BathCycleState.NeedsWater;
    public bool IsOverheated => cycleState == Overheated;
    public bool WaterDueSoon => cycleState == Ready && readySecondsRemaining <= WaterWarningSeconds;
    public bool IsBurning => HeatingStarted && fuelSeconds > Nothing;
    public bool FuelLow => IsBurning && Logs < LowLogs;

    /// <summary>The father would take a bath.</summary>
    public bool IsComfortable => IsBurning && (cycleState == Ready || NeedsWater);

    public bool IsHot => IsOverheated || IsComfortable || cycleState == Cooling && temperature > StillHot;
    public bool CanAddFuel => IsActive && !IsFireboxFull;
    public bool CanAddWater => IsActive && IsComfortable;
    public bool CanExtinguish => IsActive && IsOverheated && IsBurning;
    public bool OutsideDoorOpen =>
        outsideDoor.Alive ? outsideDoor is { IsOpen: true, OpenFraction: > DoorAjar } : simulatedOutsideOpen > DoorAjar;
    public bool NeedsAttention => NeedsWater || IsOverheated || WaterDueSoon || FuelLow || cycleState == Heating && OutsideDoorOpen;
    public string WaterActionLabel => CanAddWater ? "Поддать воду" : IsOverheated ? "Вода нужна в топку" : "Дождись нагрева бани";

    private float Capacity => MaximumLogs * SecondsPerLog;
    private float ReadyLength => MathF.Max(1, readyDurationSeconds);
    private float WaterWindow => MathF.Max(1, waterWindowSeconds);

    public float ReadinessProgress => cycleState switch
    {
        Preparing => FuelFill,
        Heating => Maths.Unlerp(0, MathF.Max(0.1f, warmupSeconds), warmupElapsed),
        Ready => Maths.Unlerp(0, ReadyLength, readySecondsRemaining),
        BathCycleState.NeedsWater => Maths.Unlerp(0, WaterWindow, waterWindowRemaining),
        Overheated => 1,
        Cooling => Maths.Unlerp(0, coolingDuration, overheatedSecondsRemaining),
        _ => 0,
    };

    public string Status => cycleState switch
    {
        Heating => "Баня нагревается",
        Ready when IsBurning => FuelLow ? "Мало дров" : "Баня готова",
        BathCycleState.NeedsWater => "Нужна вода",
        Overheated => "Баня перегрета",
        Cooling => "Баня остывает",
        Cooled => "Баня остыла",
        _ => "Заполните топку",
    };

    public void Initialize()
    {
        if (initialized) return;
        initialized = true;
        maximumLogs = FirewoodRules.Capacity;
        temperature = initialTemperature;
        stoneTemperature = initialStoneTemperature;
        fuelSeconds = startReady ? Capacity : Math.Clamp(initialFuelSeconds, 0, Capacity);
        TryStartHeating();
        if (!startReady) return;
        warmupElapsed = warmupSeconds;
        BeginReady();
    }

    // What the boy does.

    public bool TryLoadFirewood(PlayerInventory? inventory, out string message)
    {
        var holdsWood = inventory is { Alive: true, CanControl: true, SelectedItem.ItemId: ItemIds.Firewood };
        message = !CanAddFuel ? "Топка заполнена" : !holdsWood ? "Возьмите дрова в руки" : !IsFireboxOpen ? "Сначала откройте топку" : "";
        if (message != "" || Get<FirewoodSocket>() is not { } socket) return false;
        return socket.TryLoad(inventory, Logs, () => CanAddFuel && IsFireboxOpen, () => AddFuel(out _));
    }

    public bool AddFuel(out string message)
    {
        Initialize();
        message = IsFireboxFull ? "Топка заполнена" : "";
        if (IsFireboxFull) return false;

        fuelSeconds = MathF.Min(Capacity, fuelSeconds + SecondsPerLog);
        TryStartHeating();
        audioSource.IfAlive?.PlayOnce(Dice.Game.Pick([addLogClip, .. otherAddLogClips]), LogVolume);
        onFuelAdded.Call();
        UpdateVisuals();
        return true;
    }

    public bool AddWater(out string message)
    {
        Initialize();
        message = CanAddWater ? "" : WaterActionLabel;
        if (!CanAddWater) return false;

        BeginReady();
        steamFX.IfAlive?.Burst(1);
        AfterWater();
        return true;
    }

    public bool Extinguish(out string message)
    {
        Initialize();
        message = !CanExtinguish ? "Тушение не требуется" : stove.Alive && !IsFireboxOpen ? "Откройте топку" : "";
        if (message != "") return false;

        fuelSeconds = 0;
        BeginCooling(extinguishCoolingSeconds);
        steamFX.IfAlive?.QuenchBurst((stove.IfAlive?.FirewoodSocket ?? Object).Position);
        AfterWater();
        return true;
    }

    private void AfterWater()
    {
        WaterSound();
        onWaterAdded.Call();
        UpdateVisuals();
    }

    /// <summary>True once: the board says only one time that the door lets the heat out.</summary>
    public bool TryConsumeStreetDoorHint()
    {
        if (streetDoorHintConsumed || cycleState != Heating || !OutsideDoorOpen) return false;
        streetDoorHintConsumed = true;
        return true;
    }

    // From one phase to the next.

    /// <summary>Once no further log fits, even if one of them is half burnt.</summary>
    public void TryStartHeating()
    {
        Initialize();
        if (cycleState is not (Preparing or Cooled) || !IsFireboxFull) return;
        cycleState = Heating;
        warmupElapsed = 0;
        readySecondsRemaining = 0;
    }

    private void AskForWater()
    {
        cycleState = BathCycleState.NeedsWater;
        waterCharged = false;
        waterWindowRemaining = WaterWindow;
    }

    private void BeginReady()
    {
        cycleState = Ready;
        waterCharged = true;
        waterWindowRemaining = 0;
        readySecondsRemaining = ReadyLength;
        temperature = readyTemperature;
        stoneTemperature = readyStoneTemperature;
        steam = ReadySteam;
    }

    private void Overheat()
    {
        cycleState = Overheated;
        temperature = OverheatedAir;
        stoneTemperature = OverheatedStones;
        steam = OverheatedSteam;
    }

    public void BeginCooling(float seconds)
    {
        Initialize();
        cycleState = Cooling;
        coolingDuration = MathF.Max(1, seconds);
        overheatedSecondsRemaining = coolingDuration;
        coolingTemperature = temperature;
        coolingStoneTemperature = stoneTemperature;
        coolingSteam = steam;
        waterWindowRemaining = 0;
        readySecondsRemaining = 0;
        waterCharged = false;
    }

    // Time passes. Each phase takes as much of a step as it lasts, and says how much that was.

    /// <summary>Only the street door lets heat out. The doors' openings run from 0 to 1.</summary>
    public void Simulate(float seconds, float insideOpen, float outsideOpen)
    {
        Initialize();
        simulatedOutsideOpen = Math.Clamp(outsideOpen, 0, 1);
        while (seconds > Nothing / 10)
        {
            TryStartHeating();
            if (cycleState is Preparing or Cooled) return;
            var step = MathF.Min(seconds, LongestStep);
            seconds -= cycleState == Cooling ? Cool(step) : Burn(MathF.Min(step, fuelSeconds));
        }
    }

    private float Burn(float step)
    {
        if (cycleState == Heating) step = WarmUp(step);
        else if (cycleState == Ready) step = StayReady(step);
        else if (NeedsWater) step = DryOut(step);
        fuelSeconds -= step;
        if (fuelSeconds <= Nothing) BeginCooling(overheatedDurationSeconds);
        return step;
    }

    private float WarmUp(float step)
    {
        var shut = 1 - simulatedOutsideOpen;
        if (shut > Nothing) step = MathF.Min(step, MathF.Max(0, warmupSeconds - warmupElapsed) / shut);
        warmupElapsed = MathF.Min(warmupSeconds, warmupElapsed + shut * step);
        temperature = Maths.Lerp(initialTemperature, readyTemperature, ReadinessProgress);
        stoneTemperature = Maths.Lerp(initialStoneTemperature, readyStoneTemperature, ReadinessProgress);
        steam = 0;
        if (warmupElapsed >= warmupSeconds - Nothing) AskForWater();
        return step;
    }

    private float DryOut(float step)
    {
        step = MathF.Min(step, waterWindowRemaining);
        waterWindowRemaining -= step;
        temperature = Maths.Lerp(DryAir, readyTemperature, ReadinessProgress);
        stoneTemperature = Maths.Lerp(DryStones, readyStoneTemperature, ReadinessProgress);
        steam = DrySteam;
        if (waterWindowRemaining <= Nothing) Overheat();
        return step;
    }

    private float StayReady(float step)
    {
        step = MathF.Min(step, readySecondsRemaining);
        readySecondsRemaining -= step;
        temperature = Maths.Towards(temperature, FuelLow ? LowFuelAir : readyTemperature, AirRate * step);
        stoneTemperature = Maths.Towards(stoneTemperature, readyStoneTemperature, StoneRate * step);
        if (readySecondsRemaining <= Nothing) AskForWater();
        return step;
    }

    private float Cool(float step)
    {
        step = MathF.Min(step, overheatedSecondsRemaining);
        overheatedSecondsRemaining -= step;
        temperature = Maths.Lerp(initialTemperature, coolingTemperature, ReadinessProgress);
        stoneTemperature = Maths.Lerp(initialStoneTemperature, coolingStoneTemperature, ReadinessProgress);
        steam = coolingSteam * ReadinessProgress;
        if (overheatedSecondsRemaining > Nothing) return step;
        cycleState = Cooled;
        warmupElapsed = 0;
        steam = 0;
        return step;
    }
}
