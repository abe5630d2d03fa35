namespace Zumel.Leisure;

/// <summary>He opens his laptop and finds what the boy has done: he stares, roars, shuts the lid and goes looking for him.</summary>
internal sealed class PrankInspection(DadLeisureAI dad)
{
    private const float StareSeconds = 1.25f;
    private const float ShortestGameSeconds = 10;
    private const float LongestGameSeconds = 15;
    private const float PieFallsAt = 4.5f;              // seconds into the game
    private const float AfterOutcrySeconds = 1;

    /// <summary>A chase for the sabotage waits until he is free.</summary>
    public bool computerRageQueued { get; private set; }

    /// <summary>What his face shows meanwhile.</summary>
    public DadLook? Feeling { get; private set; }

    public Steps InspectComputerPrank(ComputerPrank computer)
    {
        var isOtherGame = computer.Sabotage == ComputerSabotage.PeldugaInstalled;
        try
        {
            yield return Wait.For(isOtherGame ? PlayPelduga(computer) : StareAtError(computer));
            yield return Wait.For(Roar(isOtherGame ? dad.eventsVoice.pelduga : dad.eventsVoice.deleted));
            yield return Wait.For(dad.Laptop.LaptopGesture(opening: false, 1));
            QueueComputerRage(computer);
        }
        finally
        {
            Feeling = null;
            dad.Tanks.HushSpeaker();
            if (computer.Alive && dad.IsActive) computer.CompleteDadVisit();
            computer.EndDadGame();
            computer.EndDadInspection();
        }
    }

    private Steps PlayPelduga(ComputerPrank computer)
    {
        dad.Now(DadPhase.Inspecting, "Играет в Пельдюгу");
        computer.BeginDadGame();
        dad.Body.Trigger("PlayTanks");
        var seconds = Math.Clamp(computer.dadPeldugaSeconds, ShortestGameSeconds, LongestGameSeconds);
        var pie = Resources.Load<SoundClip>("sounds/PeldugaPie");
        for (var played = 0f; played < seconds; played += Time.Delta)
        {
            dad.activityTimeLeft = seconds - played;
            if (pie != null && played >= PieFallsAt)
            {
                if (dad.activityTimeLeft > pie.Length) dad.Tanks.PlayOnLaptop(pie);
                Feeling = DadLook.Startled;
                pie = null;
            }
            yield return Wait.Frame;
        }
    }

    private Steps StareAtError(ComputerPrank computer)
    {
        dad.Now(DadPhase.Inspecting, "Проверяет пропавшие танки");
        computer.BeginDadInspection();
        dad.Body.Trigger("LaptopRest");
        Feeling = DadLook.Startled;
        yield return Wait.Seconds(StareSeconds);
    }

    private Steps Roar(DadPhraseBank lines)
    {
        dad.Now(DadPhase.Inspecting, "Возмущается подменой игр");
        dad.activityTimeLeft = 0;
        dad.Body.Trigger("LaptopRest");
        Feeling = new(Angry: 100, Furious: 100);
        if (!dad.Voice.React(lines)) yield break;
        var line = dad.Voice.lastSpoken!;
        var latest = Time.Now + dad.Voice.SecondsFor(line) + AfterOutcrySeconds;
        while (Time.Now < latest && (dad.Voice.Says(line) || Time.Scale <= 0)) yield return Wait.Frame;
    }

    private void QueueComputerRage(ComputerPrank computer)
    {
        if (!computer.PendingReaction) return;
        computer.CompleteDadVisit();
        computerRageQueued = dad.Anger.MayThreaten;
        if (dad.testActivity == DadActivityKind.LaptopTanks) dad.forceTestActivity = false;
    }

    public void UpdateComputerRage()
    {
        if (!computerRageQueued || dad.Is(DadBusy.Angry)) return;
        if (dad.ReceiveProvocation(Controller.instance?.Object, playResponse: false)) computerRageQueued = false;
    }
}
