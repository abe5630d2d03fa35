/*
 * Poses the whole gate scene from the time t alone, with the voices as the other input.
 * PrepareGate comes first: it notes how the leaf was and quiets whatever would move or block it.
 * ShowGate then sets the leaf, the son, his pushing hand and the father, and hands Frame a point
 * to look at. RestoreGate gives the leaf its rotation and smoothing back.
 */
namespace Zumel.Cutscenes;

// The boy pushes the back gate open and runs; the father comes too late. Places count from the gate, along the world's axes.
public partial class YardEnding
{
    private const float OpenDegrees = 105;
    private const float SonCallsAt = 0.72f;         // s
    private const float SonStartsAt = 0.78f;        // s
    private const float RunUpSeconds = 0.48f;
    private const float SonSpeed = 6.38f;           // m/s
    private const float ThroughTheGate = 5.81f;     // m from inside to outside
    private const float SonLift = 0.045f;           // m above the terrain
    private const float FatherComesAt = 2.82f;      // s
    private const float ShoutAt = 3.05f;            // s
    private const float FatherSpeed = 5.65f;        // m/s
    private const float FatherRun = 16.6f;          // m
    private const float FatherBrakes = 1.6f;        // m
    private const float GroundY = 0.04f;            // m

    private static readonly Vector3 inside = new(0.38f, 0, 0.81f);
    private static readonly Vector3 outside = new(0.12f, 0, -5);
    /// <summary>
    /// GateFoot already holds GroundY, so it is taken off here and the handle ends up at y = 2.12.
    /// </summary>
    private static readonly Vector3 handle = new(0.8f, 2.12f - GroundY, 0.21f);
    private static readonly Vector3 fatherStart = new(0.4f, 0, 18.5f);
    private static readonly DadLook sly = new(Smile: 30);

    public BackGateEscape gate = null!;
    public Body leaf = null!;
    public Quaternion gateClosed;
    public float chaseRate = 1;                     // fits the clip's steps to his speed
    public SoundClip? shout;
    public SoundClip? complaint;

    private Quaternion leafStart;
    private bool interpolation;

    /// <summary>
    /// Waits for the shout to end: one of 3 s puts this at 6.15 s, while one under 2.1 s, or none,
    /// leaves 5.25 s.
    /// </summary>
    public float SecondCall => MathF.Max(5.25f, (shout?.Length ?? 0) + ShoutAt + 0.1f);

    private Vector3 GateFoot => gate.Object.Position with { Y = GroundY };

    private float GateBoundary(int i) => i switch
    {
        0 => 0,
        1 => 1.48f,
        2 => 3.22f,
        3 => 5.12f,
        _ => MathF.Max(7.55f, SecondCall + (complaint?.Length ?? 0) + 0.3f),
    };

    private void PrepareGate()
    {
        leafStart = leaf.Object.Rotation;
        interpolation = leaf.IsSmooth;
        Suspend(gate.door);
        leaf.IsSmooth = false;
        leaf.AllBelow<Shape>().ForEach(Suspend);    // turned by hand, its body would be put together anew in every frame
        foreach (var obstacle in (Thing?[])[gate.snow, gate.bell, .. gate.boards, .. gate.wires, gate.iceVisual]) Hide(obstacle);
    }

    private void ShowGate(float t, int segment, float share)
    {
        // The latest cue is tested first, since a late t meets the earlier conditions too.
        if (complaint != null && t >= SecondCall) Say(1, complaint);
        else if (t >= ShoutAt) Say(0, shout);
        else if (t >= SonCallsAt) Say(SonsLine, sonVoice);

        var swing = Rotation.Euler(0, OpenDegrees * Maths.Smooth((t - 0.26f) / 0.98f), 0);
        leaf.Object.Rotation = swing * gateClosed;
        // The voice goes to one mouth only: the son's during his own line, otherwise the father's.
        PoseSon(t, sonMotion.Read(cue == SonsLine ? voice : null));
        // Comes after PoseSon, which sets the whole body; the reach then bends the arm of that
        // pose.
        PushLeaf(t, swing);
        PoseFather(t, mouthMotion.Read(cue == SonsLine ? null : voice));
        Frame(Plan(segment), share, segment switch { 0 => GateFoot, 1 => son.root.Position, _ => dad.root.Position });
    }

    private void PoseSon(float t, float open)
    {
        var seconds = MathF.Max(t - SonStartsAt, 0);
        // Speeds up evenly for 0.48 s, then runs at full speed. Both formulas give 1.53 m at the
        // change, so there is no jump.
        var metres = SonSpeed * (seconds < RunUpSeconds ? seconds * seconds / (2 * RunUpSeconds) : seconds - RunUpSeconds / 2);
        var toHill = (expulsion.destination - GateFoot - outside).Flat.Normalized;
        // Straight through the gate for the first 5.81 m, about the distance from inside to
        // outside, then on towards the hill.
        var place = GateFoot + (metres < ThroughTheGate
            ? Vector3.Lerp(inside, outside, metres / ThroughTheGate)
            : outside + toHill * (metres - ThroughTheGate));
        place.Y = TerrainSurface.Height(place, null, 0.01f) + SonLift;

        var hillYaw = float.RadiansToDegrees(MathF.Atan2(toHill.X, toHill.Z));
        // Turns from 180 to the hill's direction between 4 and 7 m, so he is already turning as
        // the path bends at 5.81 m.
        var yaw = 180 + Maths.Smooth(Maths.Unlerp(4, 7, metres)) * Maths.AngleTo(180, hillYaw);
        var running = Maths.Smooth(seconds / 0.41f);
        son.Pose(place, yaw, metres / expulsion.stride * expulsion.runClip.Length, open, running, 0, -1);
        son.face.Show(sly, open);
    }

    private void PushLeaf(float t, Quaternion swing)
    {
        var hinge = leaf.Object.Position;
        // The hand takes hold by 0.27 s and lets go between 0.52 and 1.15 s, just before the leaf
        // stops at 1.24 s.
        var weight = Maths.Smooth(t / 0.27f) * (1 - Maths.Smooth((t - 0.52f) / 0.63f));
        // The handle's closed position, turned about the hinge by the same swing as the leaf,
        // keeps the hand on it.
        Reach(son, left: true, hinge + swing * (GateFoot + handle - hinge), Vector3.Right - Vector3.Up, weight);
    }

    private void PoseFather(float t, float open)
    {
        dad.root.IsEnabled = t >= FatherComesAt;
        var seconds = MathF.Max(t - FatherComesAt, 0);
        // He covers 16.6 m in about 2.9 s and halts near 5.76 s; over the last 1.6 m his run fades
        // out and he turns by 26 degrees.
        var metres = MathF.Min(FatherSpeed * seconds, FatherRun);
        var stopped = Maths.Smooth(Maths.Unlerp(FatherRun - FatherBrakes, FatherRun, metres));
        dad.Pose(GateFoot + fatherStart - Vector3.Forward * metres, 180 - 26 * stopped, seconds * chaseRate, open, 1 - stopped, 0, -1);
        Angry(dad, open);
    }

    private void RestoreGate()
    {
        if (!leaf.Alive) return;
        leaf.Object.Rotation = leafStart;
        leaf.IsSmooth = interpolation;
    }
}
