namespace DynamicSnowSystem;

/// <summary>Snow that keeps the traces of what went through it.</summary>
public class SnowSurface : Component;
