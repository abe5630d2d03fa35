/*
 * Sends the father to one garage task and shoots its clips from camera places chosen for each
 * part. Play picks UnderCar or Engine, and any other task goes to Music. The clips must be asked
 * for in the order he plays them, because the camera is moved in between.
 */
namespace Zumel.Tests.Pictures;

/// <summary>The father at his car, from where a boy would stand.</summary>
internal sealed class GarageStrip(DadGarageTask task) : Strip
{
    protected override void Play()
    {
        Begin(GameDifficulty.Ghost);
        SendToGarage(task);
        if (task == DadGarageTask.UnderCar) UnderCar();
        else if (task == DadGarageTask.Engine) Engine();
        else Music();
    }

    private void UnderCar()
    {
        Watch(new(38.5f, 2.4f, 4), new(45, 1.9f, -2));
        ShootAt("GarageGatesOpen", 0.6f);
        Watch(new(41.9f, 2.3f, -4.2f), new(45, 1, -7.4f), 60);
        ShootAt("GarageLieDown", 0.3f);
        ShootAt("GarageLieDown", 0.9f);
        // These count rounds of a repeating crawl: 1.2 is a fifth of the way into the second
        // round, and 2 is its end.
        foreach (var cycles in (float[])[0.6f, 1.2f, 2]) ShootAt("GarageBackCrawl", cycles);
        ShootAt("GarageUnderRepair", 0.2f);
        ShootAt("GarageUnderRepair", 0.58f);
        ShootAt("GarageGetUp", 0.4f);
    }

    private void Engine()
    {
        WatchFromTheFront();
        foreach (var share in (float[])[0.2f, 0.5f, 0.8f]) ShootAt("GarageHoodOpen", share);
        Watch(new(42.4f, 2.6f, -8.9f), new(45, 1.9f, -7.9f), 50);
        foreach (var share in (float[])[0.17f, 0.22f, 0.6f, 0.71f, 0.745f]) ShootAt("GarageEngineRepair", share);
        WatchFromTheFront();
        ShootAt("GarageHoodClose", 0.5f);

        // Shared so that the hood is seen opening and closing from the same place, with the closer
        // view of the repair in between.
        void WatchFromTheFront() => Watch(new(44.6f, 2.4f, -4.9f), new(43.6f, 2, -9.2f));
    }

    /// <summary>
    /// The camera is moved twice, once after he has reached for the door and again when he has got
    /// in.
    /// </summary>
    private void Music()
    {
        Watch(new(41.2f, 2.4f, -7.6f), new(43.2f, 1.8f, -11.8f));
        foreach (var share in (float[])[0.17f, 0.3f]) ShootAt("GarageDoorReach", share);
        Watch(new(41.1f, 2.4f, -14.2f), new(43.6f, 1.6f, -11.1f), 56);
        foreach (var share in (float[])[0.25f, 0.46f, 0.55f, 0.72f, 0.95f]) ShootAt("GarageCarEnter", share);
        Watch(new(41.4f, 2.3f, -11), new(44.4f, 1.7f, -11.5f));
        ShootAt("GarageMusicRelax", 0.1f);
        ShootAt("GarageMusicRelax", 0.56f);
    }
}
