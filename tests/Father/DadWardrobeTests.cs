/*
 * Tests the father's changes between house, winter and bath clothes, which the wardrobe runs as
 * activity flows at the coat racks. The clothes at the rack are a skeleton of their own: during a
 * change its bones are compared with his, since the pieces must be on him before the models are
 * exchanged and back in place if he is interrupted. What he wears, what hangs at each rack and
 * which body is found under him must agree at the moment of exchange. The remaining tests cover
 * the cuffs, a costume that needs no rack, and changes that are refused with a message.
 */
namespace Zumel.Tests;

public sealed class DadWardrobeTests : FatherTests
{
    [Theory]
    [InlineData(0.02f), InlineData(0.3f)]       // a slow frame jumps over the moment of the change
    public void From_house_to_bath_and_back_he_changes_at_both_racks(float frame)
    {
        Begin(GameDifficulty.Ghost);
        var bench = Plan.Estate.Marker("Bath", "pose").Mark(Scenes.Active.Create("Bath"), "Pose");
        var bath = bench.Add(new DadActivityStation { activity = DadActivityKind.Bath, pose = bench });
        // Added at the end, so that stations[0] is still the place in the house that the loop uses
        // for the way back.
        Dad.stations = [.. Dad.stations, bath];
        // The place before any change, compared again after both trips, so that a shift left
        // behind by a change shows.
        var hook = Dad.houseHangingClothes!.Position;
        Dad.CancelActivityFlow();

        var changes = new List<(DadOutfit, SceneObject?)>();
        foreach (var station in new[] { bath, Dad.stations[0] })
        {
            Dad.StartActivityFlow(Dad.Wardrobe.EnsureWardrobeFor(station, 100), DadBusy.Home);
            while (Dad.Busy != DadBusy.Nothing)
            {
                var worn = Dad.CurrentOutfit;
                // Only the dressing runs at the frame length under test; the walk between the
                // racks keeps to 0.02 s.
                Game.Frames(1, Dad.Phase == DadPhase.Dressing ? frame : 0.02f);
                if (Dad.CurrentOutfit == worn) continue;
                // Notes the rack within 2 m of him in the frame of the change, or null if there is
                // none, so a change made on the way spoils the list.
                changes.Add((Dad.CurrentOutfit, Array.Find([Dad.houseCoatRack, Dad.bathCoatRack], rack => (rack!.Position - Dad.Body.Position).Length() < 2)));
                Assert.Single(Dad.Object.AllBelow<Motion>());
                // Something hangs at the house rack only while he wears house clothes, and at the
                // bath rack only while he is dressed for the bath. In winter clothes both are
                // bare, for then he has the coat on.
                Assert.Equal(Dad.CurrentOutfit == DadOutfit.House, Dad.houseHangingClothes.IsEnabled);
                Assert.Equal(Dad.CurrentOutfit == DadOutfit.Bath, Dad.bathHangingClothes!.IsEnabled);
            }
            Assert.True(Dad.Wardrobe.wardrobeReady, Dad.lastNavigationError);
        }
        Assert.Equal([(DadOutfit.Winter, Dad.houseCoatRack), (DadOutfit.Bath, Dad.bathCoatRack), (DadOutfit.Winter, Dad.bathCoatRack), (DadOutfit.House, Dad.houseCoatRack)], changes);
        Assert.True(Vector3.Distance(hook, Dad.houseHangingClothes.Position) < 0.001f);
    }

    [Fact]
    public void Only_his_coat_has_cuffs_and_they_end_at_his_wrists()
    {
        Begin();
        var cuff = Dad.Object.Find("Left inner winter cuff")!;
        Assert.False(cuff.IsEnabled);
        PutFatherInTheYard(new(-21, 0, -26));
        Game.Seconds(1);
        Assert.True(cuff.IsEnabled);
        // The hand is brought into the cuff's own space, so the test holds however the arm is
        // turned.
        Assert.True(cuff.Need<MeshVisual>().Mesh!.Bounds.Contains(cuff.PointToLocal(Dad.Body.Find(Bone.LeftHand)!.Position)));
    }

