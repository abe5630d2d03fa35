namespace Zumel.Engine;

/// <summary>What a folder of the engine does in every frame. The calls stand in the order they come in.</summary>
internal abstract class Service
{
    /// <summary>The window is open and, when the game draws, <see cref="Window.Gl"/> is ready; no scene stands yet.</summary>
    public virtual void Start(GameOptions options) { }

    /// <summary>
    /// A scene is built but nothing in it lives yet: what would hold up its first picture, in small pieces that tell how far it is, 0 to 1.
    /// Only when the game draws.
    /// </summary>
    public virtual IEnumerable<float> Warm(Scene scene) => [];

    /// <summary>Before any hook: input, pointers, clicks.</summary>
    public virtual void BeginFrame() { }

    /// <summary>Before the hooks of a physics step.</summary>
    public virtual void BeforeStep() { }

    /// <summary>A physics step, after its hooks; 0 to 5 in a frame.</summary>
    public virtual void Step() { }

    /// <summary>Before the frame hooks.</summary>
    public virtual void Walk() { }

    /// <summary>After the routines, before the late hooks: poses.</summary>
    public virtual void Animate() { }

    /// <summary>After the late hooks, before those of the cameras: particles.</summary>
    public virtual void Drift() { }

    /// <summary>Layout and skinning; like <see cref="Draw"/> only when the game draws.</summary>
    public virtual void Prepare() { }
    public virtual void Draw() { }

    /// <summary>Everything stands where it was seen: sound. What died is tidied up afterwards.</summary>
    public virtual void EndFrame() { }

    /// <summary>The last scene is gone. Nothing may stay behind: another game may start in this process.</summary>
    public virtual void Stop() { }
}
