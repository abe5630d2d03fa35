using Zumel.Tests.Soak;

namespace Zumel.Tests.Pictures;

/// <summary>The note with the code in each of its five drawers, and held up to be read.</summary>
internal sealed class NoteStrip : Strip
{
    protected override void Play()
    {
        Begin(GameDifficulty.Ghost);
        Dad.IsEnabled = false;
        var pilot = new Pilot(Game, () => { });
        var note = ComputerPrank.Active!.passwordNote!;
        PutBoy(Dad.houseThreshold!.Position);
        foreach (var drawer in note.drawers)
        {
            note.LayInto(drawer);
            pilot.UncoverNote();
            Shoot();
        }
        pilot.Press(Key.E);
        Shoot();
    }
}