    [Fact]
    public void The_clothes_are_on_him_before_the_exchange_and_back_at_the_rack_when_he_is_interrupted()
    {
        Begin(GameDifficulty.Ghost);
        Game.Frames(2);
        Bone[] pieces = [Bone.Head, Bone.Hips, Bone.LeftHand, Bone.LeftFoot, Bone.RightFoot];
        var clothes = Dad.houseHangingClothes!.Need<Skeleton>();
        // Where the pieces hang at rest, noted before he touches them; the end of the test
        // compares with these exactly.
        var hung = Array.ConvertAll(pieces, piece => clothes.Find(piece)!.Position);
        Dad.CancelActivityFlow();
        Dad.StartActivityFlow(Dad.Wardrobe.ChangeAtWardrobe(house: true, DadOutfit.Winter, 100), DadBusy.Home);
        // Stops just short of the exchange: he still counts as dressed for the house, yet each
        // piece must already be within 0.1 m of his own bone, or the swap of models would show as
        // a jump.
        Game.Until(() => Dad.Body.Shown == "ChangeClothes" && Dad.Body.Progress > DadWardrobe.SwapAt - 0.02f, within: 60);
        Assert.Equal(DadOutfit.House, Dad.CurrentOutfit);
        Assert.All(pieces, piece => Assert.InRange(Vector3.Distance(clothes.Find(piece)!.Position, Dad.Body.Find(piece)!.Position), 0, 0.1f));

        Dad.CancelActivityFlow();
        Game.Seconds(1);
        // Compared without tolerance, so the way back has to end on the hanging pose and not
        // merely near it.
        Assert.Equal(hung, Array.ConvertAll(pieces, piece => clothes.Find(piece)!.Position));
        Assert.Equal(1, Dad.Body.Find(Bone.RightFoot)!.LocalScale.Y, 0.01f);        // no longer drawn in for the boot
    }

    [Fact]
    public void Clothes_that_he_let_go_of_swing_back_to_the_rack_also_when_he_takes_them_again_at_once()
    {
        Begin(GameDifficulty.Ghost);
        var clothes = Dad.houseHangingClothes!.Need<Skeleton>().Find(Bone.Hips)!;
        Dad.CancelActivityFlow();
        Change();
        Game.Until(() => Dad.Body.Shown == "ChangeClothes" && Dad.Body.Progress > 0.5f, within: 60);

        // No frame passes between the cancel and the new change, so the clothes are taken again
        // before they have had time to return.
        Dad.CancelActivityFlow();
        Change();
        var wasWorn = false;
        for (var frame = 0; frame < 200 && !wasWorn; frame++)
        {
            var before = clothes.Position;
            Game.Frames();
            // More than 0.2 m in one frame would be a leap to the rack or to him instead of a
            // swing.
            Assert.InRange(Vector3.Distance(before, clothes.Position), 0, 0.2f);
            wasWorn = Dad.CurrentOutfit == DadOutfit.Winter;
        }
        // Without this the loop could run out after 200 frames and pass although he never put the
        // coat on.
        Assert.True(wasWorn);

        void Change() => Dad.StartActivityFlow(Dad.Wardrobe.ChangeAtWardrobe(house: true, DadOutfit.Winter, 100), DadBusy.Home);
    }

