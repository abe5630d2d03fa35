namespace Zumel;

/// <summary>Lets a key press the on-screen button beside it.</summary>
public abstract class KeyButton(Key key) : Component
{
    public Button? button;

    protected override void Frame()
    {
        if (!ControllerInput.WasPressed(key)) return;
        button ??= Get<Button>();
        if (button is { IsActive: true, CanUse: true } && Input.Take(key)) button.Click();
    }
}

public class AButton() : KeyButton(Key.A);
public class DButton() : KeyButton(Key.D);
public class EButton() : KeyButton(Key.E);
public class Eskip() : KeyButton(Key.E);
public class FButton() : KeyButton(Key.F);
public class MouseButton1() : KeyButton(Key.MouseLeft);
public class RButton() : KeyButton(Key.R);
public class SButton() : KeyButton(Key.S);
