using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Zumel.Engine;

/// <summary>Draws what the cameras see.</summary>
internal sealed class RenderingService : Service
{
    private readonly ConditionalWeakTable<Skeleton, Feet> feet = [];
    private Renderer? renderer;

    public override void Start(GameOptions options)
    {
        Sky.Reset();
        Scenes.Loaded.Add(static _ => Footprints.Reset());
        Footprints.Reset();
        if (!options.Draws || Window.Gl is not { } gl) return;
        Graphics.Open(gl);
        Grain.DrawAhead();
        SnowGrain.DrawAhead();
        SnowWaves.DrawAhead();
        TreeGrain.DrawAhead();
        CloudGrain.DrawAhead();
    }

    /// <summary>All meshes and shaders go to the graphics side, and rooms measure their light. What there is to think about is done on all cores.</summary>
    public override IEnumerable<float> Warm(Scene scene)
    {
        var visuals = new List<Visual>();
        var rooms = new List<RoomLight>();
        foreach (var root in scene.Roots)
        {
            Thing.Gather(root, inactiveToo: true, visuals);
            Thing.Gather(root, inactiveToo: true, rooms);
        }
        var meshes = visuals.Select(v => (v as MeshVisual)?.Mesh ?? (v as SkinnedVisual)?.Mesh)
            .OfType<Mesh>().Where(mesh => !MeshBuffers.AreReady(mesh)).Distinct().ToList();
        var plans = meshes.ConvertAll(mesh => mesh.PlanAhead());
        var surveys = rooms.FindAll(room => room.Ambient.Length == 0).ConvertAll(room => room.Measure(CollectionsMarshal.AsSpan(visuals)));

        // Before the first picture nobody knows its quality, and no page is there to wait behind.
        var shaders = Graphics.IsSoftware || Shaders.Generation == 0 ? [] : ShaderForecast.Of(visuals);

        var done = 0f;
        var all = plans.Count + surveys.Count + shaders.Count;
        for (var i = 0; i < meshes.Count; i++)
        {
            while (!plans[i].Wait(Patience)) yield return done / all;
            MeshBuffers.Of(meshes[i]);
            yield return ++done / all;
        }
        foreach (var shader in shaders)
        {
            shader.Material.ProgramFor(shader.Abilities);
            yield return ++done / all;
        }
        foreach (var survey in surveys)
        {
            while (!survey.Wait(Patience)) yield return done / all;
            yield return ++done / all;
        }
    }

    /// <summary>In ms, until the old scene gets another frame. A driven game waits to the end, or it would not be the same each time.</summary>
    private static int Patience => GameLoop.IsDriven ? Timeout.Infinite : 5;

    /// <summary>Feet are watched in frames that nobody sees, too.</summary>
    public override void Drift()
    {
        if (!GameLoop.Draws) return;
        foreach (var visual in Visuals.All)
            if (visual is SkinnedVisual { Skeleton: { } figure }) feet.GetValue(figure, static f => new(f)).Watch();
    }

    public override void BeginFrame() => UiPass.BeginFrame();
    public override void Draw() => (renderer ??= new()).Draw();

    public override void Stop()
    {
        renderer?.Free();
        renderer = null;
    }
}
