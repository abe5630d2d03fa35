namespace Zumel.Engine;

/// <summary>Lets particles be born, move and die.</summary>
internal sealed class ParticlesService : Service
{
    public override void Start(GameOptions options) => Particles.Chance = new(options.Seed);

    public override void Drift()
    {
        foreach (var particles in Particles.All) particles.Advance(Time.Delta);
    }
}
