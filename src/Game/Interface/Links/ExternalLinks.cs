namespace Zumel.Interface;

/// <summary>Named web pages and the buttons that open them. Only http and https addresses with a host are ever opened.</summary>
public class ExternalLinks : Component
{
    public sealed class Link
    {
        public string? id;
        public string? url = "";
        public Button?[]? buttons = [];
    }

    public List<Link?> links = [];

    private readonly List<(Button Button, Action Click)> bindings = [];

    internal static Action<string> Browser { get; set; } = App.OpenLink;

    protected override void Enabled() => BindButtons();
    protected override void Disabled() => UnbindButtons();

    /// <summary>A button that several links name belongs to the first.</summary>
    public void BindButtons()
    {
        UnbindButtons();
        foreach (var link in links)
        {
            if (string.IsNullOrWhiteSpace(link?.id)) continue;
            var name = link.id.Trim();
            foreach (var button in link.buttons ?? [])
            {
                if (!button.Alive || bindings.Exists(binding => binding.Button == button)) continue;
                Action click = () => OpenLink(name);
                button.Clicked.Add(click);
                bindings.Add((button, click));
            }
        }
    }

    private void UnbindButtons()
    {
        foreach (var (button, click) in bindings) button.Clicked.Remove(click);
        bindings.Clear();
    }

    public void OpenLink(string? id)
    {
        if (TryGetUrl(id, out var url)) Browser(url);
    }

    public bool TryGetUrl(string? id, out string url)
    {
        var link = string.IsNullOrWhiteSpace(id) ? null
            : links.Find(link => string.Equals(link?.id?.Trim(), id.Trim(), StringComparison.OrdinalIgnoreCase));
        return IsWebPage(link?.url, out url);
    }

    /// <param name="url">The address without the blanks around it; empty when it is refused.</param>
    public static bool IsWebPage(string? address, out string url)
    {
        var isGood = Uri.TryCreate(address?.Trim(), UriKind.Absolute, out var uri) && uri is { Scheme: "http" or "https", Host.Length: > 0 };
        url = isGood ? address!.Trim() : "";
        return isGood;
    }
}
