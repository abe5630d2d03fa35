namespace Zumel.Engine;

/// <summary>Hands pointers to the controls, lays canvases out and draws them.</summary>
internal sealed class InterfaceService : Service
{
}
