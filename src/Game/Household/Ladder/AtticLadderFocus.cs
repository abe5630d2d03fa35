namespace Zumel.Interaction;

/// <summary>Where one has to look to mean the ladder. Not built yet: nothing is to be meant.</summary>
public class AtticLadderFocus : Component
{
    public static bool TryGetRepairTarget(Controller? player, Camera camera, out AtticLadderRepair? repair) { repair = null; return false; }

    public bool IsAimedBy(Controller? player, Camera camera, out float distance) { distance = 0; return false; }
}
