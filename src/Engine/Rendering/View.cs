namespace Zumel.Engine;

/// <summary>What a camera, or the sun, looks at.</summary>
internal struct View
{
    public Matrix4x4 Clip;
    public Vector3 Eye;
    public int Layers;
    public float SmallestShare;                 // of the height of the picture: smaller things are left out
    public HashSet<Visual>? Hidden;

    public float Pixel;                         // what may differ unseen: metres at one metre's distance, or anywhere for the sun

    public bool IsCrowded;                      // with far more than the quality allows

    private Vector4 left;
    private Vector4 right;
    private Vector4 bottom;
    private Vector4 top;
    private Vector4 near;
    private Vector4 far;
    private float zoom;

    public View(in Matrix4x4 clip, Vector3 eye, int layers)
    {
        Clip = clip;
        Eye = eye;
        Layers = layers;
        var x = new Vector4(clip.M11, clip.M21, clip.M31, clip.M41);
        var y = new Vector4(clip.M12, clip.M22, clip.M32, clip.M42);
        var z = new Vector4(clip.M13, clip.M23, clip.M33, clip.M43);
        var w = new Vector4(clip.M14, clip.M24, clip.M34, clip.M44);
        left = w + x;
        right = w - x;
        bottom = w + y;
        top = w - y;
        near = w + z;
        far = w - z;
        zoom = y.AsVector3().Length();
    }

    public readonly bool Sees(in Bounds bounds)
    {
        var center = new Vector4(bounds.Center, 1);
        var half = bounds.Size / 2;
        return IsInside(left, center, half) && IsInside(right, center, half) && IsInside(bottom, center, half)
            && IsInside(top, center, half) && IsInside(near, center, half) && IsInside(far, center, half);
    }

    private static bool IsInside(Vector4 plane, Vector4 center, Vector3 half) =>
        Vector4.Dot(plane, center) + Vector3.Dot(Vector3.Abs(plane.AsVector3()), half) >= 0;

    public readonly float DifferenceAt(in Bounds bounds) => IsFlat ? Pixel : Pixel * Vector3.Distance(bounds.Closest(Eye), Eye);

    private readonly bool IsFlat => Clip.M34 == 0 && Clip.M14 == 0 && Clip.M24 == 0;      // no perspective

    /// <summary>How much of the picture's height it fills.</summary>
    public readonly float ShareOf(in Bounds bounds) =>
        bounds.Size.Length() / 2 * zoom / MathF.Max(0.1f, Vector3.Distance(bounds.Closest(Eye), Eye));
}
