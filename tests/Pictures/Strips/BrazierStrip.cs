/*
 * Brings the brazier from cold to cooked meat by the boy's hands, then lights it by direct call
 * for a batch that is left too long.
 */
using static Zumel.Tests.FireChores;

namespace Zumel.Tests.Pictures;

/// <summary>Every step from the cold brazier to shashlik, and a batch that burns.</summary>
internal sealed class BrazierStrip : Strip
{
    protected override void Play()
    {
        Begin(isPeaceful: true);
        Dad.IsEnabled = false;
        var boy = new Chores(Game);
        boy.FaceBrazier();
        Game.Seconds(0.2f);
        Shoot();
        boy.Give("firewood", 12);
        boy.Feed(4);
        boy.Use();
        Shoot();
        Game.Seconds(0.2f);
        boy.Feed(6);
        Shoot();
        boy.Feed(1);
        Game.Seconds(3);
        Shoot();
        Game.Seconds(9);
        Shoot();
        boy.GiveWater();
        boy.Use();
        Game.Seconds(0.5f);
        Shoot(2, 2);

        // The call itself takes a skewer, so the loop needs no body and clears what is cooked
        // before the next batch.
        while (Brazier.TryTakeCookedSkewer()) { }
        LightBrazier();
        // The first batch had 3 and 9 seconds, 12 in all, before its picture; 23 lets this one
        // burn.
        Game.Seconds(23);
        Shoot();
        LightBrazier();
        Watch(Brazier.PourPoint + new Vector3(0.7f, 0.8f, -1.1f), Brazier.PourPoint);
        Game.Seconds(3);
        Shoot();
    }
}
