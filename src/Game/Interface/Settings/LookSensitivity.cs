using System.Globalization;

namespace Zumel.Interface;

/// <summary>How fast the view turns: the player's own setting, in steps of 0.05. It is saved when the hand rests.</summary>
public sealed class LookSensitivity
{
    public const float Least = 0.25f;
    public const float Most = 5;
    public const float Usual = 2;
    private const float StepsPerUnit = 20;
    private const float SaveDelay = 0.4f;       // s of real time after the last change
    private static readonly NumberFormatInfo written = new() { NumberDecimalSeparator = "," };

    private bool preferencesDirty;
    private double preferencesSaveAt;

    public float Value { get; private set; } = Math.Clamp(Prefs.Get(PauseMenu.SensitivityPreference, Usual), Least, Most);

    /// <summary>As "2,00", on every machine.</summary>
    public string Text => Value.ToString("0.00", written);

    public void Set(float value)
    {
        Value = MathF.Round(Math.Clamp(value, Least, Most) * StepsPerUnit, MidpointRounding.ToEven) / StepsPerUnit;
        Prefs.Set(PauseMenu.SensitivityPreference, Value);
        preferencesDirty = true;
        preferencesSaveAt = Time.RealNow + SaveDelay;
    }

    /// <summary>Called in every frame: saves a changed value once the slider rests.</summary>
    public void SaveWhenDue()
    {
        if (Time.RealNow >= preferencesSaveAt) Save();
    }

    public void Save()
    {
        if (preferencesDirty) Prefs.Save();
        preferencesDirty = false;
    }
}
