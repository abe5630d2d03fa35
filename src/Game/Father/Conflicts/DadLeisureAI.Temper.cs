namespace Zumel.Leisure;

/// <summary>How he hunts and what he notices, and the ways by which others make him angry.</summary>
public partial class DadLeisureAI
{
    // The difficulty scales these once, as the scene starts.
    public float neutralPursuitSpeedRatio = 0.62f, furiousPursuitSpeedRatio = 0.96f;               // shares of the boy's top speed
    public float aggressionSeconds = 15, maximumAggressionSeconds = 30, calmSearchSeconds = 2.5f, furiousSearchSeconds = 22, overheatedChaseSeconds = 30;
    public float calmPlayerNoticeRange = 16, furiousPlayerNoticeRange = 26;                        // metres
    public float moodRecognitionSeconds = 0.15f;
    public float catchBreathSeconds = 3, breathAfterRunning = 2;
    public float bootThrowCooldown = 15, bootThrowSeconds = 1.35f;
    public float bootMinimumDistance = 6, bootMaximumDistance = 22;
    public float huntEnterMood = 40, huntExitMood = 40;

    public DadPhraseBank slapPhrases = new(VoiceStyle.Shout);
    public SoundClip? slapImpactSound, bootHitSound;
    public SceneObject? thrownBootTemplate;

    internal DadSenses Senses => field ??= new(this);
    internal DadAnger Anger => field ??= new(this);
    internal DadChase Chase => field ??= new(this);
    internal PursuitGround Ground => field ??= new(this);
    internal SnowmanWatch SnowmanWatch => field ??= new(this);
    internal MoodPursuit MoodPursuit => field ??= new(this);
    internal PathWorkTruce Truce => field ??= new(this);
    internal ThrownHits Hits => field ??= new(this);
    internal BootThrow Boots => field ??= new(this);
    internal DadBreath Breath => field ??= new(this);
    internal SlapCapture Slap => field ??= new(this);

    public bool aggressive => Anger.IsAngry;
    public bool aggressionBusy => Busy is DadBusy.Anger or DadBusy.Knockdown;
    public bool slapSequenceActive => Phase == DadPhase.Slapping;
    public bool IsSlapping => slapSequenceActive;

    /// <summary>Hot on the trail, even when something holds him up; not while he searches.</summary>
    public bool IsPursuingPlayer => Anger.IsAngry && Phase is DadPhase.Chasing or DadPhase.Throwing or DadPhase.Slipping or DadPhase.Knocked;

    public bool lastImpactStaggered => Hits.HasLanded;
    public float AggressionSecondsLeft => Anger.SecondsLeft;
    public bool IsThrowingBoot => Boots.IsThrowing;
    public float BootCooldownLeft => Boots.CooldownLeft;
    public DadBootProjectile? ActiveBoot => Boots.Thrown;
    public bool CanReactToMischief => Anger.CanReact;
    public PlayerSurfaceKind PursuitSurface => Ground.Surface;

    /// <summary>The point he looks from.</summary>
    public Vector3 CarLookPoint => Senses.Eye;

    /// <summary>A boy in a hiding place is never seen.</summary>
    public bool SeesMischiefPoint(Vector3 point, SceneObject? subject, float range, bool requireFacing, bool difficultyAdjusted) =>
        Senses.Sees(point, subject, range, requireFacing, difficultyAdjusted);

    /// <summary>The one way to make him angry; false when he can't be angered now.</summary>
    public bool ReceiveProvocation(SceneObject? thrower, DadPhraseBank? response = null, bool playResponse = true) =>
        Anger.Provoke(thrower, response, playResponse);

    public bool ReceiveThrownImpact(float power, float chance, bool knockDown, float staggerSeconds, float downSeconds, Vector3 direction, SceneObject? thrower) =>
        Hits.Receive(power, chance, knockDown, staggerSeconds, downSeconds, direction, thrower);

    public void ReceiveSnowball(SceneObject? thrower)
    {
        var direction = thrower.Alive ? Object.Position - thrower.Position : Object.Forward;
        if (ReceiveThrownImpact(1, 0.3f, false, 0.65f, 3, direction, thrower)) AchievementProgressManager.RecordFlag("snow_hit");
    }

    public void ReceivePoop(Vector3 point, Vector3 velocity, SceneObject? thrower) => ReceiveProvocation(thrower);

    /// <summary>A bucket of water.</summary>
    public bool ReceiveWater(SceneObject? thrower)
    {
        if (!ReceiveProvocation(thrower, eventsVoice.water)) return false;
        Mood.Report(MoodEventKind.WaterSplash);
        return true;
    }

    /// <summary>The first prank ends the peace of the opening.</summary>
    public void OnDeliberatePrank()
    {
        if (DifficultyManager.PlayerThreatsAllowed && !SandboxDirector.ProtectsPlayer) Opening.openingProvoked = true;
    }

    /// <summary>True when he takes the clearing as a peace offering in the middle of a chase.</summary>
    public bool TryObserveChaseShovelBlock(DaruzSnow snow, int block, Vector3 point, Controller? player) => Truce.Observe(snow, block, player);
}