    [Theory]
    [InlineData(DadOutfit.House, DadOutfit.Winter)]
    [InlineData(DadOutfit.Winter, DadOutfit.House)]
    public void His_hat_goes_with_his_hand(DadOutfit worn, DadOutfit next)
    {
        Begin(GameDifficulty.Ghost);
        Dad.Wardrobe.SetOutfit(worn);
        Dad.CancelActivityFlow();
        Dad.StartActivityFlow(Dad.Wardrobe.ChangeAtWardrobe(house: true, next, 100), DadBusy.Home);
        Game.Until(() => Dad.Body.Shown == "ChangeClothes", within: 60);

        const float atRest = 0.05f;     // m from the shelf or from his head
        var hat = Dad.houseHangingClothes!.Need<Skeleton>().Find(Bone.Head)!;
        var shelf = Vector3.Zero;
        var onItsWay = 0;
        // Looks only at frames in which the hat is under way: those where it is hidden, on the
        // shelf or on his head are skipped. What is left must be near his left hand.
        for (; Dad.Body.Shown == "ChangeClothes"; Game.Frames())
        {
            // The first frame of the animation gives the place on the shelf; default means not yet
            // noted.
            if (shelf == default) shelf = hat.Position;
            if (!hat.IsActive || Vector3.Distance(hat.Position, shelf) < atRest) continue;
            if (Vector3.Distance(hat.Position, Dad.Body.Find(Bone.Head)!.Position) < atRest) continue;
            onItsWay++;
            Assert.InRange(Vector3.Distance(hat.Position, Dad.Body.Find(Bone.LeftHand)!.Position), 0, 0.55f);
        }
        // At least five frames must have been measured, or the test would pass without having seen
        // the hat carried.
        Assert.True(onItsWay > 4);
    }

    [Fact]
    public void In_a_costume_he_needs_no_rack_between_house_and_yard()
    {
        Begin(GameDifficulty.Ghost);
        Dad.Need<Zumel.Interface.ZumelSkinSwitcher>().SetSkin(Zumel.Interface.ZumelSkin.Banana);
        foreach (var (station, outfit) in new[] { (Dad.stations[0], DadOutfit.House), (Dad.toiletStation!, DadOutfit.Winter), (Dad.stations[0], DadOutfit.House) })
        {
            Dad.StartActivityFlow(Dad.Wardrobe.EnsureWardrobeFor(station, 100));
            // No frame is stepped after the start, so the change must be done within the call
            // itself, without a walk to the rack. Nothing may hang there in any of the three
            // outfits.
            Assert.Equal((true, outfit, false), (Dad.Wardrobe.wardrobeReady, Dad.CurrentOutfit, Dad.houseHangingClothes!.IsEnabled));
            // In the costume the winter body serves for the house as well, so it stays the one
            // found under him throughout.
            Assert.Same(Dad.winterAnimator, Assert.Single(Dad.Object.AllBelow<Motion>()));
        }
    }

    [Fact]
    public void A_change_that_cannot_be_made_says_why()
    {
        Begin(GameDifficulty.Ghost);
        // The refusal, too, must come within the call, and it must leave him in his house clothes.
        void Fails(bool house, DadOutfit next, string why)
        {
            Dad.StartActivityFlow(Dad.Wardrobe.ChangeAtWardrobe(house, next, 100));
            Assert.Equal((false, why, DadOutfit.House), (Dad.Wardrobe.wardrobeReady, Dad.lastNavigationError, Dad.CurrentOutfit));
        }
        var crate = Scenes.Active.Create("Crate");
        crate.Position = Dad.houseCoatRack!.Position;
        // Covers the floor round the rack, so that he finds no place to stand before it.
        crate.Add(new BoxShape { Size = new(5, 3, 3) });
        Fails(house: true, DadOutfit.Winter, "Нет свободного подхода к вешалке: WallCoatRackHouse");

        Dad.bathAnimator = null;
        Fails(house: false, DadOutfit.Bath, "Не настроена модель для переодевания: Bath");
        // The wardrobe's two ways in each refuse a missing model, with a message of their own.
        Assert.False(Dad.Wardrobe.SetOutfit(DadOutfit.Bath));
        Assert.Equal("Не назначена модель одежды: Bath", Dad.lastNavigationError);

        // The crate still stands at the rack, so this also shows that missing clothes are reported
        // before a blocked approach.
        Dad.houseHangingClothes = null;
        Fails(house: true, DadOutfit.Winter, "Не найдена вешалка или дочерняя одежда: дом");
    }
}
