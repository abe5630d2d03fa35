namespace Zumel.Leisure;

/// <summary>What a bad bath leads to: a hot one burns him, and after that, or after a cold one, he is after the boy.</summary>
internal sealed class BathConsequences(DadLeisureAI dad)
{
    private const float SettledShare = 0.9f;            // of sitting down: now he feels the bench

    private bool bathChasePending;
    private bool bathBurnPending;
    private bool wasBurnt;

    /// <summary>A factor for the speed of the chase that follows; 1 at all other times.</summary>
    public float bathRunMultiplier { get; private set; } = 1;

    /// <summary>The seconds that it lasts at least; 0 at all other times.</summary>
    public float bathChaseDuration { get; private set; }

    /// <summary>He is after the boy for the burn, and does not give up just because nobody stands by the coat rack.</summary>
    public bool IsBurnChase => wasBurnt && bathChaseDuration > 0;

    private bool SitsInTheHeat => dad.Is(DadBusy.Bath) && dad.CurrentOutfit == DadOutfit.Bath && dad.Body.Seated
        && dad.Body.Shown != "BathStand" && (dad.Body.Shown != "BathSit" || dad.Body.Progress >= SettledShare)
        && dad.Bath.Climate is { IsOverheated: true };

    public void QueueChase(bool burnt)
    {
        bathChasePending = true;
        wasBurnt = burnt;
    }

    public void ResetBathConsequences()
    {
        bathChasePending = false;
        bathBurnPending = false;
        bathRunMultiplier = 1;
        bathChaseDuration = 0;
    }

    public void UpdateBathConsequences()
    {
        if (GameRunState.IsRunOver)
        {
            ResetBathConsequences();
            if (dad.Is(DadBusy.BathBurn)) dad.StartActivityFlow(dad.Schedule.Run());
            return;
        }
        if (!bathBurnPending && SitsInTheHeat)
        {
            bathBurnPending = true;
            dad.ReportMood(MoodEventKind.BathOverheated);
        }
        if (dad.Is(DadBusy.Angry)) return;

        bathRunMultiplier = 1;
        bathChaseDuration = 0;
        if (bathBurnPending)
        {
            ResetBathConsequences();
            dad.BathBurn.BeginBathComedy();
        }
        else if (bathChasePending) bathChasePending = dad.Anger.MayThreaten && !TryChase();
    }

    private bool TryChase()
    {
        bathRunMultiplier = wasBurnt ? dad.overheatedRunMultiplier : 1;
        bathChaseDuration = wasBurnt ? dad.overheatedChaseSeconds : dad.aggressionSeconds;
        return dad.ReceiveProvocation(Controller.instance?.Object, dad.eventsVoice.cold, playResponse: !wasBurnt,
            why: wasBurnt ? Grievance.HotBath : Grievance.ColdBath);
    }
}
