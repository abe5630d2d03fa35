using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Zumel.Engine;

/// <summary>Finds and calls what is marked with <see cref="AtStartAttribute"/>.</summary>
internal static class StartMethods
{
    private static readonly Dictionary<Assembly, (MethodInfo Method, bool AfterFirstScene)[]> known = [];

    public static void Run(bool afterFirstScene)
    {
        foreach (var assembly in GameAssemblies())
            foreach (var (method, after) in In(assembly))
                if (after == afterFirstScene) Call(method);
    }

    /// <summary>All that are built on the engine, those they use first.</summary>
    public static List<Assembly> GameAssemblies()
    {
        List<Assembly> found = [];
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies()) Visit(assembly);
        return found;

        void Visit(Assembly assembly)
        {
            var engine = typeof(StartMethods).Assembly;
            if (found.Contains(assembly) || !assembly.GetReferencedAssemblies().Any(r => r.Name == engine.GetName().Name)) return;
            foreach (var used in assembly.GetReferencedAssemblies())
                if (used.Name is { } name && File.Exists(Path.Combine(AppContext.BaseDirectory, name + ".dll"))) Visit(Assembly.Load(used));
            found.Add(assembly);
        }
    }

    private static (MethodInfo Method, bool AfterFirstScene)[] In(Assembly assembly)
    {
        if (known.TryGetValue(assembly, out var methods)) return methods;
        return known[assembly] = [.. from method in MarkedIn(assembly)
            select (method, method.GetCustomAttribute<AtStartAttribute>()!.AfterFirstScene)];
    }

    /// <summary>Read from the assembly's table of marks: to go through all methods of all classes would hold up the start.</summary>
    private static unsafe List<MethodInfo> MarkedIn(Assembly assembly)
    {
        List<MethodInfo> found = [];
        if (!assembly.TryGetRawMetadata(out var data, out var length)) return found;
        var tables = new MetadataReader(data, length);
        foreach (var handle in tables.CustomAttributes)
        {
            var mark = tables.GetCustomAttribute(handle);
            if (mark.Parent.Kind != HandleKind.MethodDefinition || mark.Constructor.Kind != HandleKind.MemberReference) continue;
            var type = tables.GetMemberReference((MemberReferenceHandle)mark.Constructor).Parent;
            if (type.Kind != HandleKind.TypeReference) continue;
            if (!tables.StringComparer.Equals(tables.GetTypeReference((TypeReferenceHandle)type).Name, nameof(AtStartAttribute))) continue;
            found.Add((MethodInfo)assembly.ManifestModule.ResolveMethod(MetadataTokens.GetToken(mark.Parent))!);
        }
        return found;
    }

    private static void Call(MethodInfo method)
    {
        try { method.CreateDelegate<Action>()(); }
        catch (Exception e) { Log.Error($"{method.DeclaringType?.Name}.{method.Name} failed.", cause: e); }
    }
}
