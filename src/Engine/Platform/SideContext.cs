using SDL;
using static SDL.SDL3;

namespace Zumel.Engine;

/// <summary>
/// A thread that works in a drawing context of its own, which knows the window's shaders and pictures. Several work side by side:
/// the driver may crash when one is made, taken up or put down while another draws, so they begin together and end together.
/// </summary>
internal sealed unsafe class SideContext
{
    private static readonly Lock switching = new();

    private readonly SDL_Window* hidden;        // a context must have one
    private readonly SDL_GLContextState* context;
    private Thread? thread;

    private SideContext()
    {
        hidden = SDL_CreateWindow(""u8, 1, 1, SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
        if (hidden != null) context = SDL_GL_CreateContext(hidden);
    }

    public bool IsDone => thread?.IsAlive != true;

    /// <summary>As many as can be had of these: without any, nothing is done.</summary>
    public static List<SideContext> Start(int count, Action work)
    {
        var window = SDL_GL_GetCurrentWindow();
        var main = SDL_GL_GetCurrentContext();
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 1);
        var all = new List<SideContext>();
        while (all.Count < count)
        {
            all.Add(new());
            SDL_GL_MakeCurrent(window, main);
        }

        var able = all.FindAll(side => side.context != null);
        var together = new Barrier(able.Count + 1);
        foreach (var side in able) (side.thread = new(() => side.Work(work, together))).Start();
        together.SignalAndWait();
        together.RemoveParticipant();
        return all;
    }

    private void Work(Action work, Barrier together)
    {
        bool isReady;
        lock (switching) isReady = SDL_GL_MakeCurrent(hidden, context);
        together.SignalAndWait();
        if (isReady) work();
        together.SignalAndWait();
        lock (switching) SDL_GL_MakeCurrent(hidden, null);
    }

    /// <summary>Waits until the work of all is done: a context that goes takes its share out of the shaders that the others use.</summary>
    public static void EndAll(List<SideContext> all)
    {
        foreach (var side in all) side.thread?.Join();
        foreach (var side in all) side.Close();
        all.Clear();
    }

    private void Close()
    {
        if (context != null) SDL_GL_DestroyContext(context);
        if (hidden != null) SDL_DestroyWindow(hidden);
    }
}
