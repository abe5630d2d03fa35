using System.Globalization;

namespace Zumel.Interface;

/// <summary>How fast the view turns: the player's own setting, in steps of 0.05. It is saved when the hand rests.</summary>
public sealed class LookSensitivity
{
    public const string Preference = "sens";
    private const float Least = 0.25f, Most = 5, Usual = 2, StepsPerUnit = 20;
    private const float SaveDelay = 0.4f;       // s of real time after the last change
    private static readonly NumberFormatInfo written = new() { NumberDecimalSeparator = "," };

    private double saveAt = double.PositiveInfinity;

    public float Value { get; private set; } = Math.Clamp(Prefs.Get(Preference, Usual), Least, Most);

    /// <summary>As "2,00", on every machine.</summary>
    public string Text => Value.ToString("0.00", written);

    public void Set(float value)
    {
        Value = MathF.Round(Math.Clamp(value, Least, Most) * StepsPerUnit, MidpointRounding.ToEven) / StepsPerUnit;
        Prefs.Set(Preference, Value);
        saveAt = Time.RealNow + SaveDelay;
    }

    /// <summary>Every frame.</summary>
    public void Update()
    {
        if (Time.RealNow >= saveAt) Save();
    }

    public void Save()
    {
        if (double.IsPositiveInfinity(saveAt)) return;
        saveAt = double.PositiveInfinity;
        Prefs.Save();
    }
}
