using System.Runtime.CompilerServices;

namespace Zumel.Tests.Soak;

public class LeakTests
{
    [Fact]
    public void Scenes_that_have_gone_do_not_pile_up()
    {
        using var game = new TestGame(new() { Scene = "Daruz", Draws = false });
        var gone = new List<WeakReference[]>();
        for (var round = 0; round < 4; round++)
        {
            game.Seconds(1);
            gone.Add(Roots());
            foreach (var next in new[] { "MainMenu", "Daruz" })
            {
                Scenes.Load(next);
                game.Frames(2);
            }
        }
        GC.Collect();

        // Some may be remembered until the next takes their place.
        var held = gone.Select(roots => roots.Select(root => root.Target).OfType<SceneObject>().Where(root => !root.Alive).Select(root => root.Name).ToList())
            .Where(names => names.Count > 0).ToList();
        Assert.True(held.Count <= 1, $"Still held: {string.Join("; ", held.Select(names => string.Join(", ", names)))}");
    }

    /// <summary>As a buffer does that was last used in that scene.</summary>
    [Fact]
    public void Who_remembers_one_shape_of_a_scene_does_not_keep_the_rest()
    {
        using var game = new TestGame(new() { Scene = "Daruz", Draws = false });
        game.Seconds(1);
        var shape = Controller.instance!.Capsule;
        var snow = Snow();
        Scenes.Load("Daruz");
        game.Frames(2);
        GC.Collect();
        Assert.False(snow.IsAlive);
        Assert.False(shape.Alive);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference Snow() => new(Scenes.Find<DaruzSnow>());

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference[] Roots() => [.. Scenes.Active.Roots.ToArray().Select(root => new WeakReference(root))];
}
