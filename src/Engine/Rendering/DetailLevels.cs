namespace Zumel.Engine;

public class DetailLevels : Component
{
    public (float ScreenShare, Visual[] Visuals)[] Levels { get; set; } = default!;
    public int Forced { get; set; } = -1;
}
