namespace Zumel.Engine;

public class LineVisual : Visual
{
    public Vector3[] Points { get; set; } = default!;
    public int Count { get; set; }
    public float StartWidth { get; set; }
    public float EndWidth { get; set; }
    public Curve? Width { get; set; } = default!;
    public Color StartColor { get; set; }
    public Color EndColor { get; set; }
    public bool InWorld { get; set; } = true;
    public bool IsTiled { get; set; }
    public void Changed() { }
}
