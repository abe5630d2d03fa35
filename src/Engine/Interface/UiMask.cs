namespace Zumel.Engine;

public class UiMask : UiComponent
{
}
