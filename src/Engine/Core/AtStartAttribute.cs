namespace Zumel.Engine;

/// <summary>A static method without parameters that runs once per game: before the first scene, or right after it stands.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class AtStartAttribute : Attribute
{
    public bool AfterFirstScene { get; set; }
}
