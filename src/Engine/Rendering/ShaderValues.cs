using System.Runtime.InteropServices;

namespace Zumel.Engine;

/// <summary>Inputs of shaders by the names they have there.</summary>
public class ShaderValues
{
    internal record struct Value(int Name, bool IsNumber, Vector4 One, Vector4[]? Many, Texture? Texture);

    private static readonly Dictionary<string, int> numbers = [];

    private readonly List<Value> values = [];

    internal static int NameCount => numbers.Count;
    internal ReadOnlySpan<Value> All => CollectionsMarshal.AsSpan(values);
    internal bool IsEmpty => values.Count == 0;
    internal int Version { get; private set; }

    internal static int NumberOf(string name)
    {
        lock (numbers)                          // shaders may be compiled side by side
        {
            if (!numbers.TryGetValue(name, out var number)) numbers[name] = number = numbers.Count;
            return number;
        }
    }

    public void Set(string name, float value) => Place(name) = new(NumberOf(name), true, new(value), null, null);
    public void Set(string name, Vector4 value) => Place(name) = new(NumberOf(name), false, value, null, null);
    public void Set(string name, Texture? value) => Place(name) = new(NumberOf(name), false, default, null, value);

    public void Set(string name, ReadOnlySpan<Vector4> values)
    {
        ref var place = ref Place(name);
        var many = place.Many?.Length == values.Length ? place.Many : new Vector4[values.Length];
        values.CopyTo(many);
        place = new(NumberOf(name), false, default, many, null);
    }

    public bool Has(string name) => Find(name) >= 0;
    public Vector4 Get(string name) => Find(name) is >= 0 and var at ? values[at].One : default;

    internal Texture? Picture(string name) => Find(name) is >= 0 and var at ? values[at].Texture : null;

    public void Clear()
    {
        values.Clear();
        Version++;
    }

    internal void CopyFrom(ShaderValues other)
    {
        Clear();
        foreach (var value in other.values) values.Add(value with { Many = value.Many?.ToArray() });
    }

    private int Find(string name)
    {
        if (values.Count == 0 || !numbers.TryGetValue(name, out var number)) return -1;
        for (var i = 0; i < values.Count; i++)
            if (values[i].Name == number) return i;
        return -1;
    }

    private ref Value Place(string name)
    {
        Version++;
        var at = Find(name);
        if (at < 0) { at = values.Count; values.Add(default); }
        return ref CollectionsMarshal.AsSpan(values)[at];
    }
}
