/*
 * Records what the static fields of an assembly lead to, and writes it back on request. The
 * constructor reads each static field and hands its value to Note, which follows fields and array
 * items and fills the lists that Restore replays. Each copy is shallow, so an object keeps its
 * identity and is noted separately from whatever refers to it. The state kept is that of the
 * moment of construction, so construct it before a game has changed anything.
 */
using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Zumel.Engine;

/// <summary>
/// Everything reachable from the static fields of an assembly, as it was at first, so that each game begins anew.
/// References are put back, and objects and collections get their first content again.
/// </summary>
internal sealed class StaticState
{
    private const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private readonly Assembly assembly;
    private readonly List<(FieldInfo Field, object? Value)> statics = [];
    private readonly List<(object Owner, FieldInfo[] Fields, object?[] Values)> objects = [];
    private readonly List<(Array Array, Array Copy)> arrays = [];
    private readonly HashSet<object> seen = new(ReferenceEqualityComparer.Instance);

    public StaticState(Assembly assembly)
    {
        this.assembly = assembly;
        foreach (var type in assembly.GetTypes())
        {
            // An open generic type has no static values to read: each closed type has its own.
            if (type.ContainsGenericParameters || type.Name.Contains('<')) continue;
            var fields = type.GetFields(BindingFlags.Static | Own).Where(f => !f.IsLiteral && !f.IsDefined(typeof(ThreadStaticAttribute))).ToArray();
            if (fields.Length == 0) continue;
            // Runs the initialisers unless they have run already, so the values read below are
            // set.
            RuntimeHelpers.RunClassConstructor(type.TypeHandle);
            foreach (var field in fields)
            {
                var value = field.GetValue(null);
                // A readonly field cannot be set again, but what it refers to can change, so its
                // value is still noted.
                if (!field.IsInitOnly) statics.Add((field, value));
                Note(value);
            }
        }
        seen.Clear();
    }

    public void Restore()
    {
        foreach (var (field, value) in statics) field.SetValue(null, value);
        // Filled in place, as others may hold the same array. Length counts the items of all
        // dimensions, so a float[,] works too.
        foreach (var (array, copy) in arrays) Array.Copy(copy, array, copy.Length);
        foreach (var (owner, fields, values) in objects)
            for (var i = 0; i < fields.Length; i++) fields[i].SetValue(owner, values[i]);
    }

    private void Note(object? value)
    {
        if (value == null || !HoldsState(value.GetType())) return;
        // Ends cycles and repeats. A struct is boxed anew at each read, so looking it up by
        // reference would be useless.
        if (!value.GetType().IsValueType && !seen.Add(value)) return;

        if (value is Array array)
        {
            arrays.Add((array, (Array)array.Clone()));
            // A float[] is copied, but its items are not walked.
            if (HoldsState(array.GetType().GetElementType()!))
                foreach (var item in array) Note(item);
            return;
        }
        List<FieldInfo> fields = [];
        // Private fields of a base class are only found by asking that class itself.
        for (var type = value.GetType(); type != null && type != typeof(object); type = type.BaseType)
            fields.AddRange(type.GetFields(BindingFlags.Instance | Own));
        var values = fields.Select(f => f.GetValue(value)).ToArray();
        // A struct goes back with the field or array that holds it; only what it refers to needs
        // noting.
        if (!value.GetType().IsValueType) objects.Add((value, [.. fields], values));
        foreach (var inner in values) Note(inner);
    }

    // The game's own, the engine's, and collections. Anything else is a tool of the runtime and keeps nothing of a game.
    private bool HoldsState(Type type) =>
        !type.IsPrimitive && !type.IsEnum && !typeof(Delegate).IsAssignableFrom(type)
        && (type.IsArray || type.IsInterface || type == typeof(object) || type == typeof(Random) || type.DeclaringType == typeof(Random) || type.Assembly == assembly || type.Assembly == typeof(StaticState).Assembly
            || type.Namespace?.StartsWith("System.Collections") == true && !typeof(IComparer).IsAssignableFrom(type)
            || type.IsValueType && type.IsGenericType);
}
