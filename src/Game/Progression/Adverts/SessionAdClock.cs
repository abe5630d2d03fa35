namespace Zumel.Progression;

/// <summary>Says when a break during play is due, and counts down to it. All times are seconds of play.</summary>
public sealed class SessionAdClock
{
    public const double Warning = 5;
    private const double Calm = 1;              // with free hands before a countdown begins
    private const double Grace = 2;             // at its end, for the hands to come free
    private const double RetryAfterCountdown = 60;
    private const double RetryWithoutAdvert = 5;
    private const double LastMoment = 0.000001;

    private double elapsed;
    private double remaining;                   // of the countdown; 0 while there is none
    private double retry;
    private double stable;                      // for which his hands have been free
    private double delayed;                     // of the grace
    private int lastBreak;

    /// <summary>The seconds to show; 0 for the advert itself; -1 for nothing.</summary>
    public int Tick(double dt, double interval, int breaks, bool playing, bool safe, Func<bool> ready, bool handsFree)
    {
        if (interval <= 0 || breaks != lastBreak)
        {
            Cancel();
            lastBreak = breaks;
            elapsed = 0;
            retry = 0;
            return -1;
        }
        if (!playing) return Cancel();
        elapsed += dt;
        retry -= dt;
        if (!safe) return Cancel();
        if (remaining > 0) return CountDown(dt, handsFree);

        stable = handsFree ? stable + dt : 0;
        if (elapsed < interval - Warning || stable < Calm || retry > 0) return -1;
        if (!ready())
        {
            retry = RetryWithoutAdvert;
            return -1;
        }
        remaining = Warning;
        return (int)Warning;
    }

    private int CountDown(double dt, bool handsFree)
    {
        if (remaining - dt > LastMoment)
        {
            remaining -= dt;
            return (int)Math.Ceiling(remaining);
        }
        if (!handsFree && delayed < Grace)
        {
            delayed += dt;
            remaining = LastMoment;
            return 1;
        }
        Cancel();
        return handsFree ? 0 : -1;
    }

    private int Cancel()
    {
        if (remaining > 0) retry = RetryAfterCountdown;
        remaining = 0;
        stable = 0;
        delayed = 0;
        return -1;
    }
}
