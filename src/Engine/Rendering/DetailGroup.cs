namespace Zumel.Engine;

/// <summary>Lets the visuals of one thing take their far versions the earlier, the smaller that thing is in the picture.</summary>
public class DetailGroup : Component
{
    private const float Coarser = 1.25f;        // from level to level: so much more may a far version differ

    /// <summary>Those that it finds as it is switched on.</summary>
    [Copied] public Visual[] Visuals { get; set; } = [];

    /// <summary>The share of the picture's height down to which each level is used, falling. Below the last nothing is drawn.</summary>
    [Copied] public float[] Levels { get; set; } = [0];

    /// <summary>So many times more than usual may its far versions differ, in its shadow too.</summary>
    [Copied] public float Slack { get; set; } = 1;

    /// <summary>-1: it chooses by itself.</summary>
    public int ForcedLevel { get; set; } = -1;

    /// <summary>In the view that was drawn last.</summary>
    public int Level { get; private set; }

    internal float Coarseness => MathF.Pow(Coarser, Level);

    internal override void Attach()
    {
        foreach (var visual in Visuals) visual.Group = this;
    }

    internal override void Detach()
    {
        foreach (var visual in Visuals) visual.Group = null;
    }

    /// <summary>False when it is too small to be drawn.</summary>
    internal bool Choose(in View view)
    {
        var share = 0f;
        foreach (var visual in Visuals)
            if (visual.IsLive) share = MathF.Max(share, view.ShareOf(visual.Bounds));

        Level = Math.Max(0, ForcedLevel);
        while (ForcedLevel < 0 && Level < Levels.Length && share < Levels[Level]) Level++;
        return Level < Levels.Length;
    }
}
