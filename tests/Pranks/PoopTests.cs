using static Zumel.Tests.Outhouse;

namespace Zumel.Tests;

public sealed class PoopTests : HouseworkTests
{
    private static readonly Vector3 spot = new(-22, 0, -44);

    private void Throw(Vector3 at)
    {
        PutBoy(spot + new Vector3(-4.5f, 0.3f, 0));
        Game.Seconds(0.4f);
        Aim(at);
        Game.Press(Key.MouseLeft);
    }

    private static Vector3[] Posed(SkinnedVisual skin)
    {
        var points = new Vector3[skin.Mesh!.Points.Length];
        skin.Deform(points);
        return points;
    }

    private void AssertLieOnHim(IEnumerable<SkinnedVisual> marks)
    {
        var worn = Dad.animator!.AllBelow<SkinnedVisual>().SelectMany(Posed).ToArray();
        foreach (var mark in marks)
            Assert.InRange(Posed(mark).Take(30).Max(point => worn.Min(cloth => Vector3.Distance(cloth, point))), 0, 0.001f);
    }

    [Fact]
    public void The_hole_gives_to_a_boy_who_looks_down_into_it_and_has_room()
    {
        BeginWork();
        Chores.Face(Inside, Rim);
        Assert.IsType<FrozenToiletSeat>(Pockets.InteractionTarget);
        Chores.Face(Inside + Vector3.Forward * 2, Hole);        // through the wall
        Assert.Null(Pockets.InteractionTarget);

        Chores.Face(Inside, Hole);
        Assert.Equal("E (Взять)", Chores.Prompt);
        Chores.Use();
        Assert.Equal("toilet_poop", Chores.Held);
        FillPockets();
        Chores.Use();
        Assert.Equal(("Нет места в инвентаре", 1), (Chores.Prompt, Pockets.CountItem("toilet_poop")));
    }

    [Fact]
    public void Over_the_hole_too_a_full_bucket_is_for_the_seat()
    {
        BeginWork();
        Chores.GiveWater();
        Chores.Face(Inside, Hole);
        Chores.Use(5);
        Assert.Equal((true, 0), (Seat.IsFrozen, Pockets.CountItem("toilet_poop")));
    }

    [Fact]
    public void Thrown_it_bursts_stains_and_enrages_him()
    {
        Begin();
        PutFatherInTheYard(spot);
        CaptureScenes.StandFather(spot, Inside);
        new Chores(Game).Give("toilet_poop");
        Throw(spot + Vector3.Up * 1.8f);
        Game.Until(() => Dad.IsAggressive, within: 1);
        Assert.Equal((30, 15, 2, 1), (Mood.Mood, Run.CoinsEarned, Stains.Count, PoopItem.BurstCount));
        Assert.True(HasFlag("poop_hit"));

        PutBoy(new(0, 0.3f, 30));
        var face = Dad.animator!.AllBelow<SkinnedVisual>().Find(skin => skin.MorphIndex("Angry") >= 0)!;
        Game.Seconds(5.5f);
        Assert.Equal(100, face.GetMorph(face.MorphIndex("Angry")));
        Game.Seconds(0.7f);
        Assert.InRange(face.GetMorph(face.MorphIndex("Angry")), 0, 85);
    }

    [Theory]
    [InlineData(DadOutfit.Winter)]
    [InlineData(DadOutfit.House)]
    [InlineData(DadOutfit.Bath)]
    public void Five_hits_leave_stains_that_lie_on_what_he_wears_and_only_the_first_costs_mood(DadOutfit outfit)
    {
        Begin();
        CaptureScenes.StandFather(spot, Inside);
        Dad.Wardrobe.SetOutfit(outfit);
        Game.Frames(2);
        for (var hit = 0; hit < 6; hit++) Assert.True(Soil(Dad, height: 0.2f + 0.5f * hit));
        Assert.Equal((30, 5, 10), (Mood.Mood, Stains.HitCount, Marks.Count));

        PutBoy(spot + new Vector3(-12, 0.3f, 6));
        Game.Seconds(1.3f);                     // he runs, and shouts
        AssertLieOnHim(Marks);

        Dad.Wardrobe.SetOutfit(outfit == DadOutfit.Winter ? DadOutfit.House : DadOutfit.Winter);
        Game.Frames(2);
        Assert.All(Marks, mark => Assert.True(mark.IsHidden));
        Dad.Wardrobe.SetOutfit(outfit);
        Game.Frames(2);
        Assert.All(Marks, mark => Assert.False(mark.IsHidden));
    }

    [Fact]
    public void A_costume_takes_stains_of_its_own_and_hides_those_of_the_coat()
    {
        Begin(GameDifficulty.Ghost);
        PutFatherInTheYard(spot);
        Game.Frames(2);
        Soil(Dad);
        Dad.Need<ZumelSkinSwitcher>().SetSkinByIndex(1);
        Game.Frames(2);
        Soil(Dad);
        Game.Frames(2);
        Assert.Equal([true, false, false, false], Marks.Select(mark => mark.IsHidden));
        AssertLieOnHim(Marks.Skip(1));
    }

    [Fact]
    public void A_miss_lies_on_the_snow_for_15_seconds_and_cannot_be_taken()
    {
        BeginWork();
        Chores.Give("toilet_poop");
        Throw(spot + new Vector3(2, 0, 3));
        Game.Until(() => Scenes.Find<PoopItem>() is { HasLanded: true }, within: 2);
        var find = Scenes.Find<PoopItem>()!;
        Game.Seconds(14.8f);
        var snow = Scenes.Find<DaruzSnow>()!.SnowSurfaceHeight(find.Object.Position);
        Assert.Equal(snow, find.Object.Position.Y, 0.06f);
        Assert.True(find.Need<InventoryItem>().PickupLocked);
        Game.Until(() => !find.Alive, within: 0.3f);
    }
}
