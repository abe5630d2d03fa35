namespace Zumel.World;

/// <summary>Shows from outside in which room the father is: he is seen behind its windows, and his shadow moves on their curtains.</summary>
internal sealed class WindowShadow : Component
{
    private const float DoorDepth = 0.5f;       // m beyond a room's walls in which he fades: less than from there to the yard

    public readonly List<(Room Room, Material Pane)> panes = [];

    private DadLeisureAI? dad;

    protected override void FirstFrame() => dad = Scenes.Find<DadLeisureAI>(inactiveToo: true);      // the intro holds him back

    protected override void LateFrame()
    {
        var head = dad is { IsActive: true } ? dad.Body.Find(Bone.Head) : null;
        foreach (var (room, pane) in panes)
        {
            var share = head == null ? 0 : MathF.Max(0, 1 - room.Bounds.DistanceTo(head.Position) / DoorDepth);
            pane.Inside = share > 0 ? dad!.Object : null;
            pane.Values.Set("_Guest", share);
        }
    }
}
