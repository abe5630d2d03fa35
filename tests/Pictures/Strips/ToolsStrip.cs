namespace Zumel.Tests.Pictures;

/// <summary>Each of the six tools in his hand, as the boy sees it and from close by.</summary>
internal sealed class ToolsStrip : Strip
{
    protected override void Play()
    {
        Begin(GameDifficulty.Ghost);
        foreach (var name in new[] { "screwdriver", "file", "drill", "spanner_10", "spanner_13", "spanner_17" })
        {
            Calls.AwaitTool(Game, name);
            var pockets = Boy.Need<PlayerInventory>();
            Game.Until(() => Dad.Phase == DadPhase.Resting);
            PutBoy(Calls.BesideTheBonnet);
            pockets.TryPickup(Dad.GarageToolQuest!.RequestedTool!.item, select: true);
            Dad.GarageToolQuest.TryUse(pockets, out _);
            Game.Seconds(1.3f);

            var hand = Dad.GarageHelpHand!.Position;
            Watch(Boy.cameraTransform!.Position, hand, fieldOfView: 45);
            Shoot();
            Watch(hand + Dad.Object.Rotation * new Vector3(-0.3f, 0.25f, 1.1f), hand, fieldOfView: 45);
            Shoot();
            PutBoy(Yard.Meadow);
            Game.Until(() => !Dad.GarageBusy, within: 60);
        }
    }
}
