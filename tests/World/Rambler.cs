namespace Zumel.Tests;

/// <summary>A boy who runs and jumps at whatever is near, to find out where the estate does not hold.</summary>
internal sealed class Rambler(Yard yard, Dice dice)
{
    private const float Glance = 0.1f, Patience = 40;       // s between two looks at him; s that he may need to get out of a corner
    private const float Forehead = 0.05f;                   // m round the eye that must be free, or one looks into things
    private const float Sinking = 0.2f;                     // m: a landing goes into the snow by one step of its fall

    private readonly WalkPath way = new();

    /// <summary>Says what went wrong, or nothing.</summary>
    public string? Ramble(Vector3 start, float seconds)
    {
        yard.Stand(start + Vector3.Up * 0.2f);
        yard.Game.Hold(Key.W);
        var (began, trouble) = (Time.Now, (string?)null);
        while (trouble == null && (Time.Since(began) < seconds || !HasWayTo(start)))
            trouble = Time.Since(began) < seconds + Patience ? Dash() : "is stuck";
        yard.Game.Release(Key.W);
        return trouble == null ? null : $"Set out from {start}, he {trouble} at {yard.Place}.";
    }

    private string? Dash()
    {
        Yard.Turn(yard.Game, dice.Range(0f, 360f), 0);
        var isJumpy = dice.Chance(0.5f);
        for (var left = dice.Range(0.3f, 2.5f); left > 0; left -= Glance)
        {
            if (isJumpy && dice.Chance(0.4f)) yard.Game.Press(Key.Space);
            yard.Game.Seconds(Glance);
            if (Trouble() is { } trouble) return trouble;
        }
        return null;
    }

    private string? Trouble()
    {
        if (!Area.From(Plan.Estate.Yard.FenceRect).Contains(yard.Place)) return "has left the estate";
        if (yard.Place.Y < Ground.Under(yard.Place, Plan.Estate).Y - Sinking) return "has fallen through the ground";
        foreach (var shape in Physics.OverlapSphere(yard.Eye, Forehead))
            if (shape.Above<Controller>() == null) return $"has his head in {shape.Object.Name}";
        return null;
    }

    /// <summary>Back where he began, or home when he has jumped down from there.</summary>
    private bool HasWayTo(Vector3 start) =>
        Walking.Nearest(yard.Place, 0.3f, out var here)
        && (Walking.Find(here, start, way) == PathStatus.Complete || Walking.Find(here, Yard.Meadow, way) == PathStatus.Complete);
}
