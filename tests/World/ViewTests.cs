/*
 * Loads the "Daruz" scene without drawing and moves a camera of its own through it, to check what
 * is hidden, coarsened or switched at which distance. Most tests place the eye, let game time pass
 * and then read the state of the scene. The rows of a distance list share one game and build on
 * each other: where showing and hiding have different limits, the result depends on the row
 * before, so they can't be reordered. xUnit makes a new instance for each test, so each gets a
 * fresh game and eye.
 */
namespace Zumel.Tests;

/// <summary>What the estate leaves out, seen by an eye that is moved by hand.</summary>
public class ViewTests : IDisposable
{
    /// <summary>
    /// Must stay above the eye: field initialisers run in written order, and the eye is created in
    /// the active scene.
    /// </summary>
    private readonly TestGame game = new(new() { Scene = "Daruz", Draws = false });
    private readonly SceneObject eye = Scenes.Active.Create("Eye");

    public ViewTests() => eye.Add(new Camera { Order = 1000 });

    public void Dispose() => game.Dispose();

    [Fact]
    public void On_Low_small_details_go_beyond_38_metres_and_return_within_35()
    {
        var details = Scenes.Find<FarViewDetailDistance>()!;
        Assert.True(details.Count > 25);
        var grass = details.targets[^1];
        FarViewQuality.SetLow(true);
        // Between 35 and 38 m the last state holds: 37.5 stays visible after 20, while 35.5 stays
        // hidden after 38.5. The closing 60 leaves the grass hidden for the jump below.
        foreach (var (away, isHidden) in new[] { (60, true), (20, false), (37.5f, false), (38.5f, true), (35.5f, true), (34.5f, false), (60, true) })
        {
            StandBeside(grass.Bounds, away);
            Assert.Equal((away, isHidden), (away, grass.IsHidden));
        }
        game.Frames();
        eye.Position = grass.Bounds.Center;
        game.Frames();
        Assert.False(grass.IsHidden);           // a cut waits for no next look
        // No frame runs after this, so leaving Low must itself bring back every detail.
        FarViewQuality.SetLow(false);
        Assert.DoesNotContain(details.targets, detail => detail.IsHidden);
    }

    [Fact]
    public void On_Low_the_dancers_turn_coarse_earlier_and_far_off_follow_two_bones()
    {
        var crowd = Scenes.Find<CrowdLodQuality>()!;
        var group = crowd.Need<DetailGroup>();
        var skin = crowd.Below<SkinnedVisual>()!;
        Assert.All(skin.Mesh!.Skin, corner => Assert.True(corner.Weights.Y >= corner.Weights.Z));      // else the wrong two were kept
        // The levels are swapped while the component is off, because it takes them over when
        // enabled and gives them back when disabled.
        crowd.IsEnabled = false;
        group.Levels = [0.7f, 0.25f, 0.05f];
        crowd.IsEnabled = true;

        // Neither Low nor distance is enough alone: 30 m without Low and 20 m with it both keep
        // four bones.
        foreach (var (isLow, away, bones) in new[] { (false, 30, 4), (true, 20, 4), (true, 30, 2) })
        {
            FarViewQuality.SetLow(isLow);
            StandBeside(skin.Bounds, away);
            Assert.Equal(bones, skin.BonesEach);
        }
        // 0.25 grows by half to 0.375, 0.7 ends at 0.9 rather than 1.05, and the last level stays
        // as it was.
        Assert.Equal([0.9f, 0.375f, 0.05f], group.Levels);
        crowd.IsEnabled = false;
        Assert.Equal([0.7f, 0.25f, 0.05f], group.Levels);
        Assert.Equal(4, skin.BonesEach);
    }

    [Fact]
    public void A_building_keeps_its_finest_level_from_8_metres_to_10()
    {
        Assert.True(Scenes.FindAll<LodLightmapReference>().Count >= 10);
        var house = Scenes.FindObject("Дачный дом")!.Below<LodLightmapReference>()!;
        // 9 m comes twice on purpose: coming from 20 m nothing is forced (-1), coming from 7.9 m
        // the finest level 0 is kept.
        foreach (var (away, level) in new[] { (20, -1), (9, -1), (7.9f, 0), (9, 0), (10.1f, -1) })
        {
            StandBeside(house.Source!.Bounds, away);
            Assert.Equal((away, level), (away, house.Need<DetailGroup>().ForcedLevel));
        }
    }

    [Fact]
    public void A_stand_in_for_the_distance_follows_the_baked_light_of_its_building()
    {
        const string light = GroundSnowBakedReceiver.UseGroundLighting;
        var building = Scenes.Find<LodLightmapReference>()!;
        var standIn = eye.Add<MeshVisual>();
        building.Source!.Own.Set(light, 1);
        // Configure has to copy the light at once, as no frame runs before the first check; the
        // later change may take until the next frames.
        building.Configure(building.Source, [standIn]);
        Assert.Equal(1, standIn.Own.Get(light).X);
        building.Source.Own.Set(light, 0);
        game.Frames();
        Assert.Equal(0, standIn.Own.Get(light).X);
    }

