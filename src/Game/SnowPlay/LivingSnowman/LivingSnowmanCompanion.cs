namespace Zumel.Snowman;

/// <summary>A snowman who has come to life and guards his boy. So far he only hears the call for help: he neither walks nor strikes.</summary>
public class LivingSnowmanCompanion : Component
{
    public Controller? player;
    public float harassmentRange = 12;          // m from the father

    /// <summary>From the call for help until his blow has landed or he gives up.</summary>
    public bool attackRequested;

    /// <summary>The father has caught the boy: the nearest of his snowmen is called.</summary>
    public static bool TryProtectPlayer(DadLeisureAI attacker, Controller victim, out LivingSnowmanCompanion? protector)
    {
        protector = Scenes.FindAll<LivingSnowmanCompanion>()
            .Where(snowman => snowman.player == victim && !snowman.attackRequested && Distance(snowman) <= snowman.harassmentRange)
            .MinBy(Distance);
        protector?.attackRequested = true;
        return protector != null;

        float Distance(LivingSnowmanCompanion snowman) => Vector3.Distance(snowman.Object.Position, attacker.Object.Position);
    }
}
