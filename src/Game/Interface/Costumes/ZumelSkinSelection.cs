namespace Zumel.Interface;

/// <summary>The costume that the player has chosen for the father.</summary>
public static class ZumelSkinSelection
{
    public const string PreferenceKey = "Zumel.SelectedCostume.v1";

    public static ZumelSkin Selected => (ZumelSkin)Clamped(Prefs.Get(PreferenceKey, 0));

    public static void Select(ZumelSkin skin)
    {
        Prefs.Set(PreferenceKey, Clamped((int)skin));
        Prefs.Save();
    }

    private static int Clamped(int number) => Math.Clamp(number, (int)ZumelSkin.Original, (int)ZumelSkin.Santa);
}
