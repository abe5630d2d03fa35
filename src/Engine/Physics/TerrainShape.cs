namespace Zumel.Engine;

public class TerrainShape : Shape
{
    public Terrain? Terrain { get; set; } = default!;
}
