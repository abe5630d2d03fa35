namespace Zumel.Quests.ParrotSpell;

// How the parrot gets from one place to another.
public partial class ParrotRescueQuest
{
    private const float BirdRadius = 0.085f;        // m
    private const float Breast = 0.15f;             // m above its feet
    private const float Patience = 4;               // seconds for which it lets something bar its way
    private const float TurnRate = 9;               // per second
    private const float Turned = 3;                 // degrees
    private const float TurnsFrom = 0.72f;          // share of a flight at which it begins to face as it will arrive
    private const float FoldsFrom = 0.78f;          // and at which it folds its wings to land
    private const float Hop = 0.5f;                 // m: so near a place it flies to without turning away

    private Steps Move(Vector3 target, float seconds, Quaternion? arrivalFacing = null) => FlyRoute([target], seconds, arrivalFacing);

    private Steps FlyRoute(Vector3[] destinations, float seconds, Quaternion? arrivalFacing, bool landing = false)
    {
        pose.Flying = true;
        var route = new ParrotRoute([bird.Position, .. destinations]);
        var isHop = Vector3.Distance(bird.Position, destinations[^1]) < Hop;
        var flown = 0f;
        var barred = 0f;
        while (flown < seconds)
        {
            var next = MathF.Min(seconds, flown + Time.Delta);
            var share = next / seconds;
            if (landing && share > FoldsFrom) pose.PrepareLanding();
            var (target, direction) = route.At(Maths.Smooth(share));
            if (barred >= Patience || Clear(bird.Position, target))
            {
                var facing = pose.Facing(direction);
                var turned = isHop ? 1 : Maths.Smooth(Maths.Unlerp(TurnsFrom, 1, share));
                if (arrivalFacing is { } last) facing = Quaternion.Slerp(facing, last, turned);
                bird.Place(target, Quaternion.Slerp(bird.Rotation, facing, Maths.Ease(0, 1, TurnRate)));
                flown = next;
            }
            else barred += Time.Delta;
            yield return Wait.Frame;
        }
        bird.Position = destinations[^1];
        if (arrivalFacing is { } wanted) yield return Wait.For(TurnTo(wanted));
    }

    /// <summary>A short flight leaves no time for it.</summary>
    private Steps TurnTo(Quaternion facing)
    {
        while (Rotation.Angle(bird.Rotation, facing) > Turned)
        {
            bird.Rotation = Quaternion.Slerp(bird.Rotation, facing, Maths.Ease(0, 1, TurnRate));
            yield return Wait.Frame;
        }
        bird.Rotation = facing;
    }

    /// <summary>Its own cage and the boy are never in its way.</summary>
    private bool Clear(Vector3 from, Vector3 to)
    {
        var way = to - from;
        if (way.LengthSquared() < 0.00001f) return true;
        foreach (var hit in Physics.CastSphere(from + Vector3.Up * Breast, BirdRadius, way.Normalized, way.Length()))
            if (!hit.Shape.Object.IsBelow(Object) && recipient.player?.IsOwn(hit.Shape) != true) return false;
        return true;
    }
}
