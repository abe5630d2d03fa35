namespace Zumel.Leisure;

/// <summary>What the scene gives him: figures, clothes, and the things he uses.</summary>
public partial class DadLeisureAI
{
    public Motion? winterAnimator, summerAnimator, bathAnimator;
    public SceneObject? houseCoatRack, bathCoatRack, houseHangingClothes, bathHangingClothes;
    public SceneObject? houseThreshold;                 // looks out of the house

    public SceneObject? televisionScreen, televisionBody;
    public ScreenFrameAtlas? televisionPicture;
    public DadLaptop? laptop;
    public TankCue tankHit = new(), tankMiss = new(), tankLost = new();

    public DadActivityStation? toiletStation;
    public SceneObject? toiletBody, toiletEntry;        // the cabin as it is seen; its doorway
    public VillageDoor? toiletDoor;
    public SoundClip[] toiletBursts = [];
    public float toiletSeconds = 15;

    public bool forceTestActivity;
    public DadActivityKind testActivity = DadActivityKind.LaptopTanks;

    /// <summary>The figure that is shown.</summary>
    public Motion? animator => Body.Figure;
    public DadOutfit CurrentOutfit { get; internal set; }

    /// <summary>Told after each visit that got to its place.</summary>
    public Signal<DadActivityKind> ActivityCompleted { get; } = new();

    /// <summary>He does this next, as soon as he can leave what he is doing.</summary>
    public void RequestActivity(DadActivityKind kind) => Schedule.Request(kind);

    /// <summary>From now on he does nothing else.</summary>
    public void RunTestActivity()
    {
        forceTestActivity = true;
        RequestActivity(testActivity);
    }

    public void ResumeSchedule()
    {
        forceTestActivity = false;
        Schedule.Request(null);
    }

    /// <summary>The costume he wears has changed.</summary>
    public void RefreshCostumeWardrobe()
    {
        if (CurrentOutfit == DadOutfit.House) Wardrobe.Wear(DadOutfit.House);
    }

    public bool IsWatchingTelevision => Phase == DadPhase.Resting && currentActivity == DadActivityKind.Television;
    public bool IsTelevisionSeatOccupied => Busy == DadBusy.Home && currentActivity == DadActivityKind.Television && Body.IsSeated;

    /// <summary>He has sat down on a cushion that makes a noise.</summary>
    public void ReactToWhoopeeCushion()
    {
        Mood.Report(MoodEventKind.WhoopeeCushion);
        Television.View.MindCushion();
    }

    /// <summary>The boy refused an errand, or let it lie: his father sets off to find him.</summary>
    public bool StartCareComplaint(Vector3 knownPoint, bool declined) => Complaint.Begin(knownPoint, declined);
    public void SootheCareComplaint() => Complaint.Soothe();
    public void AcknowledgeCare(Vector3 playerPoint, bool towel) => Complaint.Acknowledge();
    public Vector3 RefusalSearchPoint(Vector3 fallback) => CareComplaint.SearchPoint(fallback);

    /// <summary>A care item changes hands.</summary>
    public bool CareDeliveryBusy => false;
}
