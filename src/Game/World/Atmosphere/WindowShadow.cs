namespace Zumel.World;

/// <summary>Shows from outside in which room the father is: he is seen behind the windows, and his shadow moves on their curtains.</summary>
internal sealed class WindowShadow : Component
{
    private const float FromJoint = 0.3f;       // m from the joint of his head up to its middle

    public Material panes = null!;

    private DadLeisureAI? dad;

    protected override void FirstFrame() => dad = Scenes.Find<DadLeisureAI>(inactiveToo: true);      // the intro holds him back

    protected override void LateFrame()
    {
        var head = dad is { IsActive: true } ? dad.Body.Find(Bone.Head) : null;
        if (head != null && Plan.Estate.RoomAt(head.Position) is { } room) Show(head.Position + Vector3.Up * FromJoint, room.Area);
        else if (panes.Values.Get("_Guest") != default) panes.Values.Set("_Guest", Vector4.Zero);
    }

    private void Show(Vector3 head, Area room)
    {
        panes.Values.Set("_Guest", new Vector4(head, 1));
        panes.Values.Set("_GuestRoom", new Vector4(room.Middle.X, room.Middle.Z, room.Size.X / 2, room.Size.Z / 2));
    }
}
