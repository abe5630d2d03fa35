namespace Zumel.Quests.ParrotSpell;

/// <summary>The golden key opens the cage, and the parrot pays for its freedom with the scroll that wakes the snowman.</summary>
public partial class ParrotRescueQuest : Component
{
    public enum Stage { Locked, Opening, Escaping, Fetching, Delivering, AwaitingSpace, Complete }

    public const string KeyId = ItemIds.CageKey;
    public const string NeedsKey = "Нужен золотой ключ от клетки";
    public const string SpellId = ItemIds.Spell;

    private const float DoorSeconds = 1.25f;
    private const float FetchSeconds = 4.2f;
    private const float GripSeconds = 0.45f;
    private const float ToMiddleSeconds = 1.5f;
    private const float RetreatSeconds = 0.8f;
    private const float PerchSeconds = 2.7f;
    private const float MomentSeconds = 0.25f;      // between two tries at anything
    private const float NoticeInterval = 5;         // real seconds
    private const float AtMiddle = 0.15f;           // m
    private const float AbovePerch = 0.25f;         // m from where it lets itself down
    private const float FarthestBoy = 11;           // m from the middle of the attic
    private const float LowestBoy = 3.4f;           // m below or above it
    private const float BeforeBeak = 0.04f;         // m
    private const float BelowBeak = 0.13f;          // m

    private static readonly Vector3 beakInFlight = new(0, 0.135f, 0.367f);      // m from its feet to what it holds while it flies
    private static readonly Quaternion crosswise = Rotation.Euler(0, 0, -12) * Rotation.Euler(0, 90, 0);

    public ParrotCageDoor? door;
    public InventoryItem? keyPrefab;
    public InventoryItem? scroll;
    public SceneObject[] keySpawnPoints = [];
    public SceneObject bird = null!;
    public SceneObject carrySocket = null!;         // its beak
    public SceneObject doorExit = null!;
    public SceneObject flightMiddle = null!;
    public SceneObject freePerch = null!;           // when the cage has no perch on its roof
    public ParrotFlightPose pose = null!;
    public SceneObject? cageRoofPerch;
    public SceneObject? hanger;

    private PlayerInventory recipient = null!;
    private Shape[] scrollColliders = [];
    private bool[] triggers = [];
    private int[] layers = [];
    private bool carrying;
    private Quaternion hung;                        // as the scroll was when the beak took it
    private double takenAt;
    private double nextNotice;

    public Stage State { get; private set; }
    public InventoryItem? SpawnedKey { get; private set; }

    public InventoryItem? Scroll => scroll.IfAlive;
    public SceneObject Bird => bird;
    public bool CanUnlock => State == Stage.Locked;
    public Vector3 CarryPosition => carrySocket.Position + pose.Forward * BeforeBeak - Vector3.Up * BelowBeak;

    private bool IsScrollLoose => scroll.Alive && !scroll.Owner.Alive;

    protected override void Created()
    {
        door?.Lock();
        if (scroll != null)
        {
            scroll.PickupLocked = true;
            scroll.Need<Body>().IsKinematic = true;
            scrollColliders = [.. scroll.AllBelow<Shape>(inactiveToo: true)];
            triggers = Array.ConvertAll(scrollColliders, shape => shape.IsTrigger);
            layers = Array.ConvertAll(scrollColliders, shape => shape.Object.Layer);
        }
        HideKey();
    }

    private void HideKey()
    {
        if (keyPrefab == null || keySpawnPoints.Length == 0) return;
        var place = Dice.Game.Pick(keySpawnPoints);
        var key = keyPrefab.Object.Clone(place);
        key.Need<Body>().IsKinematic = true;
        key.Need<Body>().HasGravity = false;
        key.Place(place.Position, place.Rotation);
        SpawnedKey = key.Need<InventoryItem>();
    }

    public bool TryUnlock(PlayerInventory? inventory, out string message)
    {
        message = NeedsKey;
        if (!CanUnlock || inventory is not { Alive: true, CanControl: true, SelectedItem.ItemId: KeyId }) return false;
        message = "";
        if (!door.Alive || !bird.Alive || !scroll.Alive || !pose.Alive) return false;

        recipient = inventory;
        inventory.ConsumeSelected();
        State = Stage.Opening;
        door.UnlockAndOpen();
        AchievementProgressManager.RecordFlag("parrot_free");
        Run(Release());
        return true;
    }

    private Steps Release()
    {
        yield return Wait.Seconds(DoorSeconds);
        State = Stage.Fetching;
        yield return Wait.For(Fetch());
        if (!carrying) yield break;

        State = Stage.Delivering;
        while (IsScrollLoose) yield return Wait.For(Deliver());
        if (State == Stage.Complete) yield return Wait.For(Settle());
    }

