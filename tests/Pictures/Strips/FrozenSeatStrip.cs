/*
 * Ices the seat with water, moves the boy far off, sends the father in and follows him until the
 * seat has been torn off and flung away.
 */
using static Zumel.Tests.Outhouse;

namespace Zumel.Tests.Pictures;

/// <summary>The seat is iced, sticks to him, and is flung away.</summary>
internal sealed class FrozenSeatStrip : Strip
{
    protected override void Play()
    {
        Begin();
        var boy = new Chores(Game);
        boy.GiveWater();
        boy.Face(Inside, Rim);
        boy.Use();
        Game.Seconds(0.6f);
        Shoot();
        Game.Until(() => Seat.IsFrozen && !Chores.Pour.IsPouring);
        Shoot();

        PutBoy(new(0, 0.3f, -60));
        SendToOuthouse();
        Game.Until(() => Dad.Is(DadBusy.FrozenSeat), within: 30);
        Watch(new(-23.5f, 2.3f, -45), new(-29, 1.7f, -44.2f));
        Game.Seconds(0.5f);
        Shoot(3, 0.5f);
        for (var i = 0; i < 2; i++)
        {
            Game.Seconds(2);
            // The first pass gives -1 ahead and 4 aside, the second -4.5 and 1, so the camera
            // swings from his side to behind him.
            WatchFather(ahead: -3.5f * i - 1, aside: 4 - 3 * i);
            Shoot();
        }
        Game.Until(() => Dad.State == "Сдёргивает ледяной стульчак", within: 15);
        Game.Seconds(0.25f);
        WatchFather(ahead: -3.5f, aside: 2);
        Shoot(4, 0.17f);
        Game.Seconds(1.5f);
        // Reads the seat's place after the throw, so the camera finds it where it has landed.
        Watch(Seat.movingSeat.Position + new Vector3(3, 2.3f, -2), Seat.movingSeat.Position + Vector3.Up * 0.6f);
        Shoot();
    }
}
