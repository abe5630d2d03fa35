/*
 * Hands vectors, turns and boxes to the physics library and back without arithmetic.
 */
using System.Runtime.CompilerServices;
using Jitter2.LinearMath;

namespace Zumel.Engine;

/// <summary>Our vectors and turns are the library's, bit by bit.</summary>
internal static class JitterMath
{
    /// <summary>
    /// BitCast throws when the sizes differ, so both types must keep the same size, and their
    /// components the same order.
    /// </summary>
    extension(Vector3 v) { public JVector J => Unsafe.BitCast<Vector3, JVector>(v); }
    extension(JVector v) { public Vector3 V => Unsafe.BitCast<JVector, Vector3>(v); }
    extension(Quaternion q) { public JQuaternion J => Unsafe.BitCast<Quaternion, JQuaternion>(q); }
    extension(JQuaternion q) { public Quaternion Q => Unsafe.BitCast<JQuaternion, Quaternion>(q); }
    extension(Bounds b) { public JBoundingBox J => new(b.Min.J, b.Max.J); }
    extension(JBoundingBox b) { public Bounds B => new() { Min = b.Min.V, Max = b.Max.V }; }
}
