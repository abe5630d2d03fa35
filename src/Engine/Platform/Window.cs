using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Zumel.Engine;

/// <summary>The window, or a picture off screen in its place, and what OpenGL draws there.</summary>
internal static unsafe partial class Window
{
    private const string Title = "Daruz";
    private const long MouseFinger = -1;        // among the system's fingers
    private const int SmallestWidth = 480;
    private const int SmallestHeight = 270;
    private const float MostOfScreen = 0.9f;    // the first window leaves room for its title
    private const float UsualRate = 60;         // pictures a second, of a screen that does not say
    private const int MostFaultsTold = 10;      // a lasting one of X may come with every picture
    private const string TitleBarLibrary = "libdecor-0.so.0";
    private const uint ErrorSign = 0x10;        // Windows' number for it
    private const string NewestFunction = "glGenSamplers";      // came with OpenGL 3.3

    // The first that is set counts, as for all programs on Linux. SDL begins with the last one, which often names only how dates are written.
    private static readonly string[] languageSettings = ["LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"];

    private static SDL_Window* window;
    private static SDL_GLContextState* context;
    private static DebugProc? listener;         // kept from the garbage collector
    private static int faultsOfX;
    private static bool isOffScreen;
    private static bool isMouseFinger;
    private static Action? meanwhile;           // while Windows keeps the program from going on by itself
    private static bool isDragged;              // by the player, and this frame is drawn for Windows

    /// <summary>
    /// Ready from <see cref="Service.Start"/> on; null when the game does not draw. Off screen it outlives the game,
    /// so what was uploaded for one is still there for the next. The last picture goes into framebuffer 0.
    /// </summary>
    public static GL? Gl { get; private set; }

    /// <summary>Where OpenGL's functions come from. A benchmark puts empty ones in their place.</summary>
    public static Func<string, nint> FindFunction { get; set; } = static name => SDL_GL_GetProcAddress(name);

