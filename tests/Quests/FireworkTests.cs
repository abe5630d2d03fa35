using static Zumel.Tests.Rockets;

namespace Zumel.Tests;

public sealed class FireworkTests : HouseworkTests
{
    private static SceneObject? Crowbar => Scenes.FindObject("Crowbar prying crate (runtime)");

    private void FaceCrate(bool touch = false)
    {
        BeginWork(touch: touch);
        Chores.Face(AtCrate, Lid);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void The_crowbar_pulls_the_nails_he_looks_at_and_then_he_takes_the_rocket(bool touch)
    {
        FaceCrate(touch);
        Assert.Equal("Нужен гвоздодёр / Зелёный гараж у беседки", Chores.Prompt);
        Chores.Use();
        Assert.False(Seal.Working);

        Chores.Give("gate_crowbar");
        foreach (var nail in Seal.nails.Reverse().Select(data => data.nail))
        {
            Chores.LookAt(Vector3.Lerp(nail.Position, Lid, 0.3f));
            Assert.Equal("Вытащить", Pockets.InteractionTarget!.ActionLabel);
            var seated = nail.Position.Y;
            Chores.Hold();
            Game.Seconds(1.05f);
            Assert.Equal(seated + 0.12f, nail.Position.Y, 0.005f);
            Assert.InRange(Vector3.Distance(Crowbar!.Find("Fork")!.Position, nail.Position), 0, 0.03f);
            Game.Until(() => !nail.IsEnabled, within: 0.2f);
            Chores.LetGo();
        }
        Chores.Use();
        Assert.Equal(("Открыть", false), (Quest.ActionLabel, Quest.Taken));
        Game.Until(() => Quest.ActionLabel == "Взять", within: 0.7f);

        FillPockets();
        Chores.Use();
        Assert.Equal(("Нет места в инвентаре", false), (Pockets.Prompt, Quest.Taken));
        Pockets.RemoveAllItems("stick");
        Chores.Use(2);
        Assert.Equal((1, false), (Pockets.CountItem("firework_rocket"), Quest.displayedRocket!.IsActive));
    }

    [Theory]
    [InlineData("lets go"), InlineData("looks away"), InlineData("other slot"), InlineData("pause"), InlineData("capture")]
    public void A_nail_that_is_left_half_way_sinks_back(string how)
    {
        FaceCrate();
        Chores.Give("gate_crowbar");
        var held = Pockets.HeldVisual!.Below<Visual>()!;
        Chores.Hold();
        Game.Seconds(0.8f);
        Assert.True(held.IsHidden);
        if (how == "lets go") Chores.LetGo();
        if (how == "looks away") Chores.LookAt(Lid + Vector3.Up * 2);
        if (how == "other slot") Game.Press(Key.D5);
        Interrupt(how);
        Game.Seconds(1);
        Assert.Equal((0, null, false), (Seal.RemovedNails, Crowbar, held.IsHidden));
        Assert.All(Seal.nails, data => Assert.Equal(data.position, data.nail.LocalPosition));
    }

    [Fact]
    public void Fired_at_the_sky_it_bursts_in_six_volleys_that_a_pause_holds()
    {
        BeginWork();
        Chores.FacePath();
        Chores.Fire(Game, Chores.OnPath + new Vector3(0, 10, 10));
        var fired = Time.Now;
        Game.Until(() => Show != null, within: 3.3f);
        Assert.Equal(3.15f, Time.Since(fired), 0.06f);
        Assert.True(HasFlag("firework_miss") && Chores.Held == null);

        var burst = Time.Now;
        Game.Seconds(1);
        Pause(3);
        Assert.Equal(1, Show!.VolleysFired);
        Game.Until(() => Show.VolleysFired == 6, within: 5);
        Assert.Equal(5.5f, Time.Since(burst), 0.06f);
        Game.Until(() => Show == null, within: 3.2f);

        Chores.Fire(Game, Chores.OnPath + new Vector3(0, 10, 10));
        Assert.Equal("firework_rocket", Chores.Held);       // only one flies in a run
    }

    [Fact]
    public void Before_a_wall_it_stays_in_his_hand_and_from_farther_off_it_glances_upwards()
    {
        BeginWork();
        Chores.FacePath();
        var eye = Pockets.View!.Object.Position;
        var wall = Solids.Box(Scenes.Active.Create("Wall"), "Wall", eye + new Vector3(-2, -2, 0.6f), eye + new Vector3(2, 2, 0.8f)).Object;
        Chores.Fire(Game, eye + Vector3.Forward);
        Assert.Equal(("Нет места для запуска", false), (Pockets.Prompt, Quest.Fired));

        wall.Position += Vector3.Forward * 3;
        Chores.Fire(Game, eye + Vector3.Forward);
        Game.Until(() => Show != null, within: 2.4f);
        Assert.InRange(Vector3.Distance(Show!.Object.Position, eye + new Vector3(0, 37.5f, 3.45f)), 0, 1);
    }
}
