namespace Zumel.YardDog;

/// <summary>The thrown dog in the air, and lying in the snow. Only bones that both lists name are posed.</summary>
public class DogRecoveryPose : Asset
{
    public readonly record struct Joint(string bone, Quaternion rotation);

    public Joint[] flight = [];
    public Joint[] resting = [];
}
