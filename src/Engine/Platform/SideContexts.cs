using SDL;
using static SDL.SDL3;

namespace Zumel.Engine;

/// <summary>
/// Threads that work side by side, each in a drawing context of its own that knows the window's shaders and pictures. The driver
/// may crash when a context is made, taken up or put down while another draws: so they begin together, and end while the game waits.
/// </summary>
internal sealed unsafe class SideContexts
{
    private static readonly Lock switching = new();

    private readonly List<Side> sides = [];
    private readonly Barrier together = new(1);         // the game itself

    private sealed class Side
    {
        public SDL_Window* Hidden;              // a context must have one
        public SDL_GLContextState* Context;
        public Thread? Thread;
    }

    /// <summary>As many as can be had of these: without any, nothing is done.</summary>
    public SideContexts(int count, Action work)
    {
        var window = SDL_GL_GetCurrentWindow();
        var main = SDL_GL_GetCurrentContext();
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 1);
        for (var i = 0; i < count; i++)
        {
            var side = new Side { Hidden = SDL_CreateWindow(""u8, 1, 1, SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN) };
            if (side.Hidden != null) side.Context = SDL_GL_CreateContext(side.Hidden);
            SDL_GL_MakeCurrent(window, main);
            sides.Add(side);
        }

        foreach (var side in sides.Where(side => side.Context != null))
        {
            together.AddParticipant();
            side.Thread = new(() => Work(side, work)) { IsBackground = true };
        }
        foreach (var side in sides) side.Thread?.Start();
        together.SignalAndWait();
    }

    /// <summary>All have done their work, and wait for the end.</summary>
    public bool AreDone => together.ParticipantsRemaining == 1;

    private void Work(Side side, Action work)
    {
        bool isReady;
        lock (switching) isReady = SDL_GL_MakeCurrent(side.Hidden, side.Context);
        together.SignalAndWait();
        if (isReady) work();
        together.SignalAndWait();
        lock (switching) SDL_GL_MakeCurrent(side.Hidden, null);
    }

    /// <summary>Waits until the work of all is done: a context that goes takes its share out of the shaders that the others use.</summary>
    public void End()
    {
        together.SignalAndWait();
        foreach (var side in sides) side.Thread?.Join();
        foreach (var side in sides)
        {
            if (side.Context != null) SDL_GL_DestroyContext(side.Context);
            if (side.Hidden != null) SDL_DestroyWindow(side.Hidden);
        }
    }
}
