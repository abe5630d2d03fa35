namespace Zumel.Banya;

/// <summary>The thermometer on the wall of the steam room: a red column, and its reading in figures.</summary>
public class BathThermometer : Component
{
    private const float Highest = 120;          // degrees Celsius

    private static readonly string[] readings = [.. Enumerable.Range(0, (int)Highest + 1).Select(degrees => $"{degrees}°")];

    public SceneObject? mercury;
    public Label? reading;
    public float temperatureCelsius = 20;

    public float TemperatureCelsius => temperatureCelsius;
    public SceneObject? Mercury => mercury;

    protected override void Enabled() => Apply();

    public void SetNormalizedTemperature(float value) => SetTemperatureCelsius(value * Highest);

    public void SetTemperatureCelsius(float value)
    {
        if (!float.IsFinite(value) || value == temperatureCelsius) return;
        temperatureCelsius = Math.Clamp(value, 0, Highest);
        Apply();
    }

    public void Apply()
    {
        reading?.Text = readings[(int)MathF.Round(temperatureCelsius)];
        if (!mercury.Alive) return;
        mercury.LocalScale = mercury.LocalScale with { Y = MathF.Max(0.0001f, temperatureCelsius / Highest) };
        mercury.IsEnabled = temperatureCelsius > 0;
    }
}