    [Fact]
    public void The_furniture_is_there_near_the_porch_at_once_after_a_cut_and_when_a_film_asks()
    {
        var props = Scenes.Find<HousePropVisibility>()!;
        var sofa = Scenes.FindObject("Furniture/Sofa")!.Below<MeshVisual>()!;
        var porch = props.Openings[0];
        // Coming closer, the sofa is still hidden at 2.3 m and appears by 2.2; going away, it
        // stays at 2.9 and is gone by 3.1.
        foreach (var (away, isHidden) in new[] { (9, true), (2.3f, true), (2.2f, false), (2.9f, false), (3.1f, true) })
        {
            eye.Position = porch.Center with { X = porch.Min.X - away };
            game.Seconds(0.12f);
            Assert.Equal((away, isHidden), (away, sofa.IsHidden));
        }

        // The short run lets the old wait end and the 60 s one begin, so the timed check can't be
        // what reacts to the jumps below.
        props.checkInterval = 60;
        game.Seconds(0.12f);
        eye.Position = new(10, 3, -8);
        game.Frames();
        Assert.False(sofa.IsHidden);

        eye.Position = new(10, 3, 20);
        game.Frames();
        Assert.True(sofa.IsHidden);
        props.IsEnabled = false;
        Assert.False(sofa.IsHidden);
    }

    [Fact]
    public void Walls_hide_things_only_from_an_eye_in_the_courtyard_and_never_a_door()
    {
        Assert.NotNull(Controller.instance!.cameraTransform!.Get<DaruzCameraOcclusion>());
        var courtyard = eye.Add<DaruzCameraOcclusion>().courtyard;
        // Negative numbers lie inside the courtyard. The state holds for about a metre either side
        // of its edge: 0.5 outside is still on, -0.5 inside is still off.
        foreach (var (beyond, isOn) in new[] { (-5, true), (0.5f, true), (1.5f, false), (-0.5f, false), (-1.5f, true) })
        {
            StandBeside(courtyard, beyond);
            Assert.Equal((beyond, isOn), (beyond, eye.Need<Camera>().UsesOccluders));
        }
        Assert.All(Scenes.FindAll<VillageDoor>(), door => Assert.True(door.leafBody!.Below<Visual>()!.IgnoresOccluders));
    }

    [Fact]
    public void The_clock_of_the_garlands_stands_still_in_a_pause()
    {
        var garland = Scenes.Find<FestiveTreeGarland>()!;
        var bulbs = garland.AllBelow<Visual>().First(visual => visual.Materials.Any(material => material.Shader == "garland"));
        game.Seconds(1);
        Assert.InRange(Clock(), 1, 1.2f);
        Time.Scale = 0;
        game.Seconds(1);
        Assert.InRange(Clock(), 1, 1.2f);
        garland.IsEnabled = false;
        // Disabling writes -1 at once, a value the running clock doesn't give.
        Assert.Equal(-1, Clock());

        float Clock() => bulbs.Own.Get("_GarlandTime").X;
    }

    [Fact]
    public void The_shade_of_the_tiles_is_published_anew_when_something_changes_and_goes_with_the_last()
    {
        var tiles = Scenes.FindAll<TerrainSnowBakedLighting>();
        Assert.Equal(tiles.Count, TerrainSurface.Tiles.Count);
        game.Frames();
        var maps = TerrainSnowBakedLighting.Colors!;
        Assert.Equal((1, tiles.Count), Published());
        game.Frames();
        Assert.Same(maps, TerrainSnowBakedLighting.Colors);

        // One step more in the limit halves the width, say from 1024 to 512, which shows that the
        // maps were built again.
        Quality.Current = Quality.Current with { TextureLimit = Quality.Current.TextureLimit + 1 };
        game.Frames();
        Assert.Equal(maps.Width / 2, TerrainSnowBakedLighting.Colors!.Width);

        // The first tile keeps its shade, yet the published count falls to 0 while the enabled
        // flag stays 1. Only disabling all tiles clears both.
        foreach (var tile in tiles.Skip(1)) tile.Need<Terrain>().Shade = null;
        game.Frames();
        Assert.Equal((1, 0), Published());
        foreach (var tile in tiles) tile.IsEnabled = false;
        Assert.Equal((0, 0), Published());
        Assert.Empty(TerrainSurface.Tiles);

        static (float, float) Published() => (Sky.Globals.Get("_ZumelTerrainLightmapEnabled").X, Sky.Globals.Get("_ZumelTerrainTileCount").X);
    }

    /// <summary>
    /// Measures from the face of the box with the greatest X, at the height and depth of its
    /// centre; a negative distance goes inside. The 0.3 s give checks that don't run each frame
    /// time to notice the move.
    /// </summary>
    private void StandBeside(Bounds thing, float away)
    {
        eye.Position = thing.Center with { X = thing.Max.X + away };
        game.Seconds(0.3f);
    }
}
