namespace Zumel.Leisure;

/// <summary>The things that he calls for, and where each of them belongs.</summary>
public class DadCareWorld : Component
{
    private const float AtHome = 0.5f;          // m

    public InventoryItem? remote;
    public InventoryItem? towel;
    public InventoryItem? paper;
    public SceneObject? remoteHome;
    public SceneObject? towelHome;
    public SceneObject? paperHome;
    public SceneObject? computerPoint;
    public ComputerVirusRepair? repair;
    public DadCareHUD? hud;

    public InventoryItem? ItemFor(CareTaskKind kind) => kind switch
    {
        CareTaskKind.Remote => remote.IfAlive,
        CareTaskKind.Towel => towel.IfAlive,
        CareTaskKind.ToiletPaper => paper.IfAlive,
        _ => null,
    };

    /// <summary>Where the boy has to go for this errand.</summary>
    public SceneObject? HomeFor(CareTaskKind kind) => kind switch
    {
        CareTaskKind.Remote => remoteHome.IfAlive,
        CareTaskKind.Virus => computerPoint.IfAlive,
        CareTaskKind.Towel => towelHome.IfAlive,
        CareTaskKind.ToiletPaper => paperHome.IfAlive,
        _ => null,
    };

    /// <summary>What he calls for lies where it belongs: the boy has not taken it elsewhere.</summary>
    public bool IsAtHome(CareTaskKind kind) => kind == CareTaskKind.Virus
        || ItemFor(kind) is { } item && HomeFor(kind) is { } home && Vector3.Distance(item.Object.Position, home.Position) < AtHome;

    /// <summary>Takes a thing out of his hands. One that has no home falls at his feet.</summary>
    public void SendHome(InventoryItem item, SceneObject father)
    {
        var home = HomeFor(Array.Find(Errand.All, errand => errand.ItemId == item.ItemId)?.Kind ?? CareTaskKind.Remote);
        if (item.Get<CareTowel>() is { } cloth) cloth.ReturnHome();
        else if (home != null) LentItem.PutBack(item, home);
        if (item.InUse) LentItem.DropBeside(item, father);
    }
}
