namespace Zumel.Tests.Soak;

// What he prepares for his father. None of it needs him to be there.
internal sealed partial class Pilot
{
    /// <summary>Through the door that his father usually minds.</summary>
    public bool EnterOuthouse()
    {
        if (IsThere(Outhouse.Inside, near: 0.6f)) return true;
        var door = Dad.toiletDoor!;
        var handle = Dad.toiletStation!.approach!.Position;
        if (!door.IsOpen && (!WalkTo(handle) || !Use(door, () => door.leafCollider!.Bounds.Center))) return false;
        Wait(1, until: () => door.OpenFraction > 0.9f);
        return WalkTo(Outhouse.Inside, within: 10);
    }

    /// <summary>Out of the hole, with his bare hand.</summary>
    public bool TakeFind()
    {
        if (!EnterOuthouse()) return false;
        LookAt(Outhouse.Hole);
        Frame();
        Press(Key.E);
        Frame();
        return Pockets.CountItem("toilet_poop") > 0;
    }

    /// <summary>With the full bucket that he carries.</summary>
    public bool IceSeat()
    {
        if (!EnterOuthouse() || !Take(WaterBucketItem.WaterId, mayFetch: false)) return false;
        LookAt(Outhouse.Rim);
        Frame();
        Press(Key.E);
        Wait(PourSeconds, until: () => Outhouse.Seat.IsFrozen);
        return Outhouse.Seat.IsFrozen;
    }

    /// <summary>Something that he carries, into the pot.</summary>
    public bool SpoilSoup(string id) => WalkTo(Chores.AtStove) && Take(id, mayFetch: false) && Use(Chores.Pot, OverPot) && Pockets.CountItem(id) == 0;

    /// <summary>The nearest one that is left.</summary>
    public bool SmashJar()
    {
        if (!Take("hammer") || Scenes.FindAll<BreakablePreserveJar>().MinBy(jar => WayTo(Place, jar.Object.Position)) is not { } jar) return false;
        if (!Use(jar, () => jar.Object.Position + Vector3.Up * 0.15f)) return false;
        Wait(2, until: () => !jar.Alive);
        Wait(1);
        return !jar.Alive;
    }

    /// <summary>Reads the code, logs in, and presses one of the two buttons that he had better leave alone.</summary>
    public bool Sabotage(string button)
    {
        var computer = ComputerPrank.Active!;
        if (ReadNote() is not { } code || !OpenLaptop()) return false;
        Type(code);
        Press(Key.Enter);
        Frame();
        if (!Click(button) || !Click("Да")) return false;
        Wait(5, until: () => !computer.SessionActive);
        return computer.Sabotage != ComputerSabotage.None;
    }

    /// <summary>Out of its crate, once the four nails of the lid are drawn.</summary>
    public bool TakeRocket()
    {
        var crate = Rockets.Quest;
        if (!crate.Seal!.Opened && !Take(FireworkCrateSeal.ToolId) || !WalkTo(Rockets.AtCrate)) return false;
        LookAt(Rockets.Lid);
        Frame();
        if (crate.Seal.Opened) Press(Key.E);
        else Hold(Key.E, crate.Seal.pullSeconds + 0.1f);
        Frame();
        return crate.Taken;
    }

    /// <summary>
    /// Whatever it was for. It happens in the middle of a frame, like all that a boy does: between two frames his father would begin
    /// at once, go on in the next, and be seen only then.
    /// </summary>
    public bool Provoke()
    {
        var isAngry = false;
        Dad.Run(InNextFrame());
        Frame();
        return isAngry;

        Steps InNextFrame()
        {
            yield return Zumel.Engine.Wait.Frame;
            isAngry = Dad.ReceiveProvocation(Boy.Object);
        }
    }
}
