namespace Zumel.Tests;

public class InterfaceTests : IDisposable
{
    private readonly TestGame game = new(new() { Draws = false, Width = 1280, Height = 720 });
    private readonly SceneObject canvas = Scenes.Active.Create("Canvas");

    public InterfaceTests() => canvas.Add<Canvas>();
    public void Dispose() => game.Dispose();

    private T Make<T>(SceneObject parent, Vector2 corner, Vector2 position, Vector2 size) where T : UiComponent, new()
    {
        var made = Ui.Create<T>(parent, typeof(T).Name);
        made.Rect.Pin(corner, position, size);
        return made;
    }

    private static (float, float, float, float) Numbers(Rect r) => (MathF.Round(r.X), MathF.Round(r.Y), MathF.Round(r.Width), MathF.Round(r.Height));

    [Theory]
    [InlineData(1280, 720, 1160, 40, 100, 50)]      // 20 from the lower right corner
    [InlineData(2560, 1440, 2320, 80, 200, 100)]
    [InlineData(1024, 768, 913, 37, 92, 46)]       // between the scales of width and height
    public void Rectangles_follow_the_screen_at_once(int width, int height, float x, float y, float w, float h)
    {
        var panel = Ui.Create<UiRect>(canvas, "Panel").Fill(20);
        var box = Make<Picture>(panel.Object, new(1, 0), new(0, 20), new(100, 50));
        Assert.Equal(100, box.Rect.Screen.Width);
        game.Resize(width, height);
        Assert.Equal((x, y, w, h), Numbers(box.Rect.Screen));
        Assert.True(box.Rect.ToLocal(box.Rect.Screen.Center, out var local));
        Assert.True(Vector2.Distance(local, new(-50, 25)) < 0.1f);

        // Half the size around its corner, and a copy keeps its place.
        box.Object.LocalScale = new(0.5f);
        var copy = box.Object.Clone(panel.Object);
        Assert.Equal(w / 2, copy.Need<UiRect>().Screen.Width, 0.6f);
        Assert.Equal(Numbers(box.Rect.Screen), Numbers(copy.Need<UiRect>().Screen));
    }

    [Fact]
    public void Layouts_place_what_is_switched_on_and_grow_with_it()
    {
        var grid = Make<UiGrid>(canvas, new(0, 1), default, new(330, 10));
        (grid.CellSize, grid.Gap, grid.Padding, grid.FitsContent) = (new(100, 40), new(10, 5), new(5, 7, 5, 3), true);
        var cells = Enumerable.Range(0, 5).Select(_ => Ui.Create<Picture>(grid.Object, "Cell")).ToList();
        Assert.Equal(3 + 40 + 5 + 40 + 7, grid.Rect.Local.Height);
        Assert.Equal((115, 720 - 3 - 45 - 40), (cells[4].Rect.Screen.X, cells[4].Rect.Screen.Y));
        cells[0].Object.IsEnabled = cells[1].Object.IsEnabled = false;
        Assert.Equal(3 + 40 + 7, grid.Rect.Local.Height);
        Assert.Equal(5, cells[2].Rect.Screen.X);

        var stack = Make<UiStack>(canvas, new(0, 0), default, new(200, 1));
        (stack.Gap, stack.FitsContent) = (10, true);
        var inner = Make<UiStack>(stack.Object, default, default, new(50, 1));
        inner.FitsContent = true;
        Make<Picture>(inner.Object, default, default, new(50, 30));
        var last = Make<Picture>(stack.Object, default, default, new(50, 20));
        Assert.Equal(60, stack.Rect.Local.Height);
        Assert.Equal(0, last.Rect.Screen.Y);
    }

    private class Noted : UiComponent
    {
        public static readonly List<string> Heard = [];

        protected override void PointerEntered(Pointer p) => Heard.Add("entered");
        protected override void PointerDown(Pointer p) => Heard.Add("down");
        protected override void PointerDragged(Pointer p) => Heard.Add("dragged");
        protected override void PointerUp(Pointer p) => Heard.Add("up");
        protected override void PointerClicked(Pointer p) => Heard.Add("clicked");
        protected override void PointerLeft(Pointer p) => Heard.Add("left");
    }

    [Fact]
    public void A_graphic_shows_as_soon_as_it_is_switched_on()
    {
        var picture = Make<Picture>(canvas, default, default, new(300, 300));
        picture.IsEnabled = false;
        Assert.Null(Ui.At(new(100, 100)));
        picture.IsEnabled = true;
        Assert.Same(picture, Ui.At(new(100, 100)));
    }

