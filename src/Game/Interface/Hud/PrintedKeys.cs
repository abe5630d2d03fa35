namespace Zumel.Interface;

/// <summary>Keys on a label that stays: they are written anew when the player changes the letters of his keyboard.</summary>
public class PrintedKeys : UiComponent
{
    public string keys = "";

    private int layout = -1;

    protected override void LateFrame()
    {
        if (layout == Input.Layout) return;
        layout = Input.Layout;
        Need<Label>().Text = KeyCaps.Printed(keys);
    }
}
