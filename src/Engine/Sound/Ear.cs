namespace Zumel.Engine;

public class Ear : Component
{
}
