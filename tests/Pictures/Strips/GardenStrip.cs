/*
 * Plays the planting as the boy would do it: he turns to a place, an item is selected or given,
 * and a use acts on what he then faces, so each use depends on the steps just before it. His
 * father is sent away first, and shots are taken between the steps.
 */
namespace Zumel.Tests.Pictures;

/// <summary>From the seed shelf to carrots, beetroots and onions.</summary>
internal sealed class GardenStrip : Strip
{
    protected override void Play()
    {
        Begin(isPeaceful: true);
        var chores = new Chores(Game);
        chores.SendFatherAway();
        // Each seed supply has to be used before the seeds can be selected by their ids below.
        foreach (var supply in Scenes.FindAll<SeedSupply>())
        {
            chores.Face(Chores.AtStores, supply.Below<Shape>()!.Bounds.Center);
            chores.Use();
        }
        Shoot();

        chores.Select("carrot_seeds");
        chores.FacePlot(Chores.Bed.cells[0]);
        Shoot();
        chores.Use();
        chores.Select("beetroot_seeds");
        chores.FacePlot(Chores.Bed.cells[2]);
        chores.Use();
        Shoot();
        chores.GiveWater();
        chores.Use();
        Game.Seconds(0.45f);
        Shoot(3, apart: 5);
        chores.Use();
        Game.Seconds(0.1f);

        chores.FacePlot(Chores.Onions);
        chores.Use();
        Shoot();
        chores.GiveWater();
        chores.Use();
        Game.Seconds(60);
        Shoot(2, apart: 61);
    }
}
