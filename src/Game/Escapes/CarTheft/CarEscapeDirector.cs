namespace Zumel.Escape;

/// <summary>The theft of the father's car.</summary>
public class CarEscapeDirector : Component
{
    public BoxShape? garageArea;
}
