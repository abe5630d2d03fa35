namespace Zumel.Tests;

/// <summary>A run on the estate with the father in it.</summary>
public abstract class FatherTests : IDisposable
{
    protected TestGame Game = null!;
    protected DadLeisureAI Dad = null!;
    protected Controller Boy = null!;

    private protected virtual GameOptions Options => new() { Draws = false };

    protected bool IsEyeInFather =>
        Physics.OverlapSphere(Boy.cameraTransform!.Position, 0.05f).ToArray().Any(shape => shape.Object.IsBelow(Dad.Object));

    /// <summary>Past the peaceful first minute and its meal, unless the test is about it. Likewise he asks for no errands.</summary>
    protected void Begin(GameDifficulty difficulty = GameDifficulty.Normal, int seed = 0, bool isPeaceful = false, bool asksForHelp = false)
    {
        Game = new(Options with { Seed = seed });
        Game.Draws = false;
        GameRunContext.BeginNew(difficulty, false);
        Scenes.Load("Daruz");
        Game.Until(() => GameRunState.Active != null);
        Game.Frames(3);
        (Dad, Boy) = (Scenes.Find<DadLeisureAI>()!, Controller.instance!);
        Dad.careDirector!.IsEnabled = asksForHelp;
        Dad.GarageToolQuest!.IsEnabled = asksForHelp;
        if (isPeaceful) return;
        Dad.Opening.openingProvoked = true;
        Dad.Opening.StopWaitingForMeal();
        Dad.CareSoup!.ClearRecipe();
    }

    public void Dispose() => Game.Dispose();

    protected static GameRunState Run => GameRunState.Active!;
    protected DadMoodState Mood => Dad.Get<DadMoodState>()!;

    protected static bool HasFlag(string id) => Earned.Has(id);

    /// <summary>He comes to rest at this kind of thing.</summary>
    protected void RestAt(DadActivityKind kind)
    {
        if (Dad.activeStation?.activity != kind) Dad.RequestActivity(kind);
        Game.Until(() => Dad.CurrentActivity == kind && Dad.Phase == DadPhase.Resting, within: 120);
    }

    /// <summary>Provoked, he gets up and runs after the boy: how many metres he stays away from a thing on the way.</summary>
    protected float NearestOnTheChase(Shape thing)
    {
        Dad.ReceiveProvocation(Boy.Object);
        Game.Until(() => Dad.Phase == DadPhase.Chasing, within: 8);       // in a room he storms past the boy first
        var nearest = float.PositiveInfinity;
        while (Dad.Phase == DadPhase.Chasing)
        {
            Game.Frames();
            nearest = MathF.Min(nearest, Vector3.Distance(Dad.Body.Position, thing.Closest(Dad.Body.Position)));
        }
        return nearest;
    }

    protected void PutBoy(Vector3 place)
    {
        Boy.Body.Position = place;
        Boy.Body.Velocity = default;
        Game.Frames(5);
    }

    /// <summary>In his coat, on the house path, with nothing to do.</summary>
    protected void PutFatherInTheYard(Vector3 place)
    {
        Dad.Wardrobe.SetOutfit(DadOutfit.Winter);
        Dad.CleanupActivity();
        Assert.True(Dad.Body.agent.Warp(place));
        Dad.StartActivityFlow(Dad.Schedule.Run());
    }

    /// <summary>From close by, and again and again.</summary>
    protected void SendToGarage(DadGarageTask task)
    {
        PutFatherInTheYard(new(40, 0, 2));
        Dad.garageTestTask = task;
        Dad.testActivity = DadActivityKind.GarageRepair;
        Dad.RunTestActivity();
    }

    /// <summary>From close by, to a bath that has just got warm.</summary>
    protected Banya.BathClimate SendToBath()
    {
        var bath = WarmTheBath();
        PutFatherInTheYard(new(-24, 0, 7.6f));
        Dad.RequestActivity(DadActivityKind.Bath);
        return bath;
    }

    internal static Banya.BathClimate WarmTheBath()
    {
        var bath = Scenes.Find<Banya.BathClimate>()!;
        while (bath.AddFuel(out _)) { }
        if (!bath.IsComfortable) bath.Simulate(bath.WarmupSeconds + 0.1f, insideOpen: 0, outsideOpen: 0);
        bath.AddWater(out _);
        return bath;
    }

    /// <summary>Logs, but no water.</summary>
    internal static void Overheat(Banya.BathClimate bath)
    {
        for (var seconds = 0; seconds < 400 && !bath.IsOverheated; seconds++)
        {
            bath.AddFuel(out _);
            bath.Simulate(1, insideOpen: 0, outsideOpen: 0);
        }
    }

    /// <summary>Into the boy's hand.</summary>
    protected PlayerInventory GiveBoy(string id)
    {
        var pockets = Boy.Need<PlayerInventory>();
        Assert.True(pockets.TryGrantStack(World.ItemObjects.Template(id), 1, 9) && pockets.SelectItem(id));
        Game.Seconds(0.5f);
        return pockets;
    }

    /// <summary>The boy stands at the open door of the car and looks at its radio.</summary>
    protected Pranks.CarRadioPrank LookAtTheRadio()
    {
        var radio = Dad.garageCar!.Below<Pranks.CarRadioPrank>()!;
        PutBoy(Dad.garageCar.Object.PointToWorld(new(1.45f, 0.05f, -0.1f)));
        Game.Seconds(0.3f);
        var angles = Rotation.Angles(Rotation.Look(radio.Object.Position - Boy.cameraTransform!.Position));
        Yard.Turn(Game, angles.Y, -angles.X);
        Game.Frames(3);
        return radio;
    }

    protected void SendToOuthouse()
    {
        PutFatherInTheYard(new(-23, 0, -44));
        Dad.RequestActivity(DadActivityKind.Toilet);
    }

    /// <summary>The boy looks so high that what he throws falls onto the place.</summary>
    protected void Aim(Vector3 place)
    {
        const float speed = 18;                 // m/s of a throw
        Game.Frames();
        var way = place - Boy.cameraTransform!.Position;
        var (away, pull) = (way.Flat.Length(), 9.81f / (2 * speed * speed));
        var drop = pull * away * away;
        var slope = (away - MathF.Sqrt(MathF.Max(0, away * away - 4 * drop * (drop + way.Y)))) / (2 * drop);
        Yard.Turn(Game, Rotation.Angles(Rotation.Look(way.Flat)).Y, MathF.Atan(slope) * 180 / MathF.PI);
        Game.Frames(2);
    }
}
