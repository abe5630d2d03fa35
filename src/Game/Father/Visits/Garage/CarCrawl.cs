namespace Zumel.Leisure;

/// <summary>His way under the car and out again, on his back. There is no room for him, so the car's nose rides up on his belly.</summary>
internal sealed class CarCrawl(DadLeisureAI dad, GarageMotions motions, CarHandling handling)
{
    /// <summary>The figure's value that says how far the crawl has played. It runs backwards on his way out.</summary>
    public const string CrawlCycles = "GarageCrawlCycles";

    private const float LieSeconds = 2.8f;              // of the clips
    private const float RiseSeconds = 2.7f;
    private const float RisenShare = 0.75f;             // of that clip: he is on his feet
    private const float RiseFade = 0.45f;               // s
    private const float CycleLength = 0.83f;            // m that a push of each heel takes him

    // The underside, in the car's measure.
    private const float UndersideY = 0.31f;
    private const float BumperZ = -2.2f;
    private const float HalfWidth = 0.9f;
    private const float WedgeLength = 0.4f;             // before the bumper, where the nose begins to make way
    private const float SinkRate = 9;                   // per second
    private const float LeastLift = 0.02f;              // degrees

    private static readonly Vector3 rearAxle = new(0, 0.29f, 1.22f);

    private BurnSupportSkin[] skins = [];
    private float crawled;                              // share of the way under the car
    private float lift;                                 // degrees

    public bool HoldsHim { get; private set; }

    public Steps CrawlUnder()
    {
        HoldsHim = true;
        dad.Now(DadPhase.Entering, "Занимает место: ложится перед машиной");
        yield return Wait.For(dad.Body.Play("GarageLieDown", LieSeconds));
        dad.Body.LayCollider();
        skins = BurnSupportSkin.Of(dad.animator!);
        dad.Now(DadPhase.Entering, "Занимает место: задвигается под машину");
        handling.Sound("springs");
        yield return Wait.For(Crawl(1, dad.garageCrawlSeconds));
    }

    /// <summary>From wherever he is onto his feet.</summary>
    public Steps CrawlOut(float seconds)
    {
        if (crawled > 0)
        {
            Tell("Заканчивает занятие: выползает из-под машины");
            handling.Sound("springs");
            yield return Wait.For(Crawl(0, seconds));
        }
        Tell("Заканчивает занятие: встаёт перед машиной");
        var risen = dad.Body.Shown switch
        {
            "GarageGetUp" => dad.Body.Progress,
            "GarageLieDown" => RisenShare * (1 - Maths.Smooth(dad.Body.Progress / RisenShare)),
            _ => 0,
        };
        dad.Body.RestoreCollider();
        yield return Wait.For(dad.Body.Play("GarageGetUp", RiseSeconds, fade: RiseFade, from: risen * RiseSeconds));
        dad.Body.StandUp();
        HoldsHim = false;
    }

    /// <summary>Without a step, for when he is switched off.</summary>
    public void SetHimOutside()
    {
        if (!HoldsHim) return;
        dad.Body.PlaceBefore(motions.LiePlace, 0);
        HoldsHim = false;
        crawled = 0;
        Lift(0);
    }

    private void Tell(string status)
    {
        if (dad.Is(DadBusy.Garage)) dad.Now(DadPhase.Leaving, status);
    }

    private Steps Crawl(float goal, float seconds)
    {
        var outside = motions.LiePlace.Position;
        var under = motions.UnderPlace.Position;
        var start = crawled;
        var lastPush = -1;
        dad.Body.Trigger("GarageBackCrawl");
        return DadBody.Ease(seconds, share =>
        {
            crawled = Maths.Lerp(start, goal, share);
            dad.Object.Position = Vector3.Lerp(outside, under, crawled);
            var cycles = crawled * Vector3.Distance(outside, under) / CycleLength;
            dad.animator!.Set(CrawlCycles, cycles);
            if ((int)(2 * cycles) != lastPush) dad.Foley.Play("crawl");
            lastPush = (int)(2 * cycles);
        });
    }

    /// <summary>The nose rises at once with whatever is under it, and sinks on its springs.</summary>
    public void Pose()
    {
        if (crawled == 0 && lift == 0) return;
        var needed = crawled > 0 ? NeededLift() : 0;
        var sunk = Maths.Ease(lift, needed, SinkRate);
        Lift(MathF.Max(needed, sunk < LeastLift ? 0 : sunk));
    }

    private float NeededLift()
    {
        Matrix4x4.Invert(dad.garageCar!.Object.ToWorld, out var toCar);
        var slope = 0f;
        foreach (var skin in skins)
            foreach (var point in skin.Pose())
            {
                var local = Vector3.Transform(point, toCar);
                var before = MathF.Max(0, BumperZ - local.Z);
                if (before > WedgeLength || MathF.Abs(local.X) > HalfWidth) continue;
                slope = MathF.Max(slope, (local.Y - UndersideY - before) / (rearAxle.Z - local.Z));
            }
        return float.RadiansToDegrees(MathF.Atan(slope));
    }

    private void Lift(float degrees)
    {
        lift = degrees;
        if (dad.garageCar.IfAlive?.hoodHinge?.Parent is not { } chassis) return;
        chassis.LocalRotation = Rotation.Euler(degrees, 0, 0);
        chassis.LocalPosition = rearAxle - chassis.LocalRotation * rearAxle;
    }
}
