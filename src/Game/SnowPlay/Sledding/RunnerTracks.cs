namespace Zumel.HillSledding;

/// <summary>The two lines that a sled leaves in the snow.</summary>
public class RunnerTracks : Component
{
    private const float HalfWidth = 0.17f;      // m from the sled's middle to each runner, times its scale
    private const float Piece = 0.4f;           // m of a line that is drawn at once
    private const float Jump = 4;               // m: it was put elsewhere
    private const float Lifted = 0.3f;          // m over the ground

    private Vector3 last;

    protected override void Enabled() => last = Object.Position;

    protected override void LateFrame()
    {
        var place = Object.Position;
        var way = (place - last).Flat;
        if (way.Length() < Piece) return;

        var runner = Vector3.Cross(Vector3.Up, way.Normalized) * (HalfWidth * Object.WorldScale.X);
        if (way.Length() < Jump && TerrainSurface.IsNear(place, Lifted))
        {
            Footprints.Ride(last + runner, place + runner);
            Footprints.Ride(last - runner, place - runner);
        }
        last = place;
    }
}
