namespace Zumel.Winter;

/// <summary>A piece of path that is cleared, freezes and snows over as a whole.</summary>
internal sealed class SnowBlock(int id)
{
    public int Id => id;
    public List<int> Pixels { get; } = [];
    public Vector3 Center { get; set; }
}
