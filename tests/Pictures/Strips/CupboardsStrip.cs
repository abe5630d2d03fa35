/*
 * Shows the wardrobe shut, open, and shut again from within, then five other pieces of furniture
 * left open by the first sweep.
 */
using static Zumel.Tests.FireChores;

namespace Zumel.Tests.Pictures;

/// <summary>The wardrobe from without and within, then all other furniture standing open.</summary>
internal sealed class CupboardsStrip : Strip
{
    protected override void Play()
    {
        Begin(isPeaceful: true);
        Dad.IsEnabled = false;
        var boy = new Chores(Game);
        boy.Face(AtWardrobe + new Vector3(0.6f, 0, 0.8f), Wardrobe.OpeningFloor + Vector3.Up * 1.8f);
        Shoot();
        foreach (var part in Scenes.FindAll<SearchableFurniturePart>()) part.SetOpen(true);
        // This is a toggle, unlike SetOpen, so it counts on the left door being shut beforehand.
        Scenes.Find<TelevisionCabinetDoors>()!.ToggleLeft();
        Game.Seconds(1);
        Shoot();
        boy.Face(new(10.6f, 0.9f, -20.1f), AtWardrobe + Vector3.Up * 2);
        Shoot();
        // Shuts the wardrobe's own leaves only, as the loop below needs the rest open.
        foreach (var leaf in Wardrobe.AllBelow<SearchableFurniturePart>()) leaf.SetOpen(false);
        Game.Seconds(0.3f);
        Shoot();

        foreach (var name in new[] { "Сервант", "TelevisionCabinet", "Kitchen cupboard", "Hall chest", "Chest of drawers" })
        {
            var piece = Scenes.FindObject(name)!;
            // Measured along the piece's own axes, 2.6 in front and 0.9 to its left, so it works
            // whichever way the piece is turned.
            boy.Face(piece.Position + piece.Forward * 2.6f - piece.Right * 0.9f, piece.Position + Vector3.Up * 1.2f);
            Shoot();
        }
    }
}
