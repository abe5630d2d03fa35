namespace Zumel.Tests.Soak;

internal sealed partial class Rascal
{
    /// <summary>What gets a boy chased or caught, unless the sandbox protects him.</summary>
    public Action[] Provocations => [Pelt, SlamDoor, Meddle, ClimbBeforeHisEyes, HideBeforeHisEyes, PeltSanta, WorkOnGate, TakeHisSeat];
}
