/*
 * Shows one turn at the block: the first Use steps up to it, the mouse button swings, and the
 * second Use steps away.
 */
namespace Zumel.Tests.Pictures;

/// <summary>To the block, one swing, and back.</summary>
internal sealed class ChoppingStrip : Strip
{
    protected override void Play()
    {
        Begin(isPeaceful: true);
        var boy = new Chores(Game);
        boy.FaceBlock();
        Shoot();
        boy.Use();
        Shoot(2, 0.3f);
        Game.Press(Key.MouseLeft);
        Game.Seconds(0.2f);
        Shoot(5, 0.1f);
        Game.Seconds(0.3f);
        boy.Use();
        Game.Seconds(0.3f);
        Shoot();
    }
}
