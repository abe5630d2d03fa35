namespace Zumel.Engine;

public class MotionGraph : Asset
{
    public MotionGraph(params MotionState[] states) { }
    public MotionGraph Replace(Dictionary<string, MotionClip> clips) { return default!; }
}
