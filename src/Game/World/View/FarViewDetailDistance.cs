namespace Zumel.Rendering;

/// <summary>On Low, leaves out small things that are far off.</summary>
public class FarViewDetailDistance : Component
{
    private const float Slack = 3;              // m farther until what is shown goes, so that nothing flickers

    public Visual[] targets = [];
    public float lowDistance = 35;              // m

    private bool[]? original;                   // which were hidden anyway
    private double next;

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

    protected override void LateFrame()
    {
        if (Time.RealNow < next) return;
        next = Time.RealNow + FarViewQuality.CheckSeconds;
        Collect();
        var view = FarViewQuality.IsLow ? Camera.Main : null;
        for (var i = 0; i < targets.Length; i++)
        {
            if (targets[i] is not { Alive: true } target) continue;
            var limit = target.IsHidden ? lowDistance : lowDistance + Slack;
            var isFar = view != null && target.Bounds.DistanceTo(view.Object.Position) > limit;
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
