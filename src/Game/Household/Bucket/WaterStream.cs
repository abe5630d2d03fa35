namespace Zumel.Inventory;

/// <summary>Water on its way from a bucket: a jet along the arc of its fall, drops around the jet, and splashes where it lands.</summary>
public class WaterStream : Component
{
    /// <summary>How a stream looks. Metres and seconds; a range is least and most.</summary>
    public sealed class Look
    {
        public bool IsFromHand;                 // then nothing in the world hides it, as nothing hides the bucket
        public Curve Width = new();             // from the spout to the landing point
        public float Speed;
        public (float Min, float Max) FlightSeconds;

        public float DropsPerSecond;
        public float DropSpread;
        public float DropScatter;               // m/s
        public float DropLingers;
        public (float Min, float Max) DropSize;

        public float SplashesFrom;
        public int FirstSplash;
        public float SplashesPerSecond;
        public float SplashSpread;
        public float SplashLift;
        public float SplashOutwards;            // m/s
        public (float Min, float Max) SplashUpwards;
        public (float Min, float Max) SplashSize;
        public (float Min, float Max) SplashLife;
    }

    private const int PointsInside = 2;         // of the jet, before it runs over the rim
    private const float FadeInSeconds = 0.08f;
    private const float FadeOutSeconds = 0.12f;

    private static readonly Color dropColor = new(0.94f, 0.97f, 1, 0.55f);
    private static readonly Color splashColor = new(0.94f, 0.97f, 1, 0.6f);

    public Particles drops = null!;
    public LineVisual jet = null!;

    private readonly Dice dice = new(0);        // its own: what is only seen changes nothing in the game
    private Look look = new();
    private float dropsDue;
    private float splashesDue;
    private bool hasLanded;

    public void Begin(Look how)
    {
        look = how;
        dropsDue = 0;
        splashesDue = 0;
        hasLanded = false;
        jet.Width = look.Width;
        jet.Materials[0].IsInHand = look.IsFromHand;
    }

    /// <summary>One frame of a stream that has run for <paramref name="elapsed"/> of its <paramref name="duration"/> seconds.</summary>
    /// <param name="inside">The bucket: there the water comes from, before it runs over the rim at the spout.</param>
    public void Flow(Vector3 inside, Vector3 spout, Vector3 landing, float elapsed, float duration)
    {
        var flight = Math.Clamp(Vector3.Distance(spout, landing) / look.Speed, look.FlightSeconds.Min, look.FlightSeconds.Max);
        var velocity = (landing - spout) / flight - Physics.Gravity * (flight / 2);

        var swell = Math.Clamp(elapsed / FadeInSeconds, 0, 1) * Math.Clamp((duration - elapsed) / FadeOutSeconds, 0, 1);
        jet.IsEnabled = true;
        jet.Own.Set("_Swell", swell);
        for (var i = 0; i < PointsInside; i++) jet.Points[i] = Vector3.Lerp(inside, spout, (float)i / PointsInside);
        for (var i = PointsInside; i < jet.Count; i++)
            jet.Points[i] = Fall(spout, velocity, flight * (i - PointsInside) / (jet.Count - 1 - PointsInside));
        jet.Changed();

        for (dropsDue += look.DropsPerSecond * Time.Delta; dropsDue >= 1; dropsDue--) Drop(spout, velocity, flight);
        if (elapsed < look.SplashesFrom) return;
        if (!hasLanded) splashesDue += look.FirstSplash;
        hasLanded = true;
        for (splashesDue += look.SplashesPerSecond * Time.Delta; splashesDue >= 1; splashesDue--) Splash(landing);
    }

    /// <summary>The drops that are in the air fall on.</summary>
    public void End() => jet.IfAlive?.IsEnabled = false;

    private void Drop(Vector3 spout, Vector3 velocity, float flight)
    {
        var age = dice.Range(0, Time.Delta);    // born some time during the frame, or they would fly in bunches
        velocity += dice.InSphere() * look.DropScatter;
        drops.Emit(new Particle
        {
            Position = Fall(spout + dice.InSphere() * look.DropSpread, velocity, age),
            Velocity = velocity + Physics.Gravity * age,
            Age = age,
            Life = flight + look.DropLingers,
            Size = Pick(look.DropSize),
            Color = dropColor,
        });
    }

    private void Splash(Vector3 landing)
    {
        var disc = dice.InDisc();
        var outwards = new Vector3(disc.X, 0, disc.Y);
        drops.Emit(new Particle
        {
            Position = landing + outwards * look.SplashSpread + Vector3.Up * look.SplashLift,
            Velocity = outwards * look.SplashOutwards + Vector3.Up * Pick(look.SplashUpwards),
            Life = Pick(look.SplashLife),
            Size = Pick(look.SplashSize),
            Color = splashColor,
        });
    }

    private static Vector3 Fall(Vector3 from, Vector3 velocity, float seconds) =>
        from + velocity * seconds + Physics.Gravity * (seconds * seconds / 2);

    private float Pick((float Min, float Max) range) => dice.Range(range.Min, range.Max);
}
