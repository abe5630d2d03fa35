namespace Zumel.Leisure;

/// <summary>The towel that he calls for in the bath house.</summary>
public class CareTowel : Component
{
    public SceneObject? home;

    public void ReturnHome()
    {
        if (home.Alive) LentItem.PutBack(Need<InventoryItem>(), home);
    }
}
