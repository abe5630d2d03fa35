namespace Zumel.Engine;

public class Button : Control
{
    public Signal Clicked { get; internal set; } = new();
    public void Click() { }
}
