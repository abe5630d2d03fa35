using SDL;
using static SDL.SDL3;

namespace Zumel.Engine;

/// <summary>Threads that work side by side, each in a drawing context of its own that knows the window's shaders and pictures.</summary>
internal static unsafe class SideContexts
{
    private const int SignOfLife = 100;         // ms between them

    private static readonly Lock switching = new();

    private sealed class Side
    {
        public SDL_Window* Hidden;              // a context must have one
        public SDL_GLContextState* Context;
        public Thread? Thread;
        public Exception? Fault;                // unhandled, it would end the program
    }

    /// <summary>
    /// As many as can be had of these: without any, nothing is done. The game waits, and the work must leave no mark in any picture:
    /// when a context takes up a picture, a driver without a card reads the lists of all others, and crashes where one is just drawing.
    /// </summary>
    /// <param name="work">Ends early when the player quits. Answers how to put away what it has made, once nobody works any more.</param>
    public static void Run(int count, Func<Action> work)
    {
        var window = SDL_GL_GetCurrentWindow();
        var main = SDL_GL_GetCurrentContext();
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 1);
        var sides = new List<Side>();
        for (var i = 0; i < count; i++)
        {
            var side = new Side { Hidden = SDL_CreateWindow(""u8, 1, 1, SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN) };
            if (side.Hidden != null) side.Context = SDL_GL_CreateContext(side.Hidden);
            SDL_GL_MakeCurrent(window, main);
            sides.Add(side);
        }

        using var together = new Barrier(sides.Count(side => side.Context != null));
        foreach (var side in sides)
        {
            if (side.Context == null) continue;
            side.Thread = new(() => Work(side, together, work)) { IsBackground = true };
            side.Thread.Start();
        }
        foreach (var side in sides)
            while (side.Thread?.Join(SignOfLife) == false) Window.GiveSignOfLife();        // or the system offers to end the game
        foreach (var side in sides)
        {
            if (side.Context != null) SDL_GL_DestroyContext(side.Context);
            if (side.Hidden != null) SDL_DestroyWindow(side.Hidden);
        }
        if (App.IsQuitting) throw new OperationCanceledException("The game ends: nobody waits for the rest of this frame.");
        if (sides.Find(side => side.Fault != null) is { } failed) throw new AggregateException(failed.Fault!);
    }

    private static void Work(Side side, Barrier together, Func<Action> work)
    {
        bool isReady;
        lock (switching) isReady = SDL_GL_MakeCurrent(side.Hidden, side.Context);
        together.SignalAndWait();
        Action? putAway = null;
        try { if (isReady) putAway = work(); }
        catch (Exception e) { side.Fault = e; }
        together.SignalAndWait();
        lock (switching)
        {
            putAway?.Invoke();
            SDL_GL_MakeCurrent(side.Hidden, null);
        }
    }
}