    [Fact]
    public void A_tap_comes_in_order_and_the_pressed_one_gets_all_that_follows()
    {
        var under = Make<Picture>(canvas, default, default, new(300, 300));
        under.Object.Add<Noted>();
        Make<Picture>(under.Object, default, new(50, 50), new(50, 50));         // hands everything upwards
        Noted.Heard.Clear();
        game.Touch(0, TouchPhase.Began, new(60, 60));
        game.Frames();
        game.Touch(0, TouchPhase.Moved, new(500, 60));
        game.Frames();
        game.Touch(0, TouchPhase.Moved, new(70, 60));
        game.Frames();
        game.Touch(0, TouchPhase.Ended, new(70, 60));
        game.Frames();
        Assert.Equal(["entered", "down", "left", "dragged", "entered", "dragged", "up", "clicked", "left"], Noted.Heard);
    }

    [Fact]
    public void Buttons_answer_only_when_they_can_be_seen_and_used()
    {
        var clicks = 0;
        var group = Make<UiGroup>(canvas, default, default, new(400, 400));
        Make<Picture>(group.Object, default, default, new(100, 100));
        var button = group.Object.Child("Picture")!.Add<Button>();
        button.Clicked.Add(() => clicks++);
        game.Click(button);
        Assert.Equal(1, clicks);

        group.IsUsable = false;
        game.Click(button);
        group.IsUsable = true;
        game.PointAt(new(50, 50));
        game.Hold(Key.MouseLeft);
        game.Frames();
        Assert.False(Input.WasPressed(Key.MouseLeft));          // the press met a control: the world does not see it
        game.PointAt(new(600, 600));
        game.Frames();
        game.Release(Key.MouseLeft);
        game.Frames();
        Assert.Equal(1, clicks);

        var above = Scenes.Active.Create("Above");
        above.Add(new Canvas { Order = 5 });
        Make<Picture>(above, default, default, new(500, 500));
        Assert.Throws<InvalidOperationException>(() => game.Click(button));
        above.Get<Canvas>()!.IsEnabled = false;
        game.Click(button);
        game.Press(Key.Enter);                                  // still selected
        Assert.Equal(3, clicks);

        game.PointAt(new(50, 50));
        game.Hold(Key.MouseLeft);
        game.Release(Key.MouseLeft);
        game.PointAt(new(600, 600));                            // within one slow frame
        game.Frames();
        Assert.Equal(4, clicks);
    }

    [Fact]
    public void Mouse_keys_and_fingers_follow_each_other_and_the_last_one_used_counts()
    {
        var clicked = "";
        var left = Add("left", 0);
        var right = Add("right", 200);

        Check("right", () => game.PointAt(right));
        Check("left", () => game.Press(Key.Right));             // the first one
        Check("", () => Tap(left));                             // nor is anything lit where the mouse was left
        Check("right", () => game.Press(Key.Right));
        game.Press(Key.Enter);
        Check("", () => Tap(left));
        Check("right", () => game.Press(Key.MouseLeft));        // without having moved
        Check("left", () => game.Press(Key.Left));
        Check("right", () => game.PointAt(right + Vector2.One));
        Assert.Equal("left right left right ", clicked);

        Vector2 Add(string name, float x)
        {
            var picture = Make<Picture>(canvas, default, new(x, 0), new(100, 100));
            picture.Name = name;
            picture.Object.Add(new Button { Tints = new() { Over = Color.Black, Seconds = 0 } }).Clicked.Add(() => clicked += name + " ");
            return picture.Rect.Screen.Center;
        }

        void Check(string lit, Action act)
        {
            act();
            game.Frames(2);
            Assert.Equal(lit, string.Concat(Scenes.FindAll<Picture>().Where(picture => picture.Tint == Color.Black).Select(picture => picture.Name)));
        }

        void Tap(Vector2 place)
        {
            game.Touch(0, TouchPhase.Began, place);
            game.Frames();
            game.Touch(0, TouchPhase.Ended, place);
        }
    }

    [Fact]
    public void A_list_is_pulled_by_its_buttons_without_pressing_them()
    {
        var clicks = 0;
        var view = Make<Picture>(canvas, default, default, new(200, 200));
        view.Object.Add<UiMask>();
        var content = Ui.Create<UiRect>(view.Object, "Content").Pin(new(0, 1), default, new(200, 1000));
        var scroll = view.Object.Add(new ScrollView { Content = content });
        var item = Make<Picture>(content.Object, new(0, 1), default, new(200, 100)).Object.Add<Button>();
        item.Clicked.Add(() => clicks++);
        Assert.Equal(1, scroll.Place.Y);

        game.PointAt(new(100, 150));
        game.Hold(Key.MouseLeft);
        game.Frames();
        game.PointAt(new(100, 190));
        game.Frames();
        game.Release(Key.MouseLeft);
        scroll.Halt();
        game.Frames();
        Assert.Equal(0, clicks);
        Assert.Equal(0.95f, scroll.Place.Y, 0.011f);
        scroll.Place = new(0, 0);
        Assert.Equal(0, content.Screen.Y, 0.01f);
        Assert.Null(Ui.At(new(100, 260))?.Above<Button>());     // cut off by the mask
    }

