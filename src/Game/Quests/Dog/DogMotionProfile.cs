namespace Zumel.YardDog;

/// <summary>How the dog's clips fit the ground and the father.</summary>
public class DogMotionProfile : Asset
{
    public MotionClip? pounce;
    public MotionClip? struggle;
    public MotionClip? airborne;
    public MotionClip? landing;
    public MotionClip? recovery;
    public Vector3 landingPelvisLocalPosition;
    public float walkStrideSpeed = 0.8663356f;      // m/s of the clip at scale 1
    public float runStrideSpeed = 2.678871f;        // m/s of the clip at scale 1
    public float gaitDamping = 0.14f;               // s
    public float rateDamping = 0.12f;               // s
    public float turnDamping = 0.18f;               // s
    public Curve effort = new((0, 0.2f), (10, 0.2f));       // how hard it presses, over the seconds of the struggle
    public Curve headTurn = new((0, 0), (10, 0));           // degrees, likewise

    public bool HasEncounterClips => pounce != null && struggle != null && airborne != null && landing != null && recovery != null;

    public float Effort(float time) => Math.Clamp(effort.At(time), 0, 1);
    public float Turn(float time) => headTurn.At(time);
}
