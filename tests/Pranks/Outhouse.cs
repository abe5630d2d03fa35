namespace Zumel.Tests;

/// <summary>The boy in the outhouse.</summary>
internal static class Outhouse
{
    public static readonly Vector3 Inside = new(-29.6f, 0.2f, -44.2f);

    public static FrozenToiletSeat Seat => Scenes.Find<FrozenToiletSeat>()!;
    public static Vector3 Hole => Scenes.Find<ToiletPoopSource>()!.Object.Position;
    public static Vector3 Rim => Hole + Vector3.Forward * 0.28f;
    public static PoopClothingStains Stains => Scenes.Find<PoopClothingStains>()!;
    public static List<SkinnedVisual> Marks => Stains.AllBelow<SkinnedVisual>().FindAll(skin => skin.Name.StartsWith("Poop cloth mark"));

    /// <summary>On his belly, from the front, without a throw.</summary>
    public static bool Soil(DadLeisureAI dad, float aside = 0, float height = 1.7f) => dad.ReceivePoop(
        dad.Object.PointToWorld(new(aside, height, 0.7f)), -dad.Body.Forward * 15, Controller.instance!.Object);
}
