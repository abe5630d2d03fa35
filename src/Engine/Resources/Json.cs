using System.Text.Encodings.Web;
using System.Text.Json;

namespace Zumel.Engine;

/// <summary>Plain data as text: public fields, whatever the case of their names. What is missing keeps its default.</summary>
public static class Json
{
    private static readonly JsonSerializerOptions options = new()
    {
        IncludeFields = true, PropertyNameCaseInsensitive = true, IgnoreReadOnlyProperties = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    /// <summary>Null for a text that says nothing of this kind.</summary>
    public static T? Read<T>(string text)
    {
        try { return JsonSerializer.Deserialize<T>(text, options); }
        catch (JsonException) { return default; }
    }

    public static string Write<T>(T value) => JsonSerializer.Serialize(value, options);
    public static T Copy<T>(T value) => JsonSerializer.Deserialize<T>(Write(value), options)!;
}
