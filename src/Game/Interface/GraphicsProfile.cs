namespace Zumel.Interface;

/// <summary>One of the four qualities to choose from.</summary>
public record GraphicsProfile(string label, string description, QualitySettings settings);
