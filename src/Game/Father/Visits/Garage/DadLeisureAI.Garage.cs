namespace Zumel.Leisure;

/// <summary>What the scene gives him for the garage, and what others may know of his work there.</summary>
public partial class DadLeisureAI
{
    public GarageZhiguliRigV3? garageCar;               // the one nearest to the station, when none is given
    public Bounds garageRoom;                           // while he is in here, the gates stay open
    public DadGarageTask garageTestTask;                // what he does there in test mode

    public float underCarSeconds = 8;
    public float engineRepairSeconds = 8;
    public float carMusicSeconds = 10;
    public float garageCrawlSeconds = 2.4f;
    public float garageEnterSeconds = 4.2f;
    public float garageReclineSeconds = 1.6f;

    // In the car's own measure: its nose points to -z, the driver sits at +x.
    public Vector3 garageLiePoint = new(0, 0.05f, -3.25f);
    public Vector3 garageUnderPoint = new(0, 0.05f, -2.22f);
    public Vector3 garageHoodPoint = new(1, 0.05f, -1.48f);
    public Vector3 garageEnginePoint = new(0, 0.05f, -2.32f);
    public Vector3 garageSeatPoint = new(0.34f, 0.05f, 0.13f);
    public Vector3 garageDoorPoint = new(1.2f, 0.05f, -0.28f);
    public Vector3 garageDoorOpeningOffset = new(0, 0, 0.76f);      // from there to where the door swings past him
    public Vector3 garageDoorEntryOffset = new(0.02f, 0, 0.1f);     // and to where he gets in

    public SceneObject? garageWrenchTemplate;
    public Vector3 garageWrenchPosition = HeldWrench.UsualPosition;
    public Vector3 garageWrenchEuler = HeldWrench.UsualEuler;
    public float garageWrenchLength = 0.34f;            // m

    public SoundClip[] garageMusicClips = [];
    public float garageMusicVolume = 0.5f;
    public DadPhraseBank underCarSpeech = new(VoiceStyle.Mutter);
    public DadPhraseBank engineSpeech = new(VoiceStyle.Mutter);

    internal GarageVisit Garage => field ??= new(this);

    /// <summary>He sits behind the wheel, or is on his way in or out.</summary>
    public bool GarageOccupiesDriverSeat => Is(DadBusy.Garage) && CarSeat.SeatedState(Body.Shown);
}
