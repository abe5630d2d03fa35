namespace Zumel.Leisure;

/// <summary>What the scene gives him for too hot a bath, and what others may know of it.</summary>
public partial class DadLeisureAI
{
    public SceneObject? bathBurnExit;                   // before the door of the bath
    public SceneObject? bathDiveTakeoff;
    public SceneObject? bathSnowLanding;
    public float bathEscapeSpeed = 5;                   // m/s
    public float bathRunupSpeed = 3.5f;                 // m/s
    public float bathDiveSeconds = 0.95f;
    public float bathRollSeconds = 4;
    public float bathGetUpSeconds = 2.7f;               // without a recovery clip
    public float bathRollRadius = 0.33f;                // m
    public float overheatedRunMultiplier = 1.25f;
    public MotionClip? bathRecoveryClip;

    public Particles? bathBurnSmoke;
    public Particles? bathBurnFire;
    public Particles? bathSnowSplash;
    public Vector3 bathFireOffset = new(0, -0.09f, -0.025f);        // m from his hips: to his right, up, forward
    public SoundClip? bathBurnScream;

    internal BathConsequences BathConsequences => field ??= new(this);
    internal BathBurnComedy BathBurn => field ??= new(this);

    public string BathComedyPhase => BathBurn.Phase == BurnPhase.None ? "" : BathBurn.Phase.ToString();

    /// <summary>For developers: puts him into the steam room and sets him on fire.</summary>
    public void TestBathOverheat() => BathBurn.TestBathOverheat();
}