    private Steps Fetch()
    {
        if (!scroll.Alive) yield break;
        var facing = pose.Facing(scroll.Object.Position - flightMiddle.Position);
        var atScroll = scroll.Object.Position - facing * beakInFlight;
        yield return Wait.For(FlyRoute([doorExit.Position, flightMiddle.Position, atScroll], FetchSeconds, facing));
        if (!scroll.Alive) yield break;

        // Its beak goes up and down with its wings.
        yield return Wait.For(Move(BirdAtCarryPoint(scroll.Object.Position, facing), MomentSeconds, facing));
        if (!scroll.Alive) yield break;
        Carry(true);
        hung = scroll.Object.Rotation;
        takenAt = Time.Now;
        scroll.Object.SetParent(carrySocket);
        PositionScroll();
        CrumblesAway.LeaveCopy(hanger);
        hanger.IfAlive?.IsEnabled = false;
        yield return Wait.Seconds(GripSeconds);
        yield return Wait.For(Move(flightMiddle.Position, ToMiddleSeconds));
    }

    /// <summary>One try: to the boy's eyes if it can, else back to the middle of the attic.</summary>
    private Steps Deliver()
    {
        if (DeliveryPoint(out var point, out var facing))
        {
            var seconds = Math.Clamp(Vector3.Distance(bird.Position, point) / 2, 0.45f, 1.4f);
            yield return Wait.For(Move(point, seconds, facing));
            yield return Wait.Seconds(MomentSeconds);
            if (TryHandOver()) yield break;
            AskForSpace();
        }
        else if (Vector3.Distance(bird.Position, flightMiddle.Position) > AtMiddle)
            yield return Wait.For(Move(flightMiddle.Position, RetreatSeconds));
        yield return Wait.Seconds(MomentSeconds);
    }

    private bool DeliveryPoint(out Vector3 point, out Quaternion facing)
    {
        point = default;
        facing = default;
        if (recipient is not { Alive: true, CanControl: true, View.Object: { } eye }) return false;
        var way = eye.Position - flightMiddle.Position;
        if (MathF.Abs(way.Y) > LowestBoy || way.Length() > FarthestBoy) return false;

        facing = pose.Facing(eye.Position - bird.Position);
        point = BirdAtCarryPoint(eye.Position + eye.Forward * 1.05f - eye.Right * 0.4f - Vector3.Up * 0.25f, facing);
        return Clear(flightMiddle.Position, point) && Clear(bird.Position, point);
    }

    private bool TryHandOver()
    {
        if (!IsScrollLoose || !recipient.CanControl || !recipient.HasFreeSlot) return false;
        Carry(false);
        if (!recipient.TryPickup(scroll, select: true))
        {
            Carry(true);
            return false;
        }
        State = Stage.Complete;
        AchievementProgressManager.RecordFlag("spell_received");
        return true;
    }

    private void AskForSpace()
    {
        State = Stage.AwaitingSpace;
        if (Time.RealNow < nextNotice || !recipient.CanControl || recipient.HasFreeSlot) return;
        recipient.ShowNotice("Освободи ячейку для заклинания", PlayerInventory.NoticeSeconds);
        nextNotice = Time.RealNow + NoticeInterval;
    }

    private Steps Settle()
    {
        var perch = (cageRoofPerch ?? freePerch).Position;
        var facing = cageRoofPerch?.Rotation ?? pose.Facing(recipient.View!.Object.Position - perch);
        var root = pose.RootAtPerch(perch, facing);
        yield return Wait.For(FlyRoute([flightMiddle.Position, root + Vector3.Up * AbovePerch, root], PerchSeconds, facing, landing: true));
        pose.Perch(perch, facing);
    }

    /// <summary>Where the bird must be, turned so, to hold something at this place.</summary>
    private Vector3 BirdAtCarryPoint(Vector3 item, Quaternion facing) =>
        item - facing * bird.DirectionToLocal(CarryPosition - bird.Position);

    /// <summary>In the beak the scroll is in nobody's way, and nobody can snatch it.</summary>
    private void Carry(bool value)
    {
        carrying = value;
        for (var i = 0; i < scrollColliders.Length; i++)
        {
            scrollColliders[i].IsTrigger = value || triggers[i];
            scrollColliders[i].Object.Layer = value ? Physics.PassedLayer : layers[i];
        }
        scroll!.PickupLocked = value;
    }

    protected override void LateFrame()
    {
        if (carrying && IsScrollLoose) PositionScroll();
    }

    private void PositionScroll()
    {
        var inBeak = Rotation.Look(pose.Forward) * crosswise;
        scroll!.Object.Place(CarryPosition, Quaternion.Slerp(hung, inBeak, Maths.Smooth(Time.Since(takenAt) / GripSeconds)));
    }
}