    [Fact]
    public void Sliders_and_lists_take_what_is_chosen()
    {
        var track = Make<Picture>(canvas, default, new(100, 100), new(400, 20));
        var handle = Make<Picture>(track.Object, new(0, 0.5f), default, new(10, 20));
        var slider = track.Object.Add(new Slider { Max = 8, IsWhole = true, Handle = handle.Rect });
        game.Click(slider);
        Assert.Equal(4, slider.Value);
        Assert.Equal(0.5f, handle.Rect.AnchorLow.X);
        slider.Value = 99;
        Assert.Equal(8, slider.Value);

        var list = DifficultyDropdownStyle.Build("List", Ui.Create<UiRect>(canvas, "Place").Pin(default, new(600, 10), new(300, 60)));
        DifficultyDropdownStyle.Apply(list, visibleRows: 3, fontSize: 30);
        list.Rect.Fill();
        list.Options = ["a", "b", "c", "d", "e"];
        var chosen = new List<int>();
        list.Changed.Add(chosen.Add);
        game.Click(list);
        Assert.True(list.OpenList!.Need<UiRect>().Screen.Y > 60);               // there is no room below
        game.Click(list.OpenList!.Find("Item 1: b")!.Need<Toggle>());
        Assert.Equal([1], chosen);
        Assert.Equal("b", list.Caption!.Text);
        Assert.Null(list.OpenList);
        game.Click(list);
        game.Press(Key.Escape);
        Assert.Null(list.OpenList);
    }

    [Fact]
    public void A_text_keeps_its_first_letters_when_their_texture_fills_up_in_the_middle_of_it()
    {
        var label = Make<Label>(canvas, default, default, new(1280, 720));
        (label.Text, label.FontSize) = ("ABCDEFGHIJKLMNOPQRSTUVWXYZ", 400);
        var small = GlyphAtlas.Texture;
        var first = Places();
        Assert.NotSame(small, GlyphAtlas.Texture);
        label.Redraw();
        Assert.Equal(Places(), first);

        UiPoint[] Places()
        {
            var mesh = label.Shape(1);
            return mesh.Points[..mesh.Count];
        }
    }

    [Fact]
    public void A_field_takes_what_is_typed_while_it_is_selected()
    {
        var box = Make<Picture>(canvas, default, default, new(300, 40));
        var field = box.Object.Add(new TextField { Content = Make<Label>(box.Object, default, default, new(300, 40)), MaxLength = 6 });
        var confirmed = new List<string>();
        field.Confirmed.Add(confirmed.Add);
        game.Type("no");
        game.Frames();
        game.Click(field);
        game.Type("снегирь");
        game.Frames();
        game.Press(Key.Backspace);
        game.Press(Key.Enter);
        Assert.Equal(["снеги"], confirmed);
        game.PointAt(new(600, 600));
        game.Press(Key.MouseLeft);
        game.Type("!");
        game.Frames(2);
        Assert.Equal("снеги", field.Content!.Text);
    }

    [Fact]
    public void A_canvas_in_the_world_is_touched_where_it_is_seen()
    {
        var eye = Scenes.Active.Create("Eye");
        eye.Add(new Camera { FieldOfView = 90 });
        var board = Scenes.Active.Create("Board");
        board.Place(new(0, 0, 2), Quaternion.Identity);
        board.LocalScale = new(0.01f);
        board.Add(new Canvas { IsInWorld = true });
        board.Get<UiRect>()!.Size = new(200, 100);
        var button = Make<Picture>(board, new(1, 1), default, new(50, 50));     // 0.5 m, in the upper right corner
        button.Object.Add<Button>();
        var screen = button.Rect.Screen;
        Assert.Equal((730, 360, 90, 90), Numbers(screen));      // 180 pixels a metre from the middle of the screen
        Assert.Same(button, Ui.At(screen.Center));
        Assert.Null(Ui.At(screen.Center - new Vector2(100, 0)));
        eye.Rotation = Rotation.Euler(0, 180, 0);
        Assert.Null(Ui.At(screen.Center));
    }

    [Fact]
    public void Texts_break_shrink_and_are_prepared()
    {
        var label = Make<Label>(canvas, default, default, new(200, 60));
        (label.Text, label.FontSize) = ("Глубокий снег лежит на крыше дома", 24);
        Assert.False(label.Fits);
        label.MinFontSize = 8;
        Assert.True(label.Fits);
        Assert.InRange(label.ShownSize, 12, 23.9f);
        Assert.True(label.Measure(200).Y > label.Measure().Y);

        label.Prepare = text => text.Length + "!";
        Assert.Equal("33!", label.Drawn);
        label.Text = "Ё";
        Assert.Equal("1!", label.Drawn);
        foreach (var letter in "ЁёЫъ ąćęłńóśźż ğışçİ äöüß ãõáéíóúñ¿¡ «»„“”’…—·№".EnumerateRunes())
            Assert.True(Font.Regular.Has(letter), $"The font has no {letter}");
    }
}
