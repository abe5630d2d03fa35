namespace Zumel.Snowballs;

/// <summary>Winds up, throws, and brings the next snowball up.</summary>
public class SnowballThrowMotion : Component
{
    private static readonly Vector3 woundBack = new(0.06f, -0.07f, -0.12f);
    private static readonly Vector3 woundTurn = new(-18, 12, -12);
    private static readonly Vector3 thrown = new(-0.16f, 0.17f, 0.3f);
    private static readonly Vector3 thrownTurn = new(53, -30, 32);          // from there
    private static readonly Vector3 below = new(0.04f, -0.43f, -0.08f);
    private static readonly Vector3 belowTurn = new(-15, 0, -12);           // where the next one comes from

    public SceneObject? ballView;
    public float windupSeconds = 0.12f;
    public float swingSeconds = 0.11f;
    public float emptyHandSeconds = 0.12f;
    public float drawSeconds = 0.25f;

    private Vector3 rest;
    private Quaternion rotation;
    private Visual[] renderers = [];
    private bool[] visible = [];
    private bool posed;

    public float WindupSeconds => windupSeconds;
    public float SwingSeconds => swingSeconds;
    public float EmptyHandSeconds => emptyHandSeconds;
    public float DrawSeconds => drawSeconds;
    public Vector3 ReleasePosition => (ballView.IfAlive ?? Object).Position;

    protected override void Disabled() => ResetPose();

    public void Windup(float progress) => Pose(woundBack * Maths.Smooth(progress), woundTurn * Maths.Smooth(progress));

    public void Swing(float progress) =>
        Pose(woundBack + Maths.Smooth(progress) * thrown, woundTurn + Maths.Smooth(progress) * thrownTurn);

    /// <summary>The empty hand goes down for the next one.</summary>
    public void Lower(float progress) => Pose(
        Vector3.Lerp(woundBack + thrown, below, Maths.Smooth(progress)),
        Vector3.Lerp(woundTurn + thrownTurn, belowTurn, Maths.Smooth(progress)));

    public void Draw(float progress)
    {
        var left = 1 - Maths.Smooth(progress);
        Pose(left * below, left * belowTurn);
        Show();
    }

    public void Hide()
    {
        foreach (var renderer in renderers) renderer.IfAlive?.IsEnabled = false;
    }

    private void Show()
    {
        for (var i = 0; i < renderers.Length; i++) renderers[i].IfAlive?.IsEnabled = visible[i];
    }

    public void ResetPose()
    {
        if (!posed) return;
        posed = false;
        if (ballView.Alive)
        {
            ballView.LocalPosition = rest;
            ballView.LocalRotation = rotation;
        }
        Show();
    }

    private void Pose(Vector3 offset, Vector3 angles)
    {
        if (!ballView.Alive) return;
        if (!posed)
        {
            posed = true;
            rest = ballView.LocalPosition;
            rotation = ballView.LocalRotation;
            renderers = [.. ballView.AllBelow<Visual>(inactiveToo: true)];
            visible = [.. renderers.Select(r => r.IsEnabled)];
        }
        ballView.LocalPosition = rest + offset;
        ballView.LocalRotation = rotation * Rotation.Euler(angles);
    }
}
