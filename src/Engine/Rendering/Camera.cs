namespace Zumel.Engine;

/// <summary>An eye. The enabled one with the highest order fills the screen; those with a target draw into it.</summary>
public class Camera : Component
{
    private static readonly List<Camera> all = [];

    /// <summary>The one that fills the screen.</summary>
    public static Camera? Main
    {
        get
        {
            Camera? main = null;
            foreach (var camera in all)
                if (camera.Target == null && (main == null || camera.Order > main.Order)) main = camera;
            return main;
        }
    }

    public static Items<Camera> All => new(all);

    [Copied] public int Order { get; set; }
    [Copied] public int Layers { get; set; } = -1;

    /// <summary>From top to bottom.</summary>
    [Copied] public float FieldOfView { get; set; } = 60;
    [Copied] public float Near { get; set; } = 0.05f;
    [Copied] public float Far { get; set; } = 400;

    /// <summary>What lies straight ahead is shown so far to the right of the picture's middle, in halves of its width.</summary>
    [Copied] public float Aside { get; set; }

    /// <summary>In place of the sky.</summary>
    [Copied] public Color? Background { get; set; }
    [Copied] public Texture? Target { get; set; }
    [Copied] public bool HasEffects { get; set; } = true;

    /// <summary>It leaves out what lies behind an <see cref="Occluder"/>.</summary>
    [Copied] public bool UsesOccluders { get; set; } = true;

    /// <summary>Not drawn by this camera.</summary>
    public HashSet<Visual> Hidden { get; } = [];

    public float Aspect => (float)Width / Math.Max(1, Height);

    private int Width => Target?.Width ?? Screen.Width;
    private int Height => Target?.Height ?? Screen.Height;
    private float Slope => MathF.Tan(Math.Clamp(FieldOfView, 1, 175) * MathF.PI / 360);

    internal override void Attach() => all.Add(this);
    internal override void Detach() => all.Remove(this);

    public Ray RayAt(Vector2 screen)
    {
        var share = new Vector2(screen.X / Math.Max(1, Width), screen.Y / Math.Max(1, Height)) * 2 - Vector2.One;
        var direction = Object.DirectionToWorld(new((share.X - Aside) * Slope * Aspect, share.Y * Slope, 1));
        return new(Object.Position, Vector3.Normalize(direction));
    }

    public Ray CenterRay() => new(Object.Position, Object.Forward);

    /// <summary>x and y in pixels from the lower left, z in metres ahead, negative behind.</summary>
    public Vector3 ToScreen(Vector3 world)
    {
        var seen = Object.DirectionToLocal(world - Object.Position);
        var depth = MathF.Max(MathF.Abs(seen.Z), 1e-5f) * Slope;
        return new((seen.X / (depth * Aspect) + Aside + 1) / 2 * Width, (seen.Y / depth + 1) / 2 * Height, seen.Z);
    }

    /// <summary>True if it would be in the picture now, were nothing before it.</summary>
    public bool Sees(in Bounds bounds) => new View(Clip, Object.Position, Layers).Sees(bounds);

    public void CopyFrom(Camera other)
    {
        Layers = other.Layers;
        FieldOfView = other.FieldOfView;
        Near = other.Near;
        Far = other.Far;
        Background = other.Background;
        HasEffects = other.HasEffects;
        Object.Place(other.Object.Position, other.Object.Rotation);
    }

    /// <summary>Half of the picture's width and height one metre ahead, and what turns its depth into metres.</summary>
    internal Vector4 Lens => new(Slope * Aspect, Slope, Nearest, 1 - Nearest / Farthest);

    private float Nearest => MathF.Max(Near, 0.001f);
    private float Farthest => MathF.Max(Far, Nearest + 0.01f);

    /// <summary>From the world to the picture. Depth runs from -1 to 1, as OpenGL has it.</summary>
    internal Matrix4x4 Clip
    {
        get
        {
            var near = Nearest;
            var far = Farthest;
            var lens = new Matrix4x4 { M11 = 1 / (Slope * Aspect), M22 = 1 / Slope, M31 = Aside, M33 = (far + near) / (far - near), M34 = 1, M43 = -2 * far * near / (far - near) };
            return Matrix4x4.CreateTranslation(-Object.Position) * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Object.Rotation)) * lens;
        }
    }
}
