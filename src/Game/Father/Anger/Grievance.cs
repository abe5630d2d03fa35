namespace Zumel.Leisure;

/// <summary>What he holds against the boy when he sets out after him.</summary>
public enum Grievance
{
    None,
    Prank,

    // Nothing but his mood.
    Mood,
    Idling,

    // Errands.
    Late,
    Refused,
    WrongTool,

    // His day is not as he wants it.
    SnowAtDoor,
    NoSoup,
    NoMeat,
    BurntMeat,
    ColdBath,
    HotBath,

    // The boy is where he should not be, and is seen there.
    InHouse,
    BeforeTelevision,
    AtOuthouse,
    OnLadder,
    AtSnowman,
    InWardrobe,
    AtGate,
    AtLaptop,
    InCar,
    InParkedCar,
}
