namespace Zumel.Tests.Interface;

public sealed class CostumeTests : FatherTests
{
    private ZumelSkinSwitcher Switcher => Dad.Need<ZumelSkinSwitcher>();

    [Fact]
    public void While_he_bathes_the_costume_hangs_where_his_coat_would_and_it_comes_back_onto_him()
    {
        Begin(GameDifficulty.Ghost);
        var rack = Dad.bathHangingClothes!;
        var coat = rack.Below<SkinnedVisual>(inactiveToo: true)!;
        var own = Switcher.TargetRenderer!.Mesh;
        Switcher.SetSkinById("hotDOG");
        SendToBath();
        Game.Until(() => Dad.CurrentOutfit == DadOutfit.Bath && Dad.Phase != DadPhase.Dressing, within: 60);
        var hanging = Assert.Single(rack.AllBelow<SkinnedVisual>());
        Assert.Equal("Selected costume Hanging (runtime)", hanging.Skeleton!.Name);
        Assert.InRange(Vector3.Distance(hanging.Bounds.Min, coat.Bounds.Min) + Vector3.Distance(hanging.Bounds.Max, coat.Bounds.Max), 0, 0.01f);

        Dad.CancelActivityFlow();
        Dad.StartActivityFlow(Dad.Wardrobe.ChangeAtWardrobe(house: false, DadOutfit.Winter, 100), DadBusy.Home);
        Game.Until(() => Dad.Body.Shown == "ChangeClothes" && Dad.Body.Progress > DadWardrobe.SwapAt - 0.02f, within: 60);
        Assert.InRange(Vector3.Distance(hanging.Skeleton.Find(Bone.Head)!.Position, Dad.Body.Find(Bone.Head)!.Position), 0, 0.1f);

        Switcher.RestoreDefaultSkin();
        Game.Frames();
        Assert.Same(coat, Assert.Single(rack.AllBelow<SkinnedVisual>(inactiveToo: true)));
        Assert.True(coat.IsEnabled);
        Assert.Same(own, Switcher.TargetRenderer.Mesh);
    }

    [Fact]
    public void A_costume_that_cannot_be_bound_is_reported_once_and_he_keeps_the_one_he_has()
    {
        Begin();
        Switcher.SetSkinByIndex(1);
        var banana = Switcher.TargetRenderer!.Mesh;
        var knight = Switcher.Catalog!.Find(ZumelSkin.Knight)!;
        knight.boneNames = ["Tail", .. knight.boneNames![1..]];
        var errors = 0;
        Game.ExpectError("Missing bone: Tail");
        Log.Written.Add(line => errors += line.Level == LogLevel.Error ? 1 : 0);
        Switcher.selectedSkin = ZumelSkin.Knight;
        Game.Frames(5);
        Switcher.SetSkinByIndex(12);
        Switcher.SetSkinById("Banana, Clown");
        Assert.Equal((1, ZumelSkin.Banana, banana), (errors, Switcher.SelectedSkin, Switcher.TargetRenderer.Mesh));
    }

    [Fact]
    public void Turned_to_another_figure_it_gives_the_first_its_clothes_back_and_keeps_the_shapes()
    {
        Begin();
        var first = Switcher.TargetRenderer!;
        var own = first.Mesh;
        var other = Models.Place(Scenes.Active.Create("Other"), "father_winter", default, Quaternion.Identity)!;
        var second = ZumelSkinSwitcher.ClothesOf(other)!;
        second.SetMorph(second.MorphIndex("Belly"), 70);
        Switcher.SetSkin(ZumelSkin.Fairy);
        Switcher.Configure(other.GetOrAdd<Motion>(), second, Switcher.Catalog);
        Game.Frames();
        Assert.Same(own, first.Mesh);
        Assert.Equal(("Zumel Fairy (bound)", 70), (second.Mesh!.Name, second.GetMorph(second.MorphIndex("Belly"))));
    }
}
