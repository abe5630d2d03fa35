namespace Zumel.Survival;

/// <summary>The flight of a prank item from the boy's hand into the soup: it tumbles, shrinks to fit and sinks.</summary>
internal sealed class SoupToss
{
    private const float SecondsPerMetre = 0.23f;
    private const float ShortestSeconds = 0.44f;
    private const float LongestSeconds = 0.7f;
    private const float LargestSize = 0.28f;    // m across, as it lands
    private const float SinksFrom = 0.89f;      // of the flight
    private const float SinkDepth = 0.09f;      // m
    private const float TumbleDegrees = 235;

    private static readonly Vector3 tumbleAxis = new Vector3(0.9f, 0.25f, 0.4f).Normalized;

    private readonly SceneObject flight = Scenes.Active.Create("Бросок в борщ");
    private readonly Vector3 start;
    private readonly Vector3 target;
    private readonly float finalScale;

    /// <param name="inHand">The item's model as he holds it: the flying one starts in its place.</param>
    public SoupToss(string itemId, SceneObject inHand, Vector3 target)
    {
        var model = Resources.Load<SceneObject>("models/" + itemId)!.Spawn(inHand.Position, inHand.Rotation);
        model.LocalScale = inHand.WorldScale;
        var bounds = model.Below<Visual>()!.Bounds;
        start = bounds.Center;
        flight.Position = start;
        model.SetParent(flight);

        this.target = target;
        finalScale = MathF.Min(1, LargestSize / bounds.Size.Length());
        Seconds = Math.Clamp(Vector3.Distance(start, target) * SecondsPerMetre, ShortestSeconds, LongestSeconds);
    }

    public float Seconds { get; }

    public Steps Fly()
    {
        try
        {
            for (var elapsed = 0f; elapsed < Seconds; elapsed += Time.Delta)
            {
                var share = elapsed / Seconds;
                var sunk = Maths.Smooth(Maths.Unlerp(SinksFrom, 1, share));
                var arc = -Physics.Gravity.Y / 2 * Seconds * Seconds * share * (1 - share);
                flight.Position = Vector3.Lerp(start, target, share) + Vector3.Up * (arc - SinkDepth * sunk);
                flight.Rotation = Rotation.About(tumbleAxis, TumbleDegrees * share);
                flight.LocalScale = new((1 - sunk) * Maths.Lerp(1, finalScale, Maths.Smooth(2 * share)));
                yield return Wait.Frame;
            }
        }
        finally
        {
            flight.Destroy();
        }
    }
}
