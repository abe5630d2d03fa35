using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Zumel.Engine;

/// <summary>Draws what the cameras see.</summary>
internal sealed class RenderingService : Service
{
    private readonly ConditionalWeakTable<Skeleton, Feet> feet = [];
    private Renderer? renderer;
    private bool draws;

    public override void Start(GameOptions options)
    {
        Sky.Reset();
        Footprints.Reset();
        draws = options.Draws;
        if (draws && Window.Gl is { } gl) Graphics.Open(gl);
    }

    /// <summary>All meshes go to the graphics side, and rooms measure their light. What there is to think about is done on all cores.</summary>
    public override IEnumerable<float> Warm(Scene scene)
    {
        var (visuals, rooms) = (new List<Visual>(), new List<RoomLight>());
        foreach (var root in scene.Roots)
        {
            Thing.Gather(root, inactiveToo: true, visuals);
            Thing.Gather(root, inactiveToo: true, rooms);
        }
        var meshes = visuals.Select(v => (v as MeshVisual)?.Mesh ?? (v as SkinnedVisual)?.Mesh)
            .OfType<Mesh>().Where(mesh => !MeshBuffers.AreReady(mesh)).Distinct().ToList();
        var planning = Task.Run(() => Parallel.ForEach(meshes, static mesh => mesh.Plan = new(mesh, isCoarsened: true)));

        var (done, all) = (0f, meshes.Count + rooms.Count);
        foreach (var room in rooms)
        {
            if (room.Ambient.Length == 0) room.Measure(CollectionsMarshal.AsSpan(visuals));
            yield return ++done / all;
        }
        if (GameLoop.IsDriven) planning.Wait();
        while (!planning.IsCompleted) yield return done / all;
        foreach (var mesh in meshes)
        {
            MeshBuffers.Of(mesh);
            yield return ++done / all;
        }
    }

    /// <summary>Feet are watched in frames that nobody sees, too.</summary>
    public override void Drift()
    {
        if (!draws) return;
        foreach (var visual in Visuals.All)
            if (visual is SkinnedVisual { Skeleton: { } figure }) feet.GetValue(figure, static f => new(f)).Watch();
    }

    public override void BeginFrame() => UiPass.BeginFrame();
    public override void Draw() => (renderer ??= new()).Draw();

    public override void Stop() => renderer = null;
}
