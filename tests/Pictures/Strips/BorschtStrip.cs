/*
 * Cooks soup through the boy's own actions, from vegetables and water to firewood, and ends with a
 * rotten pickle for the finished pot. Chores does the aiming and handling, while this sequence
 * sets the order and the moments for pictures.
 */
namespace Zumel.Tests.Pictures;

/// <summary>From the empty pot to soup: vegetables, water, fire, and the journal.</summary>
internal sealed class BorschtStrip : Strip
{
    protected override void Play()
    {
        Begin(isPeaceful: true);
        var chores = new Chores(Game);
        chores.SendFatherAway();
        chores.Give("potato", 5);
        chores.FacePot();
        chores.Use(3);
        Shoot();
        // The pot is filled by a direct call with 1 left out, so one pour by hand remains to be
        // shown.
        Chores.FillPot(but: 1);
        chores.GiveWater();
        Shoot();
        chores.Use();
        Game.Seconds(0.25f);
        Shoot(3, apart: 0.45f);
        Game.Until(() => !Chores.Pour.IsPouring);
        Game.Press(Key.Tab);
        Shoot();
        Game.Press(Key.Tab);

        chores.Give("firewood", 8);
        chores.LookAt(Chores.Firebox);
        Shoot();
        chores.Use();
        Game.Seconds(0.6f);
        // Seven uses here and the one above make eight, one for each piece of firewood given.
        for (var i = 0; i < 7; i++)
        {
            chores.Use();
            Game.Seconds(0.15f);
        }
        Shoot();
        chores.Face(Chores.AtStove - Vector3.Right * 1.5f, Chores.Firebox + Vector3.Up * 0.7f);
        Game.Seconds(0.2f);
        Shoot();
        chores.Select(WaterBucketItem.EmptyId);
        chores.FacePot();
        Game.Seconds(4);
        Shoot();
        Game.Until(() => Chores.Pot.Servings > 0);
        Game.Seconds(1);
        Shoot();
        chores.Give("rotten_pickle");
        Game.Seconds(0.3f);
        chores.Use();
        Game.Seconds(0.15f);
        Shoot();
    }
}
