using Zumel.Winter;

namespace Zumel.Snowballs;

/// <summary>A snowball in flight. It bursts on the first thing it touches.</summary>
public class SnowballProjectile : Component
{
    public const float SniperDistance = 15;

    public SceneObject? impactPrefab;
    public float flightLifetime = 12;

    public static int ImpactCount { get; private set; }
    public bool IsFlying => false;

    public void Launch(Vector3 velocity, Shape[] actorColliders, DaruzSnow? snow, SoundClip? impactSound, float volume) { }
    public void Break(Vector3 point, Vector3 normal) { }
}
