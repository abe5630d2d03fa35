namespace Zumel.Leisure;

/// <summary>He comes to eat and looks whether there is anything.</summary>
internal sealed class MealWatch(DadLeisureAI dad)
{
    private DadActivityStation? observedVisit;
    private bool foodVisitAssessed;

    /// <summary>He has been to the grill in this run.</summary>
    public bool grillChecked;

    public void BeginObservedVisit(DadActivityStation station)
    {
        observedVisit = station;
        foodVisitAssessed = false;
    }

    /// <summary>False when he came in vain; that he says once a visit.</summary>
    public bool ObserveFoodOnArrival(DadActivityStation station, bool ready)
    {
        grillChecked |= station.activity == DadActivityKind.Shashlik;
        if (station.activity == DadActivityKind.Borscht) dad.Opening.StopWaitingForMeal();
        if (ready) return true;
        if (station != observedVisit) BeginObservedVisit(station);
        if (!foodVisitAssessed)
            dad.Now(DadPhase.Preparing, station.activity == DadActivityKind.Borscht ? "Пришёл: борщ не готов" : "Пришёл: шашлык не готов");
        foodVisitAssessed = true;
        station.brazier.IfAlive?.MarkBurntInspected();
        return false;
    }
}
