namespace Zumel.Leisure;

/// <summary>The measures and sounds of his slap.</summary>
public partial class DadLeisureAI
{
    public float slapDistance = 1.15f;          // m from the boy, where he takes his stand
    public float slapFaceDistance = 0.82f;      // m before him, where he holds the boy's eye
    public float slapViewHeight;                // m above his feet; 0: as the placement record says
    public float slapKnockbackDistance = 3;     // m
    public float slapTumbleSeconds = 0.85f;
    public float slapRecoverySeconds = 1.15f;
    public float slapPhraseMaximumSeconds = 6;
    public float slapStrikeSpeed = 3.2f;        // times the speed of the wind-up
    public float slapRecoilSharpness = 3.5f;    // the higher, the more of the flight is over at once
    public float slapAngry = 100;               // weight of that face shape, up to 100
    public float slapFurious = 63.4f;           // weight of that face shape, up to 100
    public float slapMouthOpen = 25.5f;         // weight of that face shape, up to 100

    public SceneObject? grippedScarf;       // the boy's, shown in the fist that holds him

    public SoundClip[] slapPhrases = [];
    public SoundClip? slapImpactSound;
    public SoundClip? slapLandingSound;
    public float slapVolume = 0.65f;

    internal SlapCapture Slap => field ??= new(this);

    public bool IsSlapping => Phase == DadPhase.Slapping;
}
