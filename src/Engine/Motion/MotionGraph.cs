namespace Zumel.Engine;

/// <summary>All that a figure can do. It starts with the first state.</summary>
public class MotionGraph(params MotionState[] states) : Asset
{
    internal readonly MotionState[] States = states;

    internal MotionState? Find(string name)
    {
        foreach (var state in States) if (state.Name == name) return state;
        return null;
    }

    /// <summary>The same states with other clips, found by the names of those they replace.</summary>
    public MotionGraph Replace(Dictionary<string, MotionClip> clips) => new([.. States.Select(s => s.With(clips))]) { Name = Name };
}
