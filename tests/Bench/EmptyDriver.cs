using System.Globalization;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Zumel.Tests.Bench;

/// <summary>Names are handed out as ever, but nothing is kept or drawn: what is left is our own time and memory.</summary>
internal static unsafe class EmptyDriver
{
    private const int ActiveUniforms = 0x8B86;

    private static readonly string[] files = ["libLLVM", "_dri.so", "libgallium"];
    private static readonly string[] naming = ["glGen", "glCreate", "glDelete", "glDebug"];
    private static readonly string[] compiling = ["glGet", "glShaderSource", "glCompile", "glAttach", "glLink", "glUniformBlock"];

    /// <summary>For the rest of this process. Only a compiled shader asks for its values, but it holds megabytes of the driver's.</summary>
    public static void Use(bool compiles)
    {
        var find = Window.FindFunction;
        string[] real = compiles ? [.. naming, .. compiling] : naming;
        Window.FindFunction = name => name switch
        {
            _ when real.Any(name.StartsWith) => find(name),
            "glGetShaderiv" or "glGetProgramiv" => (nint)(delegate* unmanaged[Cdecl]<uint, int, int*, void>)&AllIsWell,
            _ => (nint)(delegate* unmanaged[Cdecl]<int>)&Nothing,
        };
    }

    /// <summary>In bytes: what the driver's own program files take of this process's memory, where the system tells.</summary>
    public static long OwnMemory()
    {
        const string map = "/proc/self/smaps";
        var (bytes, isDriver) = (0L, false);
        foreach (var line in File.Exists(map) ? File.ReadLines(map) : [])
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (!words[0].EndsWith(':')) isDriver = files.Any(words[^1].Contains);      // a new piece of memory, and its file
            else if (isDriver && words[0] == "Rss:") bytes += long.Parse(words[1], CultureInfo.InvariantCulture) * 1024;
        }
        return bytes;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void AllIsWell(uint shader, int question, int* answer) => *answer = question == ActiveUniforms ? 0 : 1;

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Nothing() => 0;
}
