namespace Zumel.World;

/// <summary>His laptop and the chair before it.</summary>
internal static class LaptopVisitObjects
{
    private const float RoomForHisCalves = 0.25f;   // m between him and the chair while he stands before it
    private const float RoomForHisBack = 0.2f;      // m: he leans against the chair's back, not through it
    private static readonly Vector3 chairSize = new(0.8f, 0.9f, 0.75f);

    public static void Build(Estate estate)
    {
        var station = FatherObjects.AddStation(estate, DadActivityKind.LaptopTanks);
        station.seatFurniture = Chair(station);
        station.chairSlideTravel = station.laptopSeatTravel;
        station.laptopChairApproachClearance = RoomForHisCalves;
        station.PrepareSeat();                  // nobody sees it jump, and the walking map leads round it
        estate.Dad.laptop = Laptop(station, estate.Plan.Marker("LaptopTanks", "laptop"));
    }

    private static SceneObject Chair(DadActivityStation station)
    {
        var chair = Resources.Load<SceneObject>("models/chair")!.Clone(station.Object);
        chair.Name = "SovietChair";
        var seat = station.pose!;
        chair.Place(seat.Position + seat.Forward * (station.laptopSeatedChairClearance - RoomForHisBack), seat.Rotation);
        Solids.Movable(chair, new(Vector3.Up * (chairSize.Y / 2), chairSize));
        return chair;
    }

    private static DadLaptop Laptop(DadActivityStation station, Spot place)
    {
        var computer = Resources.Load<SceneObject>("models/laptop")!.Clone(station.Object);
        computer.Place(place.Position, place.Rotation);
        var screen = computer.Find("Screen")!;
        var mount = new SceneObject("Mount", computer);
        mount.Place(screen.Position, place.Rotation * Rotation.Euler(0, 180, 0));      // the lid opens away from him
        var hinge = new SceneObject("Hinge", mount);
        computer.Find("Lid")!.SetParent(hinge);
        screen.SetParent(hinge);
        var film = ScreenObjects.Film(screen.Get<MeshVisual>()!, "Tanks", ScreenObjects.Laptop);
        return computer.Add(new DadLaptop { lid = hinge, display = film });
    }
}
