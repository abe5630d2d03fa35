using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Zumel.Tests.Bench;

/// <summary>Names are handed out as ever, but nothing is kept or drawn: what is left is our own time and memory.</summary>
internal static unsafe class EmptyDriver
{
    private const int ActiveUniforms = 0x8B86;

    private static readonly string[] naming = ["glGen", "glCreate", "glDelete", "glDebug"];
    private static readonly string[] compiling = ["glGet", "glShaderSource", "glCompile", "glAttach", "glLink", "glUniformBlock"];

    /// <summary>For the rest of this process. Only a compiled shader asks for its values, but it holds megabytes of the driver's.</summary>
    public static void Use(bool compiles)
    {
        var find = Window.FindFunction;
        string[] real = compiles ? [.. naming, .. compiling] : naming;
        Window.FindFunction = name => name switch
        {
            not "glGenerateMipmap" when real.Any(name.StartsWith) => find(name),
            "glGetShaderiv" or "glGetProgramiv" => (nint)(delegate* unmanaged[Cdecl]<uint, int, int*, void>)&AllIsWell,
            _ => (nint)(delegate* unmanaged[Cdecl]<int>)&Nothing,
        };
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void AllIsWell(uint shader, int question, int* answer) => *answer = question == ActiveUniforms ? 0 : 1;

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Nothing() => 0;
}
