using System.Buffers;
using System.Globalization;
using System.Text.Json;

namespace Zumel.Engine;

/// <summary>Small things kept over runs: whole numbers, numbers and texts.</summary>
public static class Prefs
{
    private const string FileName = "prefs.json", NewEnding = ".new", LastEnding = ".last", DamagedEnding = ".damaged";

    private static readonly SortedDictionary<string, object> values = new(StringComparer.Ordinal);
    private static string path = "";
    private static bool hasChanged;

    private static readonly Lock saving = new();
    private static byte[]? wanted;              // still to be written
    private static Task writer = Task.CompletedTask;

    public static T Get<T>(string key, T missing)
    {
        if (!values.TryGetValue(key, out var value)) return missing;
        if (value is T known) return known;
        return value is int whole && (float)whole is T number ? number : missing;
    }

    public static void Set<T>(string key, T value)
    {
        if (value is not (int or float or string)) throw new ArgumentException($"{key}: preferences hold int, float and string, no {typeof(T).Name}.");
        if (values.TryGetValue(key, out var former) && former.Equals(value)) return;
        values[key] = value;
        hasChanged = true;
    }

    public static bool Has(string key) => values.ContainsKey(key);
    public static void Delete(string key) => hasChanged |= values.Remove(key);

    /// <summary>Also done when the game ends. No frame waits for the disk: a thread of its own writes, the last wish if there are several.</summary>
    public static void Save()
    {
        if (!hasChanged) return;
        hasChanged = false;
        lock (saving)
        {
            wanted = Write();
            if (writer.IsCompleted) writer = Task.Run(WriteWanted);
        }
    }

    /// <summary>Saves, and waits until everything is in the file.</summary>
    internal static void Close()
    {
        Save();
        writer.Wait();
    }

    private static void WriteWanted()
    {
        while (true)
        {
            byte[]? text;
            lock (saving) (text, wanted) = (wanted, null);
            if (text == null) return;
            try { Replace(text); }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                App.Post(() => Log.Error($"The preferences could not be saved to {path}: {e.Message}"));
            }
        }
    }

    /// <summary>The old file stays whole until the new one is.</summary>
    private static void Replace(byte[] text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path + NewEnding, text);
        if (File.Exists(path)) File.Move(path, path + LastEnding, overwrite: true);
        File.Move(path + NewEnding, path, overwrite: true);
    }

    internal static void Open(string folder)
    {
        values.Clear();
        hasChanged = false;
        path = Path.Combine(folder, FileName);

        // Killed while saving: the new file is whole, or else the last one is.
        foreach (var ending in new[] { "", NewEnding, LastEnding })
        {
            if (!File.Exists(path + ending)) continue;
            try
            {
                Read(File.ReadAllBytes(path + ending));
                return;
            }
            catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
            {
                Log.Warn($"The preferences in {path + ending} are damaged: {e.Message}");
                values.Clear();
                if (ending == "") TryCopy(path, path + DamagedEnding);
            }
        }
    }

    private static void TryCopy(string from, string to)
    {
        try { File.Copy(from, to, overwrite: true); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
    }

    private static void Read(byte[] text)
    {
        using var document = JsonDocument.Parse(text);
        if (document.RootElement.ValueKind != JsonValueKind.Object) throw new JsonException("They are no list of values.");
        foreach (var entry in document.RootElement.EnumerateObject())
            if (entry.Value.ValueKind == JsonValueKind.String) values[entry.Name] = entry.Value.GetString()!;
            else if (entry.Value.ValueKind == JsonValueKind.Number)
                values[entry.Name] = entry.Value.TryGetInt32(out var whole) ? (object)whole : entry.Value.GetSingle();
    }

    private static byte[] Write()
    {
        var buffer = new ArrayBufferWriter<byte>();
        using var writer = new Utf8JsonWriter(buffer, new() { Indented = true });
        writer.WriteStartObject();
        foreach (var (key, value) in values)
            switch (value)
            {
                case int whole: writer.WriteNumber(key, whole); break;
                case string text: writer.WriteString(key, text); break;
                case float number when float.IsFinite(number):
                    var digits = number.ToString("R", CultureInfo.InvariantCulture);
                    writer.WritePropertyName(key);
                    writer.WriteRawValue(digits.AsSpan().ContainsAny(".E") ? digits : digits + ".0");
                    break;
            }
        writer.WriteEndObject();
        writer.Flush();
        return buffer.WrittenSpan.ToArray();
    }
}
