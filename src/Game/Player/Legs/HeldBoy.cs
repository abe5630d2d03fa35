namespace Zumel;

/// <summary>
/// The boy in somebody else's hands: a film, a screen, his father. The player can neither move nor look, and whoever holds him
/// poses the eye. Disposed, it gives everything back as it was.
/// </summary>
internal sealed class HeldBoy : IDisposable
{
    private readonly Controller player;
    private readonly Camera camera;
    private readonly List<Visual> hands = [];
    private bool isFrozen;
    private bool wasKinematic;
    private bool wasSmooth;
    private bool isFree;

    public HeldBoy(Controller player, Camera camera)
    {
        this.player = player;
        this.camera = camera;
        Eye = new(camera);
        player.SetCinematicLock(true, this);
    }

    public BorrowedEye Eye { get; }
    public bool IsAlive => player.Alive && camera.Alive;

    /// <summary>Until then he still falls and lands. Afterwards he is only where he is put.</summary>
    public void Freeze()
    {
        isFrozen = true;
        wasKinematic = player.Body.IsKinematic;
        wasSmooth = player.Body.IsSmooth;
        player.Body.IsKinematic = true;
        player.Body.IsSmooth = false;
    }

    /// <summary>His mittens and what is in them.</summary>
    public void HideHands() => hands.AddRange(camera.AllBelow<Visual>(inactiveToo: true).FindAll(camera.Hidden.Add));

    public void ShowHands()
    {
        camera.Hidden.ExceptWith(hands);
        hands.Clear();
    }

    public void Dispose()
    {
        if (isFree) return;
        isFree = true;
        ShowHands();
        Eye.GiveBack();
        if (!player.Alive) return;
        if (isFrozen)
        {
            player.Body.IsKinematic = wasKinematic;
            player.Body.IsSmooth = wasSmooth;
        }
        player.SetCinematicLock(false, this);
    }
}
