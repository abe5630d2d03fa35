namespace Zumel.YardDog;

/// <summary>Lets the pose of one stage melt into that of the next, whatever clips and reaches they are made of.</summary>
internal sealed class PoseFade
{
    private const float Seconds = 0.2f;

    private Pose shown = new();
    private Pose left = new();
    private string stage = "";
    private double changedAt = double.NegativeInfinity;

    /// <summary>Once a frame, when the figure is posed.</summary>
    public void Apply(Skeleton figure, string now)
    {
        if (now != stage && now != DogStage.None)
        {
            (left, shown) = (shown, left);
            changedAt = Time.Now - Time.Delta;
        }
        stage = now;
        var weight = 1 - Maths.Smooth(Time.Since(changedAt) / Seconds);
        if (weight > 0) figure.Write(left, weight);
        figure.Read(shown);
    }
}
