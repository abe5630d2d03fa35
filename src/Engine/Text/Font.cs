namespace Zumel.Engine;

public class Font : Asset
{
}
