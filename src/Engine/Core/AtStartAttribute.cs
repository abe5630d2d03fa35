namespace Zumel.Engine;

public class AtStartAttribute : Attribute
{
    public bool AfterFirstScene { get; set; }
}
