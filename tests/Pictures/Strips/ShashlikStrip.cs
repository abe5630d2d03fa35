/*
 * Starts the meal directly and shoots it at chosen moments of the father's animations. These are
 * listed in the order in which he plays them, and the camera is moved before each new place comes
 * into use.
 */
namespace Zumel.Tests.Pictures;

/// <summary>He takes a skewer, carries it to the gazebo, eats it and throws it away.</summary>
internal sealed class ShashlikStrip : Strip
{
    protected override void Play()
    {
        Begin(GameDifficulty.Ghost);
        Meals.GrillShashlik();
        PutFatherInTheYard(new(28, 0, -21));
        Dad.TestSkewer();
        Watch(new(35.4f, 2.5f, -15.4f), new(33, 1.9f, -17.5f));
        ShootAt("ShashlikPickup", 0.44f);
        ShootAt("ShashlikPickup", 0.52f);
        ShootAt("ShashlikPickup", 0.8f);
        Watch(new(38.6f, 2.3f, -17.9f), new(39.4f, 1.5f, -21), 56);
        ShootAt("ShashlikSit", 0.1f);
        ShootAt("ShashlikSit", 0.95f);
        Watch(new(37.2f, 2.4f, -20.4f), new(40, 2, -21), 44);
        // Only bites 0, 2 and 4 are shown.
        ShootAt("ShashlikBite0", 0.45f);
        ShootAt("ShashlikBite2", 0.78f);
        ShootAt("ShashlikBite4", 0.45f);
        ShootAt("ShashlikDiscard", 0.66f);
    }
}
