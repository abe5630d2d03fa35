namespace Zumel.Leisure;

/// <summary>What is seen and heard of the burn: flames and smoke at his seat, his scream, the splash and the hiss.</summary>
internal sealed class BurnFire(DadLeisureAI dad)
{
    private const int SplashFlakes = 65;
    private const float SplashHeight = 0.1f;            // m above the snow

    private static readonly Vector3 smokeOffset = new(0, -0.055f, -0.16f);      // m from the flames
    private static readonly Quaternion upwards = Rotation.Euler(-90, 0, 0);

    public void Light()
    {
        UpdateBurnEmitterPose();
        dad.bathBurnSmoke.IfAlive?.Play();
        dad.bathBurnFire.IfAlive?.Play();
        dad.Foley.Play("catch_fire");
        if (!dad.Voice.EventLine(dad.eventsVoice.burn)) dad.Voice.Scream(dad.bathBurnScream);
    }

    /// <summary>When he is out of words he screams on, until he lies in the snow.</summary>
    public void Update(BurnPhase phase)
    {
        UpdateBurnEmitterPose();
        if (phase < BurnPhase.Dive && !dad.Voice.IsSpeaking) dad.Voice.Scream(dad.bathBurnScream);
    }

    private void UpdateBurnEmitterPose()
    {
        if (dad.Body.Find(Bone.Hips) is not { } hips) return;
        var frame = BurnPose.BodyFrame(dad.Body);
        var seat = hips.Position + frame * dad.bathFireOffset;
        dad.bathBurnFire.IfAlive?.Object.Place(seat, upwards);
        dad.bathBurnSmoke.IfAlive?.Object.Place(seat + frame * smokeOffset, upwards);
    }

    public void Splash(Vector3 place)
    {
        dad.bathSnowSplash.IfAlive?.Object.Place(place + Vector3.Up * SplashHeight, upwards);
        dad.bathSnowSplash.IfAlive?.Emit(SplashFlakes);
        dad.Foley.Play("snow_hiss");
        dad.Voice.EventLine(dad.eventsVoice.snowDive);
    }

    public void StopBurnHeat(bool clearSmoke)
    {
        dad.bathBurnSmoke.IfAlive?.Stop(clearSmoke);
        dad.bathBurnFire.IfAlive?.Stop(clear: true);
        if (dad.Voice.Says(dad.bathBurnScream)) dad.Voice.Stop();
    }

    public void StopBurnEffects()
    {
        StopBurnHeat(clearSmoke: true);
        dad.bathSnowSplash.IfAlive?.Stop(clear: true);
    }
}
