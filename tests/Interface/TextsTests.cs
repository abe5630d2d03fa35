/*
 * Checks the language tables against each other, against the fonts and against the words that the
 * game shows, and then how LangController translates and changes language. Each test gets a fresh
 * game in Russian and one controller in its active scene. Labels, items and errands carry Russian
 * text, which the controller turns into the current language when it is drawn or passed to
 * PreprocessText. Errors that a test provokes are announced with ExpectError beforehand.
 */
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Zumel.Tests.Interface;

public partial class TextsTests : IDisposable
{
    /// <summary>
    /// The game has to be built before the field below, which puts its controller into the active
    /// scene.
    /// </summary>
    private readonly TestGame game = new(new() { Language = "ru", Draws = false });
    private readonly LangController texts = Scenes.Active.Create("Texts").Add<LangController>();

    public void Dispose() => game.Dispose();

    [GeneratedRegex(@"\{\d\}")]
    private static partial Regex Places();

    [Fact]
    public void All_tables_hold_the_same_texts_with_the_same_places_to_fill()
    {
        var languages = Enum.GetValues<LangController.Language>();
        // A new language needs a table and a name in the menu as well as its enum value.
        Assert.Equal(languages.Length, Resources.LoadAll<string>("text").Count);
        Assert.Equal(languages.Length, MainMenuLanguageDropdown.Names.Length);
        var tables = languages.Select(language => XDocument.Parse(texts.TableOf(language)!).Descendants("text").ToList()).ToList();
        // The one attribute holds both parts: its name is the id, its value the text. The
        // dictionaries below rely on that, and they throw if an id occurs twice in a table.
        Assert.All(tables.SelectMany(t => t), element => Assert.Single(element.Attributes()));
        var all = tables.Select(t => t.Select(e => e.FirstAttribute!).ToDictionary(a => a.Name.LocalName, a => a.Value)).ToList();
        // The ids come from all tables together, so a text that only one language has is found
        // too.
        foreach (var id in all.SelectMany(t => t.Keys).Distinct().Where(id => id != "capture_lives_remaining"))     // two Russian plurals stand in the code
        {
            Assert.All(languages, language => Assert.True(all[(int)language].GetValueOrDefault(id, "").Length > 0, $"{id} is missing in {language}"));
            // The places are sorted before they are compared, because word order differs between
            // languages: "{1} of {0}" agrees with "{0}: {1}", but a text that has lost its {1}
            // does not.
            Assert.True(all.Select(t => string.Concat(Places().Matches(t[id]).Select(m => m.Value).Order())).Distinct().Count() == 1, $"{id} has other places");
        }
    }

    [Fact]
    public void Every_letter_is_in_the_font_and_only_Russian_is_written_in_Russian()
    {
        // Russian is the first language and is skipped here; its table joins in again for the
        // letters below.
        string[] foreign = [.. Enum.GetValues<LangController.Language>().Skip(1).Select(language => texts.TableOf(language)!)];
        Assert.All(foreign, table => Assert.DoesNotMatch(@"\p{IsCyrillic}", table));
        // Runes keep a character whole even when it takes two chars. Line breaks and other control
        // characters lie below the space and need no glyph.
        foreach (var letter in string.Concat([texts.textRu, .. foreign]).EnumerateRunes().Distinct().Where(letter => letter.Value >= ' '))
            Assert.True(UiTypography.Font!.Has(letter) && Font.Bold.Has(letter), $"There is no {letter}.");
    }

    [Fact]
    public void Achievements_and_endings_do_without_the_words_in_the_code()
    {
        // The first enum value is passed over. The ids are put together from number and step,
        // counted from 1: the second hint of ending 3 is ending_hint_3_2.
        var endings = Enum.GetValues<EndingId>().Skip(1).SelectMany(ending => Enumerable.Range(1, EndingHintCatalog.Count((int)ending))
            .Select(step => $"ending_hint_{(int)ending}_{step}").Append("run_ending_" + EndingCatalog.Key(ending)).Append("run_hint_" + EndingCatalog.Key(ending)));
        var achievements = AchievementCatalog.Entries.SelectMany(entry => new[] { entry.TitleKey, entry.DescriptionKey });
        // GetText answers an unknown id with words and not with an exception, so the answer itself
        // has to be searched.
        Assert.All(endings.Concat(achievements), id => Assert.DoesNotContain(LangController.NoText, texts.GetText(id)));
    }

