namespace Zumel.Tests;

/// <summary>Snowmen without the work of rolling them.</summary>
internal static class Snowmen
{
    public const float Diameter = 1.4167f;

    public static SnowmanSite Build(Vector3 place, float yaw = 0)
    {
        var work = Controller.instance!.Need<SnowmanActivity>();
        var site = work.sitePrefab!.Object.Spawn(Ground.Under(place, Plan.Estate), Rotation.Euler(0, yaw, 0)).Need<SnowmanSite>();
        site.balls = 3;
        site.carrots = 1;
        site.branches = 2;
        site.Initialize(Diameter, null);
        return site;
    }

    public static LivingSnowmanAnimation Spawn(Vector3 place)
    {
        var snowman = LivingSnowmanObjects.Template().Object.Spawn(place, Quaternion.Identity);
        snowman.LocalScale *= SnowmanSpellReceiver.ScaleForDiameter(snowman, Diameter);
        return snowman.Need<LivingSnowmanAnimation>();
    }

    /// <summary>One who belongs to the boy.</summary>
    public static LivingSnowmanCompanion Wake(Vector3 place)
    {
        var snowman = Spawn(place).Object.Add<LivingSnowmanCompanion>();
        snowman.Initialize(Controller.instance, null);
        return snowman;
    }
}
