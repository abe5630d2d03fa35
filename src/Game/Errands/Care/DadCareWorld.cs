namespace Zumel.Leisure;

/// <summary>The things that he calls for, and where each of them belongs.</summary>
public class DadCareWorld : Component
{
    private const float AtHome = 0.5f;          // m

    public ComputerVirusRepair? repair;
    public DadCareHUD? hud;

    private readonly Dictionary<CareTaskKind, InventoryItem> things = [];
    private readonly Dictionary<CareTaskKind, SceneObject> homes = [];

    public InventoryItem? remote => ItemFor(CareTaskKind.Remote);
    public InventoryItem? towel => ItemFor(CareTaskKind.Towel);
    public InventoryItem? paper => ItemFor(CareTaskKind.ToiletPaper);
    public SceneObject? remoteHome => HomeFor(CareTaskKind.Remote);
    public SceneObject? towelHome => HomeFor(CareTaskKind.Towel);
    public SceneObject? paperHome => HomeFor(CareTaskKind.ToiletPaper);
    public SceneObject? computerPoint => HomeFor(CareTaskKind.Virus);

    public InventoryItem? ItemFor(CareTaskKind kind) => things.GetValueOrDefault(kind).IfAlive;

    /// <summary>Where the boy has to go for this errand.</summary>
    public SceneObject? HomeFor(CareTaskKind kind) => homes.GetValueOrDefault(kind).IfAlive;

    /// <summary>An errand with nothing to bring has only a place.</summary>
    public void Prepare(CareTaskKind kind, SceneObject home, InventoryItem? thing = null)
    {
        homes[kind] = home;
        if (thing != null) things[kind] = thing;
    }

    /// <summary>What he calls for lies where it belongs: the boy has not taken it elsewhere.</summary>
    public bool IsAtHome(CareTaskKind kind) => kind == CareTaskKind.Virus
        || ItemFor(kind) is { } item && HomeFor(kind) is { } home && Vector3.Distance(item.Object.Position, home.Position) < AtHome;

    /// <summary>Takes a thing out of his hands. One that has no home falls at his feet.</summary>
    public void SendHome(InventoryItem item, SceneObject father)
    {
        var home = HomeFor(Errand.For(item)?.Kind ?? CareTaskKind.Remote);
        if (item.Get<CareTowel>() is { } cloth) cloth.ReturnHome();
        else if (home != null) LentItem.PutBack(item, home);
        if (item.InUse) LentItem.DropBeside(item, father);
    }
}
