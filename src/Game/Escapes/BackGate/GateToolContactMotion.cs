namespace Zumel.Escape.BackGate;

/// <summary>Leads pliers or oil can from the boy's hand until their tip is on the part, and back again.</summary>
[Order(FrameOrder.TipsOfTools)]
public class GateToolContactMotion : Component
{
    // Shares of the work.
    public const float JawsShutAt = 0.62f;
    private const float JawsOpenAt = 0.22f;
    private const float JawsCloseFrom = 0.42f;
    private const float ThereAt = 0.25f;
    private const float RocksFrom = 0.28f;
    private const float RocksUntil = 0.7f;
    private const float ReturnsFrom = 0.76f;

    private const float RockDegrees = 2;

    // How the models lie against the part, in degrees: askew, so that his mitten does not hide their tips.
    private static readonly Vector3 cutting = new(8, -40, 0);
    private static readonly Vector3 oiling = new(52, -12, 0);
    private static readonly Vector3 spoutGap = new(0, 0.012f, -0.009f);     // m

    public Vector3 localContact;

    private BackGatePart? part;
    private SceneObject? held;
    private PliersCutMotion? jaws;
    private Vector3 restPosition;
    private Quaternion restRotation;
    private Quaternion modelToHand;
    private Vector3 tip;
    private float progress;

    public bool Active => held.Alive;
    public Vector3 ToolTip => held.IfAlive?.PointToWorld(tip) ?? Object.Position;
    public Vector3 Contact => Object.PointToWorld(localContact);

    public void Begin(BackGatePart target, SceneObject? hand)
    {
        End();
        part = target;
        held = hand;
        if (hand == null) return;
        restPosition = hand.LocalPosition;
        restRotation = hand.LocalRotation;
        progress = 0;

        var isCutting = target.kind == GatePartKind.Wire;
        var point = hand.Find(isCutting ? "Bite" : "Spout") ?? hand;
        tip = hand.PointToLocal(point.Position);
        modelToHand = Quaternion.Inverse(point.Rotation) * hand.Rotation;
        if (isCutting) jaws = hand.GetOrAdd<PliersCutMotion>();
        jaws?.BeginAction();
    }

    public void SetProgress(float value) => progress = Math.Clamp(value, 0, 1);

    protected override void LateFrame()
    {
        if (!held.Alive || !part.Alive) return;
        jaws?.SetContactOpening(Maths.Unlerp(0, JawsOpenAt, progress) - Maths.Unlerp(JawsCloseFrom, JawsShutAt, progress));

        var rock = Vector3.Right * (RockDegrees * MathF.Sin(MathF.Tau * Maths.Unlerp(RocksFrom, RocksUntil, progress)));
        var turn = Object.Rotation * Rotation.Euler(jaws != null ? cutting : oiling + rock) * modelToHand;
        var contact = jaws != null ? Contact : Contact + Object.Rotation * spoutGap;

        var weight = Maths.Unlerp(0, ThereAt, progress) * (1 - Maths.Smooth(Maths.Unlerp(ReturnsFrom, 1, progress)));
        var hand = held.Parent!;
        held.Rotation = Quaternion.Slerp(hand.Rotation * restRotation, turn, weight);
        held.Position = Vector3.Lerp(hand.PointToWorld(restPosition), part.TipFor(contact) - turn * (tip * held.WorldScale), weight);
    }

    public void End()
    {
        jaws.IfAlive?.ResetPose();
        held.IfAlive?.LocalPosition = restPosition;
        held.IfAlive?.LocalRotation = restRotation;
        jaws = null;
        held = null;
        part = null;
    }

    protected override void Disabled() => End();
}
