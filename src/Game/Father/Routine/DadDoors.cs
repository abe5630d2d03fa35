using Zumel.Interaction;

namespace Zumel.Leisure;

/// <summary>Doors open before him and close behind him. Those that a visit works by hand are left to it.</summary>
internal sealed class DadDoors(DadLeisureAI dad)
{
    private const float LookEvery = 0.25f, BehindHim = 2;

    private readonly List<VillageDoor> all = [], opened = [];
    private readonly HashSet<VillageDoor> kept = [];
    private double nextLook;

    /// <summary>From now on this door is none of the walker's business.</summary>
    public void LeaveAlone(VillageDoor door) => kept.Add(door);

    public void Tick()
    {
        if (Time.Now < nextLook) return;
        nextLook = Time.Now + LookEvery;

        var reach = dad.settings.doorReach;
        foreach (var door in Scenes.FindAll(into: all))
            if (!door.IsOpen && door.allowNpcPassage && !kept.Contains(door) && Distance(door) < reach)
            {
                door.Open();
                if (!opened.Contains(door)) opened.Add(door);
            }
        for (var i = opened.Count - 1; i >= 0; i--)
        {
            var door = opened[i];
            if (door.Alive && Distance(door) <= reach + BehindHim) continue;
            door.IfAlive?.Close();
            opened.RemoveAt(i);
        }
    }

    private float Distance(VillageDoor door) => Vector3.Distance(door.Object.Position, dad.Body.Position);
}
