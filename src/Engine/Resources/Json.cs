using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Zumel.Engine;

/// <summary>Data classes as text: their public fields, nothing else.</summary>
public static class Json
{
    private static readonly JsonSerializerOptions options = new()
    {
        IncludeFields = true,
        PropertyNameCaseInsensitive = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepFields } },
    };

    /// <summary>Null when the text is damaged. What it leaves out keeps its default.</summary>
    public static T? Read<T>(string text)
    {
        try { return JsonSerializer.Deserialize<T>(text, options); }
        catch (JsonException) { return default; }
    }

    public static string Write<T>(T value) => JsonSerializer.Serialize(value, options);

    public static T Copy<T>(T value) => JsonSerializer.Deserialize<T>(Write(value), options)!;

    private static void KeepFields(JsonTypeInfo type)
    {
        for (var i = type.Properties.Count - 1; i >= 0; i--)
            if (type.Properties[i].AttributeProvider is PropertyInfo) type.Properties.RemoveAt(i);
    }
}