    [Fact]
    public void All_that_can_be_taken_or_used_on_the_estate_has_its_words_in_the_tables()
    {
        Scenes.Load("Daruz");
        game.Frames(2);
        texts.ChangeLangENG();
        var pockets = Scenes.Find<PlayerInventory>()!;
        // Gathers the Russian words from the loaded scene, inactive items included, and splits
        // them at line breaks so that each line is looked up by itself.
        var said = Scenes.FindAll<InventoryItem>(inactiveToo: true).Select(item => item.DisplayName).Concat(
            Scenes.FindAll<InventoryUseTarget>().SelectMany(target => new[] { target.GetInteractionVerb(pockets), target.GetActionLabel(pockets), target.HoverRequirement(pockets) }))
            .SelectMany(text => text.Split('\n'))
            .Concat(World.ItemKind.All.Select(kind => kind.Name))
            .Concat(Errand.All.SelectMany(errand => new[] { errand.Title, errand.Place, errand.Requirement })).ToList();
        // Assert.All passes on an empty list; one known name proves that the gathering found
        // something.
        Assert.Contains("Лопата для снега", said);
        Assert.All(said.Distinct(), text => Assert.DoesNotMatch(@"\p{IsCyrillic}", texts.PreprocessText(text)));
    }

    [Fact]
    public void Whatever_he_holds_against_the_boy_is_told_in_every_language_in_two_lines()
    {
        var canvas = Scenes.Active.Create("Canvas").Add<Canvas>();
        var board = new ReasonLine(canvas.Object.GetOrAdd<UiRect>());
        // The label is made by ReasonLine, so it can only be looked up once the board exists.
        var label = canvas.Below<Label>(inactiveToo: true)!;
        foreach (var language in Enum.GetValues<LangController.Language>())
        {
            texts.ChangeLanguage(language);
            var reasons = Enum.GetValues<Grievance>().Skip(1).SelectMany(why => new[] { GrievanceWords.Alarm(why), GrievanceWords.Lesson(why) });
            foreach (var told in reasons.Concat([GrievanceWords.BringIt, GrievanceWords.GotAway, SnowManners.NextStep, GateInspection.Warning]))
            {
                board.Show(told);
                Assert.NotEqual("", label.Drawn);
                if (language != LangController.Language.Rus) Assert.DoesNotMatch(@"\p{IsCyrillic}", label.Drawn);
                // Compares the height within the label's own width with that of the text measured
                // without a width. Two lines come to about 2 and three to about 3, so 2.5 parts
                // them.
                Assert.True(label.Measure(label.Rect.Local.Width).Y < 2.5f * label.Measure().Y, $"{language}: {label.Drawn}");
            }
        }
    }

    [Fact]
    public void A_list_takes_its_options_from_the_tables()
    {
        var list = DifficultyDropdownStyle.Build("List", Scenes.Active.Create("Page").Add<Canvas>().Object.GetOrAdd<UiRect>());
        var words = list.Object.Add(new LocalizedDropdown { textIDs = ["run_timer_on", "run_timer_off"] });
        game.Frames(2);
        // Chosen before the language changes: the refresh must replace the words and keep the
        // position, so that 1 now reads "Off".
        list.SetQuietly(1);
        texts.ChangeLangENG();
        words.Refresh();
        Assert.Equal(["On", "Off"], list.Options);
        Assert.Equal((1, "Off"), (list.Value, list.Caption!.Text));
    }

