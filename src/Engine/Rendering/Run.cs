namespace Zumel.Engine;

/// <summary>Where a run of triangles lies among those of its mesh.</summary>
internal readonly record struct Run(int First, int Count);
