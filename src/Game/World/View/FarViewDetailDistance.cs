namespace Zumel.Rendering;

/// <summary>On Low, leaves out small things that are far off.</summary>
[Order(FrameOrder.HiddenRooms)]
public class FarViewDetailDistance : Component
{
    private const float Slack = 3;              // m farther until what is shown goes, so that nothing flickers
    private const float Cut = 1;                // m: so far nobody walks between two checks

    public Visual[] targets = [];
    public float lowDistance = 35;              // m

    private bool[]? original;                   // which were hidden anyway
    private double next;
    private Vector3 checkedFrom;

    public int Count => targets.Length;

    public void Configure(Visual[] details, float distance)
    {
        ReleasePreview();
        targets = details;
        lowDistance = distance;
    }

    /// <summary>Gives every target back as it was found.</summary>
    public void ReleasePreview()
    {
        Restore();
        original = null;
    }

    public void QualityChanged(bool low)
    {
        next = 0;
        if (!low) Restore();
    }

    protected override void Enabled()
    {
        Collect();
        FarViewQuality.Changed.Add(QualityChanged);
    }

    // After a cut, nothing near may come only with the next check.
    protected override void LateFrame()
    {
        var eye = Camera.Main?.Object.Position ?? checkedFrom;
        var isCut = Vector3.Distance(eye, checkedFrom) > Cut;
        if (Time.RealNow < next && !isCut) return;
        next = Time.RealNow + FarViewQuality.CheckSeconds;
        checkedFrom = eye;
        Collect();
        for (var i = 0; i < targets.Length; i++)
        {
            if (targets[i] is not { Alive: true } target) continue;
            var limit = target.IsHidden ? lowDistance : lowDistance + Slack;
            var isFar = FarViewQuality.IsLow && target.Bounds.DistanceTo(eye) > limit;
            target.IsHidden = original![i] || isFar;
        }
    }

    protected override void Disabled()
    {
        FarViewQuality.Changed.Remove(QualityChanged);
        ReleasePreview();
    }

    private void Collect()
    {
        if (original?.Length == targets.Length) return;
        targets = Array.FindAll(targets, target => target.Alive && target.Above<DynamicDoorVisibility>() == null);
        original = Array.ConvertAll(targets, target => target.IsHidden);
    }

    private void Restore()
    {
        if (original?.Length != targets.Length) return;
        for (var i = 0; i < targets.Length; i++) targets[i].IfAlive?.IsHidden = original[i];
    }
}
