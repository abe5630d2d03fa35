using System.Reflection;

namespace Zumel.Engine;

/// <summary>Finds and calls what is marked with <see cref="AtStartAttribute"/>.</summary>
internal static class StartMethods
{
    private const BindingFlags Static = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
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

    private static (MethodInfo, bool)[] In(Assembly assembly)
    {
        if (known.TryGetValue(assembly, out var methods)) return methods;
        return known[assembly] = [.. from type in assembly.GetTypes()
            from method in type.GetMethods(Static)
            let mark = method.GetCustomAttribute<AtStartAttribute>()
            where mark != null
            select (method, mark.AfterFirstScene)];
    }

    private static void Call(MethodInfo method)
    {
        try { method.CreateDelegate<Action>()(); }
        catch (Exception e) { Log.Error($"{method.DeclaringType?.Name}.{method.Name} failed.", cause: e); }
    }
}
