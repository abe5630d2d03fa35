namespace Zumel.Tests.Pictures;

/// <summary>Each of the six tools in his hand, from his left and from the front.</summary>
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
            pockets.TryPickup(Dad.GarageToolQuest!.RequestedTool!.item, select: true);
            Dad.GarageToolQuest.TryUse(pockets, out _);
            Game.Seconds(1.3f);

            var hand = Dad.GarageHelpHand!.Position;
            Watch(hand + Dad.Object.Rotation * new Vector3(-0.9f, 0.1f, 0.7f), hand, fieldOfView: 45);
            Shoot();
            Watch(hand + Dad.Object.Rotation * new Vector3(-0.3f, 0.25f, 1.1f), hand, fieldOfView: 45);
            Shoot();
            Game.Until(() => !Dad.Is(DadBusy.Garage), within: 60);
        }
    }
}
