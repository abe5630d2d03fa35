namespace Zumel.Engine;

/// <summary>Clips everything below it to its rectangle.</summary>
public class UiMask : UiComponent;
