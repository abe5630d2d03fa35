namespace Zumel.Engine;

public class Toggle : Chooser<bool>
{
    public Graphic? Check { get; set; } = default!;
}
