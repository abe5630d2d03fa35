/*
 * Opens a copy of a template as a list above its canvas and takes one of its lines as Value. Open
 * puts a clear blocker under the list, Fill makes the lines, and KeepOnScreen may flip the result.
 * Choosing a line, pressing the blocker, resizing the screen, Detach and new Options lead to
 * Close, which removes both objects. The static open lets Pointers close the latest list through
 * Leave.
 */
namespace Zumel.Engine;

/// <summary>A list that opens to choose one of its lines.</summary>
public class Dropdown : Chooser<int>
{
    internal const string BlockerName = "Blocker";
    private const int ListOrder = 30_000;       // at least

    [Copied] public List<string> Options { get; set { field = value; Close(); Show(); } } = [];
    [Copied] public Label? Caption { get; set { field = value; Show(); } }

    /// <summary>Switched off; holds a toggle with a label for one line and, for long lists, a scroll view.</summary>
    [Copied] public SceneObject? ListTemplate { get; set; }
    [Copied] public float FadeSeconds { get; set; }
    public SceneObject? OpenList { get; private set; }

    private static Dropdown? open;              // the latest one
    private SceneObject? blocker;               // catches a press beside the list

    public void Open()
    {
        if (OpenList.Alive || !CanUse || !ListTemplate.Alive || Canvas?.Root is not { } root) return;
        // Leaves room for the blocker between root and list: root order 5 gives 29999 and 30000,
        // root order 40000 gives 40001 and 40002.
        var order = Math.Max(root.Order + 2, ListOrder);
        blocker = Ui.Create<Canvas>(root.Object, BlockerName).Object;
        blocker.Need<UiRect>().Fill();
        blocker.Need<Canvas>().Order = order - 1;
        blocker.Add(new Picture { Color = Color.Clear });
        blocker.Add<Button>().Clicked.Add(Close);

        var list = OpenList = ListTemplate.Clone(ListTemplate.Parent ?? Object);
        list.Name = "Dropdown List";
        list.GetOrAdd<Canvas>().Order = order;
        list.GetOrAdd<UiGroup>().Alpha = FadeSeconds > 0 ? 0 : 1;
        list.IsEnabled = true;
        // Filling may shorten the window, so it has to come before the check against the screen's
        // edge.
        Fill(list);
        KeepOnScreen(list.Need<UiRect>());
        Screen.Resized.Add(Close);              // its place was chosen for this window
        open = this;
    }

    /// <summary>Closes the open list, if there is one.</summary>
    internal static bool Leave()
    {
        // Close leaves this field set, so the life of the list decides, not whether the field is
        // null.
        if (open is not { OpenList.Alive: true }) return false;
        open.Close();
        return true;
    }

    public void Close()
    {
        Screen.Resized.Remove(Close);
        // Must precede the destruction: a selected line would go with the list, so the selection
        // returns to the dropdown.
        if (OpenList.Alive && Ui.Selected.IfAlive?.Object.IsBelow(OpenList) == true) Ui.Selected = this;
        OpenList.IfAlive?.Destroy();
        blocker.IfAlive?.Destroy();
        OpenList = blocker = null;
    }

    private void Fill(SceneObject list)
    {
        if (list.Below<Toggle>(inactiveToo: true) is not { } line) return;
        var row = line.Rect;
        var height = row.Local.Height;
        var chosen = Value;
        for (var i = 0; i < Options.Count; i++)
        {
            // The last option takes the template line itself, so no spare one is left. Earlier
            // rounds clone that line and read its position, so it may only change last.
            var copy = (i == Options.Count - 1 ? line.Object : line.Object.Clone(line.Object.Parent)).Need<Toggle>();
            // A for loop shares one i among its rounds; without this copy the handlers would later
            // see Options.Count.
            var number = i;
            copy.Name = $"Item {i}: {Options[i]}";
            copy.Object.IsEnabled = true;
            copy.SetQuietly(i == chosen);
            if (copy.Below<Label>(inactiveToo: true) is { } label) label.Text = Options[i];
            copy.Rect.Position = row.Position - new Vector2(0, i * height);
            copy.Changed.Add(_ => Choose(number));
            if (i == chosen) Ui.Selected = copy;
        }
        if (list.Below<ScrollView>()?.Content is not { } content || content.Get<UiLayout>() != null) return;

        // The list is as long as its lines, up to the length of the template.
        var length = Options.Count * height + content.Local.Height - height;
        // Content of 38 holds one line of 30 and 8 of padding: 5 options need 158, so 120 is
        // added.
        content.Size += new Vector2(0, length - content.Local.Height);
        var window = list.Need<UiRect>();
        var view = list.Below<ScrollView>()!;
        window.Size -= new Vector2(0, MathF.Max(0, (view.View ?? window).Local.Height - length));
        view.Place = new(0, 1 - chosen / MathF.Max(1, Options.Count - 1f));
    }

    /// <summary>A list that would leave the screen below opens upwards.</summary>
    private static void KeepOnScreen(UiRect list)
    {
        if (list.Screen.Y >= 0) return;
        // Anchors at 0, pivot 1 and offset -2 become 1, 0 and 2: what hung below now stands above.
        list.AnchorLow = list.AnchorLow with { Y = 1 - list.AnchorLow.Y };
        list.AnchorHigh = list.AnchorHigh with { Y = 1 - list.AnchorHigh.Y };
        list.Pivot = list.Pivot with { Y = 1 - list.Pivot.Y };
        list.Position = list.Position with { Y = -list.Position.Y };
    }

    private void Choose(int option)
    {
        Value = option;
        Close();
    }

    internal override void Fade(float seconds)
    {
        base.Fade(seconds);
        if (FadeSeconds > 0 && OpenList.IfAlive?.Get<UiGroup>() is { } list) list.Alpha = Maths.Towards(list.Alpha, 1, seconds / FadeSeconds);
    }

    /// <summary>
    /// Without options the range is 0..0; an upper bound of -1 would make Math.Clamp throw.
    /// </summary>
    private protected override int Limit(int value) => Math.Clamp(value, 0, Math.Max(0, Options.Count - 1));

    private protected override void Show()
    {
        if (Caption.Alive && Value < Options.Count) Caption.Text = Options[Value];
    }

    private protected override Hook OwnHooks => base.OwnHooks | Hook.Submitted;

    private protected override void Respond(Hook hook, Pointer p)
    {
        base.Respond(hook, p);
        if (hook is Hook.PointerClicked or Hook.Submitted) Open();
    }

    internal override void Detach()
    {
        base.Detach();
        // The blocker hangs under the canvas root, not under this object, so it would stay behind.
        Close();
    }
}
