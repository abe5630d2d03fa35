namespace Zumel.Pranks;

/// <summary>The seat of the outhouse, which water turns to ice. Not built yet: so far it only says what a pour needs of it.</summary>
public class FrozenToiletSeat : InventoryUseTarget
{
    public bool CanFreeze => false;
    public Vector3 PourPoint => Object.Position;

    public bool Freeze() => false;
}
