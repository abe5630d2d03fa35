namespace Zumel.Tests.Pictures;

/// <summary>One stroke of the shovel on the path to the porch, and the block that it leaves cleared.</summary>
internal sealed class ShovelStrip : HandsStrip
{
    protected override void Play()
    {
        Stand(new(-10.1f, 0.1f, -1.2f), yaw: 178, pitch: -4);
        Scenes.FindAll<InventoryItem>().Find(item => item.ItemId == "snow_shovel")!.Object.Destroy();      // he has it in his hands
        Take("snow_shovel");
        Game.Seconds(0.5f);
        Shoot();                                // as he walks with it
        Yard.Turn(Game, 178, -32);
        Game.Frames();                          // a click means what he has seen
        Game.Press(Key.MouseLeft);              // the block he stands on
        Game.Seconds(1.5f);
        PutBoy(new(-10.1f, 0.1f, -1.8f));
        Game.Seconds(0.3f);
        Shoot();
        Game.Press(Key.MouseLeft);
        Game.Seconds(0.1f);
        Shoot(4, apart: 0.083f);
        Game.Seconds(1.6f);
        Shoot();
    }
}
