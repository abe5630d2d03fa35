namespace Zumel.Inventory;

/// <summary>A thin sheet of water that spreads over a block of snow and is gone as the block freezes.</summary>
public class BucketWaterPuddleSurface : Component
{
    private const float ShortestSeconds = 0.5f;
    private const float AppearShare = 0.08f;    // of its life
    private const float SpreadShare = 0.62f;    // of its life
    private const float MostOpacity = 0.38f;
    private const float BeyondSheet = 0.08f;    // m that the water's edge runs past the farthest corner

    private MeshVisual? surface;
    private double started;
    private float seconds;

    public float Spread => Maths.Smooth(Age / SpreadShare);

    private float Age => Time.Since(started) / seconds;

    /// <param name="geometry">In the world's coordinates.</param>
    public void Initialize(Mesh geometry, Material material, Vector3 point, float lifetime)
    {
        started = Time.Now;
        seconds = MathF.Max(lifetime, ShortestSeconds);
        var radius = geometry.Points.Max(corner => (corner - point).Flat.Length());
        surface = Object.Add(new MeshVisual { Mesh = geometry, Materials = [material], CastsShadow = false, GetsShadow = false });
        surface.Own.Set("_Impact", new Vector4(point.X, point.Z, radius + BeyondSheet, 0));
        Frame();
        Object.Destroy(after: seconds);
    }

    protected override void Frame()
    {
        surface?.Own.Set("_Spread", Spread);
        surface?.Own.Set("_Opacity", MostOpacity * Maths.Smooth(Age / AppearShare) * (1 - Maths.Smooth(Age)));
    }
}
