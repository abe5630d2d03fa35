using Zumel.Interaction;

namespace Zumel.Leisure;

/// <summary>
/// Doors on his way open before him and close behind him. Those that a visit works by hand are left to it, but in anger
/// he tears open every one.
/// </summary>
internal sealed class DadDoors(DadLeisureAI dad)
{
    private const float LookEvery = 0.15f;
    private const float Clear = 1.7f;                   // metres from the doorway, where a closing leaf misses him
    private const float PathSlack = 0.4f, Storey = 2;

    private readonly List<VillageDoor> all = [], opened = [];
    private readonly HashSet<VillageDoor> kept = [];
    private double nextLook;

    /// <summary>From now on this door is none of the calm walker's business.</summary>
    public void LeaveAlone(VillageDoor door) => kept.Add(door);

    public void Tick()
    {
        if (Time.Now < nextLook) return;
        nextLook = Time.Now + LookEvery;

        foreach (var door in Scenes.FindAll(into: all))
        {
            if (door.IsOpen || !door.allowNpcPassage || dad.Busy != DadBusy.Anger && kept.Contains(door) || !IsOnHisWay(door)) continue;
            door.Open();
            if (!opened.Contains(door)) opened.Add(door);
        }
        for (var i = opened.Count - 1; i >= 0; i--)
        {
            var door = opened[i];
            if (door.Alive && (IsOnHisWay(door) || !door.GetClosedDoorway(out var middle, out _, out _) || ToHim(middle) < Clear)) continue;
            door.IfAlive?.Close();
            opened.RemoveAt(i);
        }
    }

    private float ToHim(Vector3 place) => (place - dad.Body.Position).Flat.Length();

    /// <summary>He is near, and the rest of his path leads through it.</summary>
    private bool IsOnHisWay(VillageDoor door)
    {
        if (!door.GetClosedDoorway(out var middle, out var normal, out var halfWidth) || ToHim(middle) > dad.settings.doorReach) return false;
        var (corners, left) = (dad.Body.agent.Path.Corners, dad.Body.agent.Remaining);
        for (var i = corners.Count - 1; i > 0 && left > 0; i--)
        {
            left -= Vector3.Distance(corners[i - 1], corners[i]);
            if (Crosses(left > 0 ? corners[i - 1] : dad.Body.Position, corners[i])) return true;
        }
        return false;

        bool Crosses(Vector3 from, Vector3 to)
        {
            var (before, behind) = (Vector3.Dot(from - middle, normal), Vector3.Dot(to - middle, normal));
            if (before * behind > 0 || before == behind) return false;
            var through = Vector3.Lerp(from, to, before / (before - behind)) - middle;
            return through.Flat.Length() < halfWidth + PathSlack && MathF.Abs(through.Y) < Storey;
        }
    }
}
