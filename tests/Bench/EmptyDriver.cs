using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Zumel.Tests.Bench;

/// <summary>Shaders are compiled and names handed out as ever, but nothing is drawn: what is left is our own time.</summary>
internal static unsafe class EmptyDriver
{
    private static readonly string[] real =
        ["glGen", "glCreate", "glGet", "glShaderSource", "glCompile", "glAttach", "glLink", "glDelete", "glUniformBlock", "glDebug"];

    public static void Use()
    {
        var find = Window.FindFunction;
        Window.FindFunction = name => name != "glGenerateMipmap" && real.Any(name.StartsWith)
            ? find(name) : (nint)(delegate* unmanaged[Cdecl]<void>)&Nothing;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Nothing() { }
}
