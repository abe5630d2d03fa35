namespace Zumel.Engine;

/// <summary>One version of a mesh: its own corners, and by material the triangles, whose numbers count from the first of these corners.</summary>
/// <param name="Cell">Metres: the size of the details that it may have lost. 0 for the full mesh.</param>
internal sealed record DetailLevel(float Cell, Corner[] Corners, int[][] Faces);
