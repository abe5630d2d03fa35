using SDL;

namespace Zumel.Engine;

/// <summary>Which key stands at which place of the keyboard, whatever letter is printed on it.</summary>
internal static class KeyMap
{
    private const uint LatinEnd = 0x250;        // of the letters with accents, in Unicode

    private static readonly Key[] keys = Build();

    public static Key Of(SDL_Scancode code) => (uint)code < keys.Length ? keys[(int)code] : Key.None;

    public static Key OfButton(int button) => button switch { 1 => Key.MouseLeft, 2 => Key.MouseMiddle, 3 => Key.MouseRight, _ => Key.None };

    /// <summary>Also where the keyboard writes Russian or Greek: then it is the Latin letter on the same key.</summary>
    public static string LetterOn(Key key)
    {
        var printed = SDL3.SDL_GetKeyFromScancode(SDL_Scancode.SDL_SCANCODE_A + (key - Key.A), SDL_Keymod.SDL_KMOD_NONE, true);
        return (uint)printed is > ' ' and < LatinEnd ? char.ToUpperInvariant((char)printed).ToString() : key.ToString();
    }

    private static Key[] Build()
    {
        var map = new Key[(int)SDL_Scancode.SDL_SCANCODE_COUNT];
        Row(SDL_Scancode.SDL_SCANCODE_A, Key.A, 26);
        Row(SDL_Scancode.SDL_SCANCODE_1, Key.D1, 9);
        Row(SDL_Scancode.SDL_SCANCODE_KP_1, Key.Pad1, 9);
        Row(SDL_Scancode.SDL_SCANCODE_F1, Key.F1, 12);
        foreach (var (code, key) in new[]
        {
            (SDL_Scancode.SDL_SCANCODE_0, Key.D0), (SDL_Scancode.SDL_SCANCODE_KP_0, Key.Pad0), (SDL_Scancode.SDL_SCANCODE_KP_ENTER, Key.PadEnter),
            (SDL_Scancode.SDL_SCANCODE_UP, Key.Up), (SDL_Scancode.SDL_SCANCODE_DOWN, Key.Down),
            (SDL_Scancode.SDL_SCANCODE_LEFT, Key.Left), (SDL_Scancode.SDL_SCANCODE_RIGHT, Key.Right),
            (SDL_Scancode.SDL_SCANCODE_SPACE, Key.Space), (SDL_Scancode.SDL_SCANCODE_RETURN, Key.Enter), (SDL_Scancode.SDL_SCANCODE_ESCAPE, Key.Escape),
            (SDL_Scancode.SDL_SCANCODE_TAB, Key.Tab), (SDL_Scancode.SDL_SCANCODE_BACKSPACE, Key.Backspace), (SDL_Scancode.SDL_SCANCODE_DELETE, Key.Delete),
            (SDL_Scancode.SDL_SCANCODE_LSHIFT, Key.Shift), (SDL_Scancode.SDL_SCANCODE_RSHIFT, Key.Shift),
            (SDL_Scancode.SDL_SCANCODE_LCTRL, Key.Ctrl), (SDL_Scancode.SDL_SCANCODE_RCTRL, Key.Ctrl),
            (SDL_Scancode.SDL_SCANCODE_LALT, Key.Alt), (SDL_Scancode.SDL_SCANCODE_RALT, Key.Alt),
        }) map[(int)code] = key;
        return map;

        void Row(SDL_Scancode first, Key key, int count)
        {
            for (var i = 0; i < count; i++) map[(int)first + i] = key + i;
        }
    }
}
