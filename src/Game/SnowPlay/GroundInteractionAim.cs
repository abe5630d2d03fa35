using Zumel.Winter;

namespace Zumel.Snowballs;

/// <summary>Looks for the ground before the eye with a fan of four rays.</summary>
public static class GroundInteractionAim
{
    public const int RayCount = 4;
    public const float MaxUp = 0.342f;          // no ground is sought when the eye looks up further than this

    public static bool Cast(SceneObject? eye, SceneObject? owner, Hit[] hits, float reach, int sample, out Hit hit) { hit = default; return false; }
    public static bool Snow(SceneObject? eye, SceneObject? owner, Hit[] hits, float reach, float minNormal, DaruzSnow? snow, out Hit hit) { hit = default; return false; }
}
