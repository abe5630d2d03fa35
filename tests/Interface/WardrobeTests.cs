using static Zumel.Tests.Interface.Visitor;

namespace Zumel.Tests.Interface;

public sealed class WardrobeTests : IDisposable
{
    private readonly TestGame game = new(new() { Scene = "MainMenu", Language = "ru", Draws = false });

    private static MainMenuSkinPreview Wardrobe => Scenes.Find<MainMenuSkinPreview>()!;
    private static string Worn => Wardrobe.dancer.TargetRenderer!.Mesh!.Name;

    public void Dispose() => game.Dispose();

    [Fact]
    public void What_is_tried_on_comes_off_again_and_what_is_worn_goes_into_the_run()
    {
        game.Frames(2);
        game.Click("Гардероб");
        Assert.True(Reads("Надето") && Reads("+100 за достижение") && !Reads("Играть"));
        game.Click("Клоун");
        Assert.True(Reads("Надеть") && Worn == "Zumel Clown (bound)");
        game.Press(Key.Escape);
        Assert.Equal((true, false, "Clothes", ZumelSkin.Original), (Reads("Играть"), Reads("Клоун"), Worn, ZumelSkinSelection.Selected));

        game.Click("Гардероб");
        Drag(Saying("Царь").Rect.Screen.Center, up: 420);
        Assert.Equal("Clothes", Worn);
        game.Click("Хот-дог");
        game.Click("Надеть");
        Assert.True(Reads("Надето") && !Wardrobe.action.IsUsable);
        Assert.Equal(ZumelSkin.Hotdog, Assert.Single(Wardrobe.cards, card => card.equipped.IsEnabled).skin);
        game.Click("Назад");
        game.Click("Гардероб");
        Assert.True(Reads("Дед Мороз") && !Reads("Банан"));

        Scenes.Load("Daruz");
        game.Until(() => GameRunState.Active != null);
        game.Frames(3);
        var dad = Scenes.Find<DadLeisureAI>()!;
        Assert.Equal((DadOutfit.House, "Zumel Hotdog (bound)"), (dad.CurrentOutfit, ZumelSkinSwitcher.ClothesOf(dad.animator!)!.Mesh!.Name));
    }

    private void Drag(Vector2 from, int up)
    {
        for (var y = 0; y <= up; y += 20)
        {
            game.Touch(0, y == 0 ? TouchPhase.Began : y == up ? TouchPhase.Ended : TouchPhase.Moved, from + new Vector2(0, y));
            game.Frames();
        }
        game.Seconds(1);
    }

    [Theory]
    [InlineData("{\"owned\":7,\"spent\":250}", 15, "750", "Дед Мороз"), InlineData("{\"spent\":", -2, "1000", "Вуня как вуня")]
    public void Whatever_is_stored_the_page_opens(string record, int choice, string balance, string name)
    {
        Prefs.Set("Zumel.Wardrobe.v1", record);
        Prefs.Set(ZumelSkinSelection.PreferenceKey, choice);
        RunCoins.Credit(1000);
        Scenes.Load("MainMenu");
        game.Seconds(1);
        game.Click("Гардероб");
        Assert.Equal((balance, name), (Wardrobe.balance.Text, Wardrobe.nameLabel.Text));
    }

    [Fact]
    public void The_dancer_says_all_his_lines_over_quieter_music_and_only_on_the_main_page()
    {
        var voice = Scenes.FindObject("Голос Вуни в меню")!.Need<Speaker>();
        var music = Wardrobe.danceVoice.music!;
        var face = Wardrobe.dancer.Object.Find("Body")!.Need<SkinnedVisual>();
        var loud = music.Volume;
        HashSet<SoundClip> said = [];
        for (var line = 0; line < 10; line++)
        {
            Assert.Equal(line == 0 ? 5 : 7, SecondsUntilHeSpeaks(), 0.15);
            Assert.True(said.Add(voice.Clip!));
            game.Until(() => face.GetMorph(face.MorphIndex("MouthOpen")) > 60 && music.Volume == loud * 0.42f, within: 2);
            if (line < 9) game.Until(() => !voice.IsPlaying);
        }

        Scenes.Find<MainMenu>()!.ShowSettings();
        game.Frames();
        Assert.Equal((false, loud, 0), (voice.IsPlaying, music.Volume, face.GetMorph(face.MorphIndex("MouthOpen"))));
        game.Seconds(10);
        Scenes.Find<MainMenu>()!.ShowMain();
        Assert.Equal(7, SecondsUntilHeSpeaks(), 0.15);

        double SecondsUntilHeSpeaks()
        {
            var from = Time.RealNow;
            game.Until(() => voice.IsPlaying);
            return Time.RealNow - from;
        }
    }
}
