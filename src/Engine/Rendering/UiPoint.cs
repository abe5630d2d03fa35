using System.Runtime.InteropServices;

namespace Zumel.Engine;

/// <summary>A corner of a triangle of the interface. Colours are as shown on the screen, not linear.</summary>
[StructLayout(LayoutKind.Sequential)]
internal record struct UiPoint(Vector2 At, Vector2 Uv, Color Color);
