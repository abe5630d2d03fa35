namespace Zumel.Engine;

public class UiStack : UiComponent
{
    public bool IsRow { get; set; }
    public bool FitsContent { get; set; }
    public float Gap { get; set; }
    public Vector4 Padding { get; set; }
}
