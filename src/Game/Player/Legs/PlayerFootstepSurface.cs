namespace Zumel;

/// <summary>Says outright what the ground on this object and below it is.</summary>
public class PlayerFootstepSurface : Component
{
    public PlayerSurfaceKind surface = PlayerSurfaceKind.Wood;

    public PlayerSurfaceKind Surface => surface;
}
