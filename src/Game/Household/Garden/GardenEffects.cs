namespace Zumel.Survival;

/// <summary>What is seen and heard of work in the garden: crumbs of earth and drops of water.</summary>
public class GardenEffects : Component
{
    private const int SowCrumbs = 16;
    private const int PullCrumbs = 30;
    private const int WaterDrops = 160;

    public Particles crumbs = null!;
    public Particles drops = null!;
    public SoundClip? sowClip;
    public SoundClip? pourClip;
    public SoundClip[] pullClips = [];

    private int pulls;

    public void Sow(Vector3 place) => Burst(crumbs, SowCrumbs, sowClip, place);
    public void Water(Vector3 place) => Burst(drops, WaterDrops, pourClip, place);
    public void Pull(Vector3 place) => Burst(crumbs, PullCrumbs, pullClips.ElementAtOrDefault(pulls++ % Math.Max(1, pullClips.Length)), place);

    private static void Burst(Particles particles, int count, SoundClip? clip, Vector3 place)
    {
        particles.Object.Position = place;
        particles.Emit(count);
        Sound.PlayAt(clip, place);
    }
}