    /// <summary>Throws a <see cref="StartException"/> when there is no display or no OpenGL 3.3.</summary>
    public static void Open(GameOptions options, bool isFull)
    {
        isOffScreen = !options.Window;
        if (!IsLoaded)
            throw new StartException("SDL3 cannot be loaded: files of the game are missing, or this system is older than Debian 12 and Ubuntu 22.04.",
                OperatingSystem.IsLinux() ? StartFault.Other : StartFault.Files);
        if (isOffScreen) SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        else if (HasNoWayland) SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11,kmsdrm"u8);
        else if (LacksTitleBars) SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11,wayland"u8);
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);
        isMouseFinger = options.Touch;
        if (context == null)
        {
            if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
                throw new StartException("There is no display to open a window on: start the game on a desktop, or without one as ./play --offscreen --seconds 10 --picture a.png");
            if (!isOffScreen && SDL_GetCurrentVideoDriver() == "x11") XSetErrorHandler(&GoOn);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS,
                SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG | (isOffScreen ? SDL_GL_CONTEXT_DEBUG_FLAG : 0));
        }
        var enlarged = isOffScreen || options.IsSizeFixed ? 1 : Enlargement(options.Width, options.Height);
        Create((int)(options.Width * enlarged), (int)(options.Height * enlarged), isFull ? SDL_WindowFlags.SDL_WINDOW_FULLSCREEN : 0);
        ReadSize();
        if (isOffScreen) return;
        var screen = Mode;
        if (screen != null) Log.Info($"The window takes {Screen.Width}x{Screen.Height} pixels of {screen->w}x{screen->h} at {screen->refresh_rate} Hz.");
        SDL_AddEventWatch(&Watch, 0);
        Darken();
    }

    /// <summary>
    /// Where the system draws everything larger, the window is larger too, as far as there is room. Some systems do it by themselves.
    /// Below 1 on a small laptop, which lacks room for the usual one.
    /// </summary>
    private static float Enlargement(int width, int height)
    {
        var display = SDL_GetPrimaryDisplay();
        SDL_Rect usable;
        if (!SDL_GetDisplayUsableBounds(display, &usable)) return 1;
        var room = MostOfScreen * MathF.Min((float)usable.w / width, (float)usable.h / height);
        return MathF.Min(MathF.Max(1, SDL_GetDisplayContentScale(display)), room);
    }

    // Asked all the same, its library complains on the console.
    private static bool HasNoWayland => OperatingSystem.IsLinux()
        && Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") == null && Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") == null;

    /// <summary>On Wayland, GNOME leaves title bars to a library that not everybody has. An X window there gets one from GNOME itself.</summary>
    private static bool LacksTitleBars => OperatingSystem.IsLinux()
        && Environment.GetEnvironmentVariable("XDG_CURRENT_DESKTOP")?.Contains("GNOME") == true && !NativeLibrary.TryLoad(TitleBarLibrary, out _);

    /// <summary>Until the first picture is drawn, the desktop would be seen through the window.</summary>
    private static void Darken()
    {
        Gl!.ClearColor(0, 0, 0, 1);
        Gl.Clear(ClearBufferMask.ColorBufferBit);
        Present();
    }

    private static void Create(int width, int height, SDL_WindowFlags more = 0)
    {
        var flags = more | SDL_WindowFlags.SDL_WINDOW_OPENGL | (isOffScreen ? 0 : SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        var next = SDL_CreateWindow(Title, width, height, flags);
        if (next == null) throw new StartException($"No window with OpenGL could be opened: is a graphics driver installed? ({SDL_GetError()})", StartFault.Graphics);
        if (context == null) context = SDL_GL_CreateContext(next);
        if (context == null)
        {
            var refusal = TooOld(SDL_GetError());
            SDL_DestroyWindow(next);
            throw refusal;
        }
        SDL_GL_MakeCurrent(next, context);
        if (window != null) SDL_DestroyWindow(window);
        window = next;
        if (!isOffScreen)
        {
            SDL_SetWindowMinimumSize(window, SmallestWidth, SmallestHeight);
            if (!OperatingSystem.IsWindows()) ShowIcon();       // there the window has the one of the program, in the sizes that are needed
        }
        if (Gl != null) return;
        if (FindFunction(NewestFunction) == 0) throw TooOld(SDL_GetError());        // Windows without a driver hands out an older one than was asked for
        Gl = GL.GetApi(FindFunction);
        if (isOffScreen) HearErrors(Gl);
    }

    /// <summary>Else X ends the program at the first fault of a driver that waits for a restart, and nobody tells the player.</summary>
    [LibraryImport("libX11.so.6")]
    private static partial nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, XFault*, int> handler);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int GoOn(nint display, XFault* fault)
    {
        if (faultsOfX++ < MostFaultsTold) LogFile.Write($"X refuses request {fault->Request}.{fault->Part} with error {fault->Code}.");
        return 0;
    }

    private readonly record struct XFault(int Type, nint Display, nuint Resource, nuint Serial, byte Code, byte Request, byte Part);

    private static void ShowIcon()
    {
        var icon = SDL_LoadPNG(Path.Combine(Resources.Folder, "pictures/icon.png"));
        if (icon == null) return;
        SDL_SetWindowIcon(window, icon);
        SDL_DestroySurface(icon);
    }

    private static StartException TooOld(string? reason) =>
        new($"This game needs OpenGL 3.3, which the graphics driver does not offer ({reason}).", StartFault.Graphics);

    // Wrong calls show up at once, with the caller still on the stack. macOS knows no such listener.
    private static void HearErrors(GL gl)
    {
        if (SDL_GL_GetProcAddress("glDebugMessageCallback"u8) == 0) return;
        listener = static (source, type, _, _, length, message, _) =>
        {
            if (type != GLEnum.DebugTypeError || source == GLEnum.DebugSourceShaderCompiler) return;   // who compiles tells of it
            var callers = Environment.StackTrace.Split('\n').Where(line => line.Contains("Zumel.")).Skip(1).Take(4);
            Log.Error($"OpenGL: {Marshal.PtrToStringUTF8(message, length)}\n{string.Join('\n', callers)}");
        };
        gl.Enable(EnableCap.DebugOutputSynchronous);
        gl.DebugMessageCallback(listener, null);
    }

    public static void Close()
    {
        if (window == null) return;
        if (isOffScreen)
        {
            SDL_GL_MakeCurrent(window, null);   // the next game may run on another thread
            return;
        }
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
        SDL_Quit();
        window = null;
        context = null;
        Gl = null;
    }

    public static void Present()
    {
        if (window != null && !isOffScreen) SDL_GL_SwapWindow(window);     // off screen the picture stays, to be looked at
    }

    public static bool IsMinimised => window != null && (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0;

    /// <summary>Of the screen that shows the window; null when it does not say.</summary>
    private static SDL_DisplayMode* Mode => SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));

    /// <summary>Every picture waits for the screen, so that none is torn.</summary>
    public static bool WaitsForScreen { get; private set; }

    /// <summary>A wish for fewer pictures than the screen shows is kept by the game's own clock.</summary>
    public static void Apply(QualitySettings quality)
    {
        if (window == null || isOffScreen) return;
        var mode = Mode;
        var screenRate = mode != null && mode->refresh_rate > 0 ? mode->refresh_rate : UsualRate;
        WaitsForScreen = quality.VSync || quality.FrameRate <= 0 || quality.FrameRate >= (int)screenRate;
        SDL_GL_SetSwapInterval(WaitsForScreen ? 1 : 0);
    }

    public static void Resize(int width, int height)
    {
        if (window == null) Screen.Change(width, height, 1, new(0, 0, width, height));
        else
        {
            if (isOffScreen) Create(width, height);     // such a picture cannot grow
            else SDL_SetWindowSize(window, width, height);
            ReadSize();
        }
    }

    private static void ReadSize()
    {
        int width, height;
        SDL_Rect safe;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        SDL_GetWindowSafeArea(window, &safe);
        var scale = PixelScale;
        Screen.Change(width, height, SDL_GetWindowDisplayScale(window),
            new(safe.x * scale, height - (safe.y + safe.h) * scale, safe.w * scale, safe.h * scale));
    }

    // Events count in the system's units, the game in pixels.
    private static float PixelScale => SDL_GetWindowPixelDensity(window) is > 0 and var density ? density : 1;

    public static void SetFullScreen(bool isFull)
    {
        if (window != null && !isOffScreen) SDL_SetWindowFullscreen(window, isFull);
    }

    /// <summary>Out of full screen it returns to where it was: by now that screen may be unplugged.</summary>
    private static void ComeIntoView()
    {
        SDL_Rect place, screen;
        SDL_GetWindowPosition(window, &place.x, &place.y);
        SDL_GetWindowSize(window, &place.w, &place.h);
        var nearest = SDL_GetDisplayForWindow(window);
        if (!SDL_GetDisplayBounds(nearest, &screen) || SDL_HasRectIntersection(&place, &screen)) return;
        SDL_SetWindowPosition(window, screen.x + (screen.w - place.w) / 2, screen.y + (screen.h - place.h) / 2);
    }

    public static void LockMouse(bool isLocked)
    {
        if (window == null || isOffScreen) return;
        SDL_SetWindowRelativeMouseMode(window, isLocked);
        if (isLocked && SDL_GetMouseFocus() != window) FetchPointer();
    }

    /// <summary>
    /// The mouse is locked only as long as its pointer is in the window. The way there does not count as a movement.
    /// Wayland does not allow it: there the player has to bring the pointer back.
    /// </summary>
    private static void FetchPointer()
    {
        if (SDL_GetKeyboardFocus() != window) return;       // the player needs it in another window
        int width, height;
        SDL_GetWindowSize(window, &width, &height);
        SDL_WarpMouseInWindow(window, width / 2f, height / 2f);
    }

    /// <summary>Without one, no text comes from the keyboard.</summary>
    public static void ListenForText(bool isWanted)
    {
        if (window == null) return;
        if (isWanted) SDL_StartTextInput(window);
        else SDL_StopTextInput(window);
    }

    /// <summary>
    /// Hears of everything that has happened. Windows does not come back from here as long as the player drags the window or its edge:
    /// it asks for pictures instead.
    /// </summary>
    public static void Listen(Action playOn)
    {
        if (window == null) return;
        meanwhile = playOn;
        SDL_PumpEvents();
        meanwhile = null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Watch(nint data, SDL_Event* e)
    {
        var isAsked = e->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && e->window.data1 == 1;
        if (!isAsked || meanwhile is not { } playOn) return true;
        meanwhile = null;                       // one frame at a time
        isDragged = true;
        playOn();
        isDragged = false;
        meanwhile = playOn;
        return true;
    }

    /// <summary>Hands everything that was heard to the input.</summary>
    public static void ReadEvents()
    {
        if (window == null) return;
        SDL_Event e;
        while (SDL_PeepEvents(&e, 1, SDL_EventAction.SDL_GETEVENT, (uint)SDL_EventType.SDL_EVENT_FIRST, (uint)SDL_EventType.SDL_EVENT_LAST) > 0)
            if (!isOffScreen) Read(e);
    }

    /// <summary>While the game waits within a frame: the system hears that it lives. A wish to close it counts at once, all else in the next frame.</summary>
    public static void GiveSignOfLife()
    {
        if (!isDragged) SDL_PumpEvents();       // else Windows would not hear that the mouse button is let go, and drag on
        if (isOffScreen) return;
        if (SDL_HasEvent((uint)SDL_EventType.SDL_EVENT_QUIT) || SDL_HasEvent((uint)SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED)) App.Quit();
    }

    private static void Read(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
            case SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                App.Quit();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
                ReadFocus();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
            case SDL_EventType.SDL_EVENT_WINDOW_SAFE_AREA_CHANGED:
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED:
                ReadSize();
                if (Input.IsMouseLocked) FetchPointer();        // where it was may lie outside now, and the next click would free it
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_CHANGED:
                Apply(Quality.Current);         // its screen may be quicker or slower
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN:
            case SDL_EventType.SDL_EVENT_WINDOW_LEAVE_FULLSCREEN:
                Screen.NoteFull(e.Type == SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN);
                if (!Screen.IsFull) ComeIntoView();
                break;

            case SDL_EventType.SDL_EVENT_KEY_DOWN:
            case SDL_EventType.SDL_EVENT_KEY_UP:
                if (!e.key.repeat) Input.Turn(KeyMap.Of(e.key.scancode), e.key.down);
                else if (e.key.down) Input.Repeat(KeyMap.Of(e.key.scancode));
                break;
            case SDL_EventType.SDL_EVENT_KEYMAP_CHANGED:
                Input.ChangeLayout();
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                Input.Type(Marshal.PtrToStringUTF8((nint)e.text.text) ?? "");
                break;

            case SDL_EventType.SDL_EVENT_MOUSE_MOTION when !isMouseFinger:
                Input.MoveMouse(new Vector2(e.motion.xrel, -e.motion.yrel) * PixelScale);
                if (!Input.IsMouseLocked) Input.PointAt(Place(e.motion.x, e.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when !isMouseFinger:
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when !isMouseFinger:
                if (!Input.IsMouseLocked) Input.PointAt(Place(e.button.x, e.button.y));
                Input.Turn(KeyMap.OfButton(e.button.button), e.button.down);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Input.Scroll(e.wheel.direction == SDL_MouseWheelDirection.SDL_MOUSEWHEEL_FLIPPED ? -e.wheel.y : e.wheel.y);
                break;

            case SDL_EventType.SDL_EVENT_MOUSE_MOTION: Input.Touch(MouseFinger, TouchPhase.Moved, Place(e.motion.x, e.motion.y)); break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN: Input.Touch(MouseFinger, TouchPhase.Began, Place(e.button.x, e.button.y)); break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP: Input.Touch(MouseFinger, TouchPhase.Ended, Place(e.button.x, e.button.y)); break;

            case SDL_EventType.SDL_EVENT_FINGER_DOWN: Touch(e.tfinger, TouchPhase.Began); break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION: Touch(e.tfinger, TouchPhase.Moved); break;
            case SDL_EventType.SDL_EVENT_FINGER_UP: Touch(e.tfinger, TouchPhase.Ended); break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED: Touch(e.tfinger, TouchPhase.Cancelled); break;
        }
    }

    /// <summary>A window may keep the focus while it is minimised: then only its return tells that the player is back.</summary>
    private static void ReadFocus()
    {
        var isFocused = !IsMinimised && (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS) != 0;
        App.SetFocus(isFocused);
        if (isFocused) SDL_DisableScreenSaver();
        else SDL_EnableScreenSaver();           // nobody plays now: the screen may go dark, and a laptop to sleep
    }

    private static Vector2 Place(float x, float y) => new(x * PixelScale, Screen.Height - y * PixelScale);

    private static void Touch(in SDL_TouchFingerEvent finger, TouchPhase phase) =>
        Input.Touch((long)finger.fingerID, phase, new(finger.x * Screen.Width, (1 - finger.y) * Screen.Height));

    /// <summary>Which language the player's system speaks, as "ru"; empty when it does not say.</summary>
    public static string SystemLanguage()
    {
        if (OperatingSystem.IsLinux())
            return languageSettings.Select(Environment.GetEnvironmentVariable).FirstOrDefault(value => !string.IsNullOrEmpty(value))?.Split(':', '_', '.')[0] ?? "";
        if (!IsLoaded) return "";               // the player will hear of it
        using var locales = SDL_GetPreferredLocales();
        return locales is { Count: > 0 } ? Marshal.PtrToStringUTF8((nint)locales[0].language) ?? "" : "";
    }

    public static bool OpenLink(string address) => SDL_OpenURL(address);

    /// <summary>Waits until the player has read it. Works without a window; without a display nothing happens.</summary>
    /// <param name="translated">The same in the player's language.</param>
    public static void ShowMessage(string english, string? translated)
    {
        var text = translated == null ? english
            : DrawsPlainMessages ? $"{english}\n\n{translated}"
            : $"{translated}\n\n{english}";
        if (window != null) SDL_HideWindow(window);         // where it fills the screen, the message may open behind it
        if (IsLoaded) SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, Title, text, null);
        else if (OperatingSystem.IsWindows()) MessageBox(0, text, Title, ErrorSign);
        else if (OperatingSystem.IsLinux() && !DrawsPlainMessages) Process.Start("zenity", ["--error", "--width", "500", "--title", Title, "--text", text]).WaitForExit();
    }

    [LibraryImport("user32.dll", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint kind);

    private static bool IsLoaded => NativeLibrary.TryLoad("SDL3", typeof(SDL3).Assembly, null, out _);

    /// <summary>A bare Linux has no program for messages. The display's own letters are often Latin ones only.</summary>
    private static bool DrawsPlainMessages => OperatingSystem.IsLinux()
        && !(Environment.GetEnvironmentVariable("PATH") ?? "").Split(':').Any(folder => File.Exists(Path.Combine(folder, "zenity")));
}