    [Fact]
    public void A_damaged_table_is_reported_and_English_stands_in()
    {
        // A second controller does not survive beside a living one, so the first has to go, with a
        // frame to let it, before the damaged one is made.
        texts.Object.Destroy();
        game.Frames();
        game.ExpectError("XML error in localization file 'German'");
        // The closing tag of the root is missing, so the table cannot be parsed, although the
        // entry in it is sound.
        var damaged = Scenes.Active.Create("Texts").Add(new LangController { textGerman = "<texts><text ui_play=\"Spielen\"/>" });
        damaged.ChangeLangGER();
        Assert.Equal("Play", damaged.PreprocessText("Играть"));
    }

    /// <summary>
    /// Covers capitals, line breaks, numbers and names inside a sentence, and sentences joined by a
    /// dot. Text without a translation must come back as it was, down to its double space.
    /// </summary>
    [Theory]
    [InlineData("Настройки", "Settings")]
    [InlineData("НАСТРОЙКИ", "Settings")]
    [InlineData("Бросить\nснежок", "Throw the snowball")]
    [InlineData("Дрова 3/12", "Wood 3/12")]
    [InlineData("Капуста: можно нести только 32", "Cabbage: you can only carry 32")]
    [InlineData("Удерживать E (Обыскать)", "Hold E (Search)")]
    [InlineData("Админ-режим", "Admin mode")]
    [InlineData("Борщ готов · осталось порций 2/3", "The borscht is ready · servings left 2/3")]
    [InlineData("Шашлык сгорел · положи дрова для новой порции · клавиша 3", "The shashlik is burnt · put wood in for a new batch · key 3")]
    [InlineData("Зюзюка  7", "Зюзюка  7")]
    [InlineData("Daruz 45%", "Daruz 45%")]
    public void Russian_labels_are_translated_as_they_are_drawn(string russian, string english)
    {
        var label = Ui.Create<Label>(Scenes.Active.Create("Canvas").Add<Canvas>().Object, "Label");
        label.Text = russian;
        game.Frames();
        Assert.Equal(russian, label.Drawn);
        texts.ChangeLanguageByIndex(1);
        Assert.Equal(english, label.Drawn);
        // Only what is drawn is translated. Text keeps the Russian, from which the next change of
        // language can start again.
        Assert.Equal(russian, label.Text);
    }

    [Fact]
    public void A_sentence_that_the_tables_lack_is_an_error()
    {
        texts.ChangeLangENG();
        game.ExpectError("Зюзюка");
        Ui.Create<Label>(Scenes.Active.Create("Canvas").Add<Canvas>().Object, "Label").Text = "Зюзюка";
        game.Frames();
    }

    [Fact]
    public void A_change_of_language_begins_the_scene_anew_even_in_a_pause()
    {
        var loads = 0;
        // Stands in for a real scene and only counts how often it is loaded.
        Scenes.Define("Here", _ => { loads++; return []; });
        // The scene just defined is the last in the list, hence the index.
        var changer = Scenes.Active.Create("Changer").Add(new LangChanger { sceneBuildIndex = Scenes.Names.Count - 1 });
        Time.Scale = 0;
        // An index without a language must neither load the scene nor change the language.
        changer.ChangeLanguageByIndex(99);
        game.Seconds(0.3f);
        Assert.Equal((0, LangController.Language.Rus), (loads, texts.currLang));
        // With the time scale at 0 the load must still come within 0.3 seconds, and come once.
        changer.ChangeLanguageGER();
        game.Seconds(0.3f);
        Assert.Equal((1, LangController.Language.German), (loads, texts.currLang));
    }

    [Fact]
    public void Missing_texts_say_so_and_a_wrong_language_changes_nothing()
    {
        texts.ChangeLanguageByIndex(99);
        Assert.Equal(LangController.Language.Rus, texts.currLang);
        // A blank id and an unknown one get different answers, and the unknown one is named in its
        // own.
        Assert.Equal("empty localization id", texts.GetText(" "));
        Assert.Equal("nothing error localization", texts.GetText("nothing"));
        var second = Scenes.Active.Create("Second").Add<LangController>();
        // The newcomer gives way, so whoever holds the first controller keeps the valid one.
        Assert.False(second.Alive);
        Assert.Same(texts, LangController.instance);
    }
}
