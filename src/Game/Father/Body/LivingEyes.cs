namespace Zumel.Leisure;

/// <summary>For a figure whose face nobody else moves: he blinks, and his eyes follow whoever comes near.</summary>
internal sealed class LivingEyes : Component
{
    private const float SeenWithin = 25;        // m from the camera: beyond that his eyes are a few dots
    private const float LooksWithin = 12;       // m

    private Eyes eyes = null!;

    /// <summary>While he threatens, he does not blink.</summary>
    public bool Stares { get; set; }

    protected override void Created() => eyes = new(Object.Below<Skeleton>(inactiveToo: true));

    protected override void LateFrame()
    {
        if (Camera.Main?.Object.Position is not { } camera) return;
        var distance = Vector3.Distance(camera, Object.Position);
        if (distance < SeenWithin) eyes.Show(distance < LooksWithin ? camera : null, stares: Stares);
    }
}
