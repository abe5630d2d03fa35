namespace Zumel.World;

/// <summary>Shows from outside in which room the father is: he is seen behind the windows, and his shadow moves on their curtains.</summary>
internal sealed class WindowShadow : Component
{
    private const float FromJoint = 0.3f;       // m from the joint of his head up to its middle

    public readonly List<(Room Room, Material Pane)> panes = [];

    private DadLeisureAI? dad;

    protected override void FirstFrame() => dad = Scenes.Find<DadLeisureAI>(inactiveToo: true);      // the intro holds him back

    protected override void LateFrame()
    {
        var head = dad is { IsActive: true } ? dad.Body.Find(Bone.Head) : null;
        var his = head == null ? null : Plan.Estate.RoomAt(head.Position);
        foreach (var (room, pane) in panes)
            pane.Values.Set("_Guest", room == his ? new Vector4(head!.Position + Vector3.Up * FromJoint, 1) : Vector4.Zero);
    }
}
