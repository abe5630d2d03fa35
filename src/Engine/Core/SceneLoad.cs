namespace Zumel.Engine;

public class SceneLoad
{
    public float Progress { get; internal set; }
    public bool IsDone { get; internal set; }
    public bool MaySwitch { get; set; } = true;
}
