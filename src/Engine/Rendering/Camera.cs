namespace Zumel.Engine;

public class Camera : Component
{
    public static Camera? Main { get; internal set; } = default!;
    public static Items<Camera> All { get; internal set; } = new();
    public int Order { get; set; }
    public int Layers { get; set; } = -1;
    public float FieldOfView { get; set; } = 60;
    public float Near { get; set; } = 0.05f;
    public float Far { get; set; } = 400;
    public Color? Background { get; set; } = default!;
    public Texture? Target { get; set; } = default!;
    public bool HasEffects { get; set; } = true;
    public float Aspect { get; internal set; }
    public HashSet<Visual> Hidden { get; internal set; } = new();
    public Ray RayAt(Vector2 screen) { return default!; }
    public Ray CenterRay() { return default!; }
    public Vector3 ToScreen(Vector3 world) { return default!; }
    public void CopyFrom(Camera other) { }
}
