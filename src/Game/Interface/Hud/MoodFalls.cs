namespace Zumel.Interface;

/// <summary>Small falls of the father's mood add up until the boy sees one: on the bar, or by another word above it.</summary>
internal sealed class MoodFalls
{
    private const float SeenOnBar = 1.5f;       // points

    private float unseen;                       // points

    public bool CanBeSeen(float from, float to)
    {
        unseen += from - to;
        if (unseen < SeenOnBar && DadMoodState.StageAt(from) == DadMoodState.StageAt(to)) return false;
        unseen = 0;
        return true;
    }
}
