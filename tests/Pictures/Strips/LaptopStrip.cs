/*
 * Works the laptop through a pilot that walks, clicks and types, in one of two stories chosen by
 * the kind of sabotage. With None the boy waits for the virus call and mends the computer. With
 * any other kind he logs in while his father is at the toilet, changes the games and leaves, and
 * the strip waits for the father to find out.
 */
using Zumel.Tests.Soak;

namespace Zumel.Tests.Pictures;

/// <summary>The boy mends the laptop; when his father has gone he meddles with it, and his father finds out.</summary>
internal sealed class LaptopStrip(ComputerSabotage sabotage) : Strip
{
    protected override void Play()
    {
        Begin(GameDifficulty.Ghost);
        var pilot = new Pilot(Game, () => { });
        PutBoy(Dad.houseThreshold!.Position);
        if (sabotage == ComputerSabotage.None) Mend(pilot);
        else Meddle(pilot);
    }

    private void Mend(Pilot pilot)
    {
        Calls.Await(Game, CareTaskKind.Virus);
        pilot.WalkTo(Dad.activeStation!.approach!.Position);
        pilot.LookAt(Dad.laptop!.display!.screen!.Bounds.Center);
        Shoot();
        pilot.OpenLaptop();
        foreach (var button in new[] { "ЖУК.exe", "Завершить процесс", "Очистить", "Перезапустить танки" })
        {
            // The click is tried again until it succeeds, as a button may appear only after the
            // step before it.
            Game.Until(() => pilot.Click(button));
            Game.Seconds(0.6f);
            Shoot();
        }
        Game.Seconds(1.4f);
        Shoot();
    }

    private void Meddle(Pilot pilot)
    {
        var computer = ComputerPrank.Active!;
        RestAt(DadActivityKind.Toilet);
        pilot.OpenLaptop();
        // This entry gets a frame of its own before the computer's real password is typed.
        pilot.Type("0000");
        pilot.Press(Key.Enter);
        Shoot();
        pilot.Type(computer.Password);
        pilot.Press(Key.Enter);
        Shoot();
        // The label has to match with its line break.
        pilot.Click(sabotage == ComputerSabotage.TanksDeleted ? "Удалить\nтанки" : "Установить\nПельдюгу");
        Shoot();
        pilot.Click("Да");
        Game.Seconds(1);
        Shoot();

        // The boy is moved to the meadow only when the computer's session has ended.
        Game.Until(() => !computer.SessionActive);
        PutBoy(Yard.Meadow);
        Game.Until(() => Dad.Is(DadBusy.PrankInspection), within: 120);
        var screen = computer.desktop.Object.Position;
        Watch(screen + new Vector3(-1.3f, 0.6f, 1.7f), screen + new Vector3(0, 0.2f, 0.4f));
        Shoot(2, apart: sabotage == ComputerSabotage.TanksDeleted ? 0.6f : 5.5f);
        Game.Until(() => Dad.State == "Возмущается подменой игр");
        WatchFather(ahead: 1.5f, aside: 1.6f);
        Shoot(3, apart: 1.3f);
    }
}
