namespace Zumel.World;

/// <summary>Shows from outside in which room the father is: he is seen behind its windows, and his shadow moves on their curtains.</summary>
internal sealed class WindowShadow : Component
{
    public readonly List<(Room Room, Material Pane)> panes = [];

    private DadLeisureAI? dad;

    protected override void FirstFrame() => dad = Scenes.Find<DadLeisureAI>(inactiveToo: true);      // the intro holds him back

    protected override void LateFrame()
    {
        var head = dad is { IsActive: true } ? dad.Body.Find(Bone.Head) : null;
        var his = head == null ? null : Plan.Estate.RoomAt(head.Position);
        foreach (var (room, pane) in panes)
        {
            pane.Inside = room == his ? dad!.Object : null;
            pane.Values.Set("_IsGuestHere", room == his ? 1 : 0);
        }
    }
}
