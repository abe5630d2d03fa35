/*
 * Hides the visuals below the prop roots unless the eye is in the indoor volume or near an
 * opening. The first refresh collects the targets and remembers which were hidden anyway; later
 * ones, on a timer or after a jump of the camera, only decide and switch. Configure and Disabled
 * both go through Forget, which gives everything back and makes the next refresh collect anew.
 */
namespace Zumel.Rendering;

/// <summary>Hides what stands in the house while nobody can look in. Switched off, it gives everything back.</summary>
[Order(FrameOrder.HiddenRooms)]
public class HousePropVisibility : Component
{
    private const float WallSlack = 0.15f;      // m beyond the house until shown props go
    private const float Cut = 1;                // m: so far nobody walks between two checks

    /// <summary>Without one, it is whichever fills the screen.</summary>
    public Camera? playerCamera;
    public SceneObject[] propRoots = [];
    public Bounds indoorVolume;
    public Bounds[] openings = [];
    public float revealDistance = 2.25f;        // m
    public float hideDistance = 3;              // m
    public float checkInterval = 0.08f;         // s

    private Visual[] targets = [];
    private bool[] originalForceOff = [];
    private bool visible = true;
    private bool initialized;
    private bool applied;
    private double nextCheck;
    private Vector3 checkedFrom;

    public bool PropsVisible => visible;
    public int ManagedRendererCount => targets.Length;
    public Bounds IndoorVolume => indoorVolume;
    public Bounds[] Openings => openings;
    public float RevealDistance => revealDistance;
    public float HideDistance => hideDistance;

    private Vector3? Eye => (playerCamera.IfAlive ?? Camera.Main)?.Object.Position;

    public void Configure(Camera? camera, SceneObject[] roots, Bounds interior, Bounds[] windowsAndDoors)
    {
        // Must come before the new roots are set: it gives the old targets back while they are
        // still known.
        Forget();
        playerCamera = camera;
        propRoots = roots;
        indoorVolume = interior;
        openings = windowsAndDoors;
        // While inactive nothing is collected; Enabled does it later.
        if (IsActive) RefreshNow();
    }

    public void RefreshNow()
    {
        if (!initialized) Collect();
        var eye = Eye;
        checkedFrom = eye ?? default;
        // Without a camera the props are shown.
        SetVisible(eye == null || ShouldShow(checkedFrom, visible));
    }

    public void Restore()
    {
        // Gives back what was found, so a prop that was hidden before stays hidden.
        for (var i = 0; i < targets.Length; i++) targets[i].IfAlive?.IsHidden = originalForceOff[i];
        // Makes the next SetVisible write to the targets even if its answer is the same as before.
        applied = false;
    }

    protected override void Enabled()
    {
        nextCheck = 0;
        RefreshNow();
    }

    // After a cut into the house, not even its first frames may be bare.
    protected override void LateFrame()
    {
        // Measured from the last check, not from the last frame, so quick movement also adds up to
        // a cut.
        var isCut = Eye is { } eye && Vector3.Distance(eye, checkedFrom) > Cut;
        if (Time.RealNow < nextCheck && !isCut) return;
        nextCheck = Time.RealNow + checkInterval;
        RefreshNow();
    }

    protected override void Disabled() => Forget();

    private void Forget()
    {
        Restore();
        targets = [];
        // The next decision starts from shown, and so with the wider limits.
        visible = true;
        initialized = false;
    }

    /// <summary>
    /// Runs once until Forget; visuals that come below the roots afterwards are not managed.
    /// </summary>
    private void Collect()
    {
        var all = propRoots.Where(root => root.Alive).SelectMany(root => root.AllBelow<Visual>(inactiveToo: true));
        targets = [.. all.Where(StaysInPlace).Distinct()];
        originalForceOff = Array.ConvertAll(targets, target => target.IsHidden);
        initialized = true;
    }

    /// <summary>
    /// Leaves out what can move or be animated, for it may leave the house or be seen while the
    /// rest is hidden.
    /// </summary>
    private static bool StaysInPlace(Visual visual) => visual is not SkinnedVisual
        && visual.Above<Body>() == null && visual.Above<GarageZhiguliRig>() == null && visual.Above<DynamicDoorVisibility>() == null;

    private bool ShouldShow(Vector3 eye, bool previouslyVisible)
    {
        if (indoorVolume.Grown(previouslyVisible ? WallSlack : 0).Contains(eye)) return true;
        // An eye 2.6 m from an opening keeps shown props shown (limit 3) and hidden ones hidden
        // (limit 2.25). Max keeps the order right even if hideDistance is set the smaller.
        var limit = previouslyVisible ? MathF.Max(revealDistance, hideDistance) : revealDistance;
        foreach (var opening in openings)
            if (opening.DistanceTo(eye) <= limit) return true;
        return false;
    }

    private void SetVisible(bool show)
    {
        if (applied && show == visible) return;
        visible = show;
        applied = true;
        // A prop that has been moved out from under the roots is not hidden, but this is asked
        // only when the visibility switches.
        for (var i = 0; i < targets.Length; i++)
            targets[i].IfAlive?.IsHidden = originalForceOff[i] || !show && IsUnderRoot(targets[i].Object);
    }

    private bool IsUnderRoot(SceneObject prop)
    {
        foreach (var root in propRoots)
            if (root.Alive && prop.IsBelow(root)) return true;
        return false;
    }
}
