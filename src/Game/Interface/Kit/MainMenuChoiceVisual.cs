namespace Zumel.Interface;

/// <summary>How a choice looks when it is the chosen one: dark letters on a plank lit like honey.</summary>
public class MainMenuChoiceVisual : Component
{
    private static readonly Color chosen = new(0.075f, 0.08f, 0.085f);

    public Graphic? selectedPlate;
    public Label? label;
    public Graphic? icon;

    public void SetSelected(bool selected)
    {
        selectedPlate.IfAlive?.Object.IsEnabled = selected;
        if (!label.Alive) return;
        label.IsBold = selected;
        var color = selected ? chosen : WoodenButton.Cream;
        icon?.Color = color;
        if (Get<MenuPressButton>() is { } button) button.SetRestColor(color);
        else label.Color = color;
    }
}
