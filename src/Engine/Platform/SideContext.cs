using SDL;
using static SDL.SDL3;

namespace Zumel.Engine;

/// <summary>A thread that works in a drawing context of its own, which knows the window's shaders and pictures. Without one it does nothing.</summary>
internal sealed unsafe class SideContext
{
    private static readonly Lock switching = new();

    private readonly SDL_Window* hidden;        // a context must have one
    private readonly SDL_GLContextState* context;
    private readonly Thread? thread;

    public SideContext(Action work)
    {
        lock (switching)
        {
            var window = SDL_GL_GetCurrentWindow();
            var main = SDL_GL_GetCurrentContext();
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 1);
            hidden = SDL_CreateWindow(""u8, 1, 1, SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
            if (hidden != null) context = SDL_GL_CreateContext(hidden);
            SDL_GL_MakeCurrent(window, main);
        }
        if (context == null) return;

        thread = new(() =>
        {
            lock (switching)
                if (!SDL_GL_MakeCurrent(hidden, context)) return;
            work();
            lock (switching) SDL_GL_MakeCurrent(hidden, null);
        });
        thread.Start();
    }

    public bool IsDone => thread?.IsAlive != true;

    /// <summary>Waits until the work of all is done: a context that goes takes its share out of the shaders that the others use.</summary>
    public static void EndAll(List<SideContext> all)
    {
        foreach (var side in all) side.thread?.Join();
        foreach (var side in all) side.Close();
        all.Clear();
    }

    private void Close()
    {
        lock (switching)
        {
            if (context != null) SDL_GL_DestroyContext(context);
            if (hidden != null) SDL_DestroyWindow(hidden);
        }
    }
}
