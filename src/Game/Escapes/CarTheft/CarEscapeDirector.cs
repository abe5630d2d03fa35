using Zumel.Vehicles;

namespace Zumel.Escape;

/// <summary>The theft of the father's car. Not built yet: nobody sits in it.</summary>
public class CarEscapeDirector : Component
{
    public DadLeisureAI? dad;
    public GarageZhiguliRigV3? car;
    public BoxShape? garageArea;

    public bool AllowsGarageVisit => true;

    /// <summary>The father has opened the gates, and pulls out whoever sits in his car.</summary>
    public Steps RemovePlayerForGarageVisit(DadLeisureAI visitor)
    {
        yield break;
    }
}
