using static Zumel.Tests.Toybox;

namespace Zumel.Tests;

/// <summary>Spawned things that the boy gives away or throws, and the field cleared meanwhile.</summary>
public class SandboxLoanTests : ErrandTests
{
    private InventoryItem TakeSpawned(string id)
    {
        new Toybox(Game).GoToMeadow();
        Conjure(id, 1);
        var item = Items.Single();
        Pocket(item);
        return item;
    }

    [Theory]
    [InlineData("care_remote", 0.3f)]
    [InlineData("care_remote", 8)]
    [InlineData("garage_help_drill", 2)]
    public void He_goes_on_with_his_day_when_what_he_was_given_vanishes(string id, float afterSeconds)
    {
        BeginErrands();
        Run.EnterSandbox();
        var item = TakeSpawned(id);
        if (id == "care_remote") AwaitCall(CareTaskKind.Remote);
        else Calls.AwaitTool(Game, id);
        PutBoy(id == "care_remote" ? Dad.houseThreshold!.Position : Calls.BesideTheBonnet);
        Assert.True(Pilot.HandOver());
        Game.Seconds(afterSeconds);
        Assert.True(item.InUse);

        Director.Clear();
        Game.Until(() => Dad.Phase != DadPhase.Resting && !Dad.GarageToolQuest!.HasLoan && !Dad.CareDeliveryBusy, within: 120);
        Game.Until(() => Dad.Phase == DadPhase.Resting, within: 180);
        Assert.False(item.Alive);
        AssertBoyIsFree();
    }

    [Fact]
    public void The_tools_button_makes_way_for_the_card_with_his_wish_at_once()
    {
        BeginErrands();
        Run.EnterSandbox();
        AwaitCall(CareTaskKind.Remote);
        Assert.True(Director.Object.Find("Admin tools")!.IsActive);
    }

    [Fact]
    public void A_giant_in_the_bath_takes_his_towel_and_feels_the_heat()
    {
        BeginErrands();
        Run.EnterSandbox();
        Pocket(Care.world!.towel!);
        AwaitCall(CareTaskKind.Towel);
        Director.SetOriginalScale(SandboxDirector.MaximumSize);
        PutBoy(FireChores.AtBathStove);
        Assert.True(Pilot.HandOver());

        Overheat(Scenes.Find<Banya.BathClimate>()!);
        Game.Until(() => Dad.Is(DadBusy.BathBurn), within: 20);
    }

    [Fact]
    public void The_dog_eats_from_a_spawned_bowl_and_gets_over_its_loss()
    {
        BeginErrands();
        Run.EnterSandbox();
        var dog = Scenes.Find<DogQuest>()!;
        var bowl = TakeSpawned(DogQuest.EmptyDish);
        Chores.CookSoup();
        Assert.True(Chores.Pot.FillDogDish(bowl, out _));

        Assert.True(dog.TryFeed(Pockets, out _));
        Assert.True(bowl.Object.Find("Soup")!.IsActive);
        Game.Seconds(4);
        Director.Clear();
        Game.Until(() => dog.CurrentPhase == DogQuest.Phase.Calm, within: 120);
    }

    [Fact]
    public void A_spawned_bucket_leaves_no_steam_on_the_hob()
    {
        BeginErrands();
        Run.EnterSandbox();
        var bucket = TakeSpawned(WaterBucketItem.WaterId);
        var hob = Breakout.Hob;
        hob.stove!.AddFuel();
        Assert.True(hob.HasHeat && Pockets.SelectItem(bucket.ItemId) && hob.TryUse(Pockets, out _));
        Game.Seconds(hob.boilSeconds);
        Assert.True(hob.steam!.IsEmitting && hob.boilingAudio!.IsPlaying);

        Director.Clear();
        Game.Frames(2);
        Assert.False(hob.steam.IsEmitting || hob.boilingAudio.IsPlaying);
    }

    [Fact]
    public void A_spawned_towel_goes_back_to_the_bath_house()
    {
        BeginErrands();
        Run.EnterSandbox();
        var towel = TakeSpawned("care_towel");
        Care.world!.SendHome(Pockets.TakeSelectedForUse(null)!, Dad.Object);
        AssertAt(Care.world.towelHome!, towel);
    }

    [Fact]
    public void A_thrown_thing_vanishes_in_the_air()
    {
        BeginErrands();
        Run.EnterSandbox();
        var item = TakeSpawned("potato");
        Game.Seconds(0.5f);
        Game.Press(Key.G);
        Game.Until(() => item.IsActive && item.Need<Body>().Velocity.Length() > 3, within: 2);

        Director.Clear();
        Game.Seconds(3);
        Assert.True(!item.Alive && Chores.Held == null);
        AssertBoyIsFree();
    }
}
