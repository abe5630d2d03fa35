using Zumel.Inventory;

namespace Zumel.Snowman;

/// <summary>What a finished snowman feels of a spell.</summary>
public class SnowmanSpellReceiver : Component
{
    public bool Available => false;

    public bool TryCast(PlayerInventory inventory, out string message) { message = ""; return false; }
}
