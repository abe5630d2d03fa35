namespace Zumel.YardDog;

// The chain: cut in two, dragged through the snow, and made fast again.
public partial class DogQuest
{
    private const float ReachSeconds = 0.34f;
    private const float SqueezeSeconds = 0.22f;
    private const float RetractSeconds = 0.36f;
    private const float TargetDrop = 0.18f;         // m below the middle between anchor and collar
    private const float TargetPlay = 0.02f;         // m: it is not moved for every breath
    private const float AboveSnow = 0.035f;         // m
    private const int FewestLinks = 12;
    private const float StubSag = 0.3f;             // m
    private const float LooseSag = 0.42f;           // m
    private const float TiedSag = 0.35f;            // m
    private const float TrailShare = 0.85f;         // of its length that the end lies behind the collar
    private const float TrailAside = 0.5f;          // m: past the hind legs
    private const float DraggedShare = 0.3f;        // of the way from its end to the dog: there it lies on the snow
    private const float TrailRate = 5;              // per second
    private const float CollarLoopAside = 1.15f;    // m, like the three below
    private const float CollarLoopBehind = 0.45f;
    private const float HandLoopAside = 0.4f;
    private const float HandLoopBehind = 0.9f;
    private const float LoopRate = 10;              // per second
    private const float OffItsBack = 0.6f;          // how far its up points up then

    private SceneObject originalAnchor = null!;
    private int originalLinks;
    private float originalLength;
    private bool chainSevered;
    private SceneObject? looseEnd;
    private SceneObject? stubEnd;
    private LowPolyDogChain? stub;
    private Vector3 freeTail;
    private Vector3 lastDog;
    private bool leadOnSnow;

    /// <summary>Holds the loose end.</summary>
    public SceneObject? LeadHand { get; private set; }

    private Vector3 ChainMiddle => (originalAnchor.Position + chain.collar!.Position) / 2;

    private void RememberChain()
    {
        originalAnchor = chain.anchor!;
        originalLinks = chain.links;
        originalLength = dog.chainLength;
        lastDog = DogPosition;
    }

    public bool TryCut(PlayerInventory inventory, out string message)
    {
        message = phase == Phase.Guarding ? "Сначала накормите собаку" : "Нужны плоскогубцы";
        if (phase is not (Phase.Eating or Phase.Calm) || inventory is not { CanControl: true, SelectedItem.ItemId: ItemIds.Pliers }) return false;
        if (nav.IsEnabled) dog.PlayQuestAnimation("Idle");
        StopNav();
        phase = Phase.Cutting;
        Run(Cut(inventory, inventory.SelectedItem));
        message = "";
        return true;
    }

    private Steps Cut(PlayerInventory inventory, InventoryItem pliers)
    {
        var motion = inventory.HeldVisual?.GetOrAdd<PliersCutMotion>();
        try
        {
            for (var passed = 0f; passed < ReachSeconds + SqueezeSeconds; passed += Time.Delta)
            {
                var isPaused = Time.Scale <= 0 || PauseMenu.BlocksGameplayInput;
                if (inventory.SelectedItem != pliers || !inventory.CanControl && !isPaused) yield break;
                if (passed < ReachSeconds) motion?.Reach(passed / ReachSeconds);
                else motion?.Squeeze((passed - ReachSeconds) / SqueezeSeconds);
                yield return Wait.Frame;
            }
            Sever();
            for (var passed = 0f; passed < RetractSeconds && inventory.SelectedItem == pliers; passed += Time.Delta)
            {
                motion?.Retract(passed / RetractSeconds);
                yield return Wait.Frame;
            }
        }
        finally
        {
            motion.IfAlive?.ResetPose();
            if (phase == Phase.Cutting) phase = Phase.Calm;
        }
    }

    private void Sever()
    {
        Sound(chainCutSound);
        cutTarget?.Get<Shape>()?.IsEnabled = false;
        freeTail = ChainMiddle with { Y = DogSnowGrounding.Surface(ChainMiddle, dog.Object) + AboveSnow };
        looseEnd = new("Свободный конец половины цепи", Object.Parent) { Position = freeTail };
        stubEnd = new("Оставшаяся цепь у будки", originalAnchor) { Position = freeTail };
        stub = new SceneObject("Половина цепи у будки", originalAnchor).Add(new LowPolyDogChain
        {
            anchor = originalAnchor,
            collar = stubEnd,
            material = chain.material,
            links = Math.Max(FewestLinks, originalLinks / 2),
            wireRadius = chain.wireRadius,
            linkLength = chain.linkLength,
            linkWidth = chain.linkWidth,
            sag = StubSag,
            preventBelowGround = true,
            floorHeight = freeTail.Y,
        });
        Fasten(looseEnd, LooseSag);
        chain.links = Math.Max(FewestLinks, (int)MathF.Round(remainingChainFraction * originalLinks));
        dog.chainLength = remainingChainFraction * originalLength;

        chainSevered = true;
        leadOnSnow = false;
        mealPointResolved = false;
        mealRetryAt = 0;
        if (eatTime < eatingSeconds) phase = Phase.ReleasedEating;
        else BeginSearch();
    }

    private void Fasten(SceneObject anchor, float sag)
    {
        var isAtKennel = anchor == originalAnchor;
        chain.anchor = anchor;
        chain.collarModel?.anchor = anchor;
        chain.dog = isAtKennel ? dog : null;
        chain.doorway = isAtKennel ? dog.doorway : null;
        chain.sag = sag;
    }

    private void MendChain()
    {
        if (!chainSevered) return;
        chainSevered = false;
        LeadHand = null;
        Fasten(originalAnchor, TiedSag);
        stub.IfAlive?.Object.Destroy();
        stubEnd.IfAlive?.Destroy();
        looseEnd.IfAlive?.Destroy();
        cutTarget?.Get<Shape>()?.IsEnabled = true;
    }

    public void PlaceLooseLead(Vector3 point)
    {
        freeTail = point;
        leadOnSnow = true;
    }

    public void HoldLeadDuringRise(SceneObject hand)
    {
        LeadHand = hand;
        leadOnSnow = false;
    }

    /// <summary>The loose end goes where the hand has come to in this frame.</summary>
    public void FollowLeadHand()
    {
        if (!LeadHand.Alive || !looseEnd.Alive) return;
        freeTail = LeadHand.Position;
        looseEnd.Position = freeTail;
    }

    private void MoveChain()
    {
        var moved = DogPosition - lastDog;
        lastDog = DogPosition;
        if (moved != default || chainSevered) chain.floorHeight = DogSnowGrounding.Surface(DogPosition, dog.Object) + AboveSnow;
        LayLoop();
        if (!chainSevered) PlaceCutTarget();
        else if (leadOnSnow) looseEnd!.Position = Maths.Ease(looseEnd.Position, freeTail, 4 * TrailRate);
        else if (!LeadHand.Alive) Drag(moved.Flat.LengthSquared() > 1e-6f && !IsInFight ? moved.Flat.Normalized : dog.Object.Forward.Flat);
    }

    /// <summary>Thrown on its back, it has the father beside it: until it turns, the chain lies in a loop along its other side and round its tail, away from its face.</summary>
    private void LayLoop()
    {
        var atCollar = Vector3.Zero;
        var atHand = Vector3.Zero;
        var rise = 0f;
        if ((leadOnSnow || LeadHand.Alive) && dog.Object.Up.Y < OffItsBack)
        {
            var aside = (DogPosition - freeTail).Flat.Normalized;
            var behind = -dog.Object.Forward.Flat.Normalized;
            atCollar = aside * CollarLoopAside + behind * CollarLoopBehind;
            atHand = aside * HandLoopAside + behind * HandLoopBehind;
            rise = DogSnowGrounding.Surface(chain.collar!.Position + (atCollar + atHand) / 2, dog.Object) + AboveSnow - chain.floorHeight;
        }
        chain.loopAtCollar = Maths.Ease(chain.loopAtCollar, atCollar, LoopRate);
        chain.loopAtAnchor = Maths.Ease(chain.loopAtAnchor, atHand, LoopRate);
        chain.loopRise = Maths.Ease(chain.loopRise, rise, LoopRate);
    }

    private void PlaceCutTarget()
    {
        var place = ChainMiddle - Vector3.Up * TargetDrop;
        if (cutTarget.Alive && Vector3.Distance(cutTarget.Object.Position, place) > TargetPlay) cutTarget.Object.Position = place;
    }

    private void Drag(Vector3 ahead)
    {
        var collar = dog.collar!.Position;
        var behind = collar - ahead * (dog.chainLength * TrailShare) + Vector3.Cross(Vector3.Up, ahead) * TrailAside;
        if (phase != Phase.ReleasedEating) freeTail = Maths.Ease(freeTail, behind, TrailRate);
        freeTail = Maths.Towards(collar, freeTail, dog.chainLength);
        freeTail.Y = DogSnowGrounding.Surface(freeTail with { Y = DogPosition.Y }, dog.Object) + AboveSnow;
        chain.floorHeight = DogSnowGrounding.Surface(Vector3.Lerp(freeTail, DogPosition, DraggedShare), dog.Object) + AboveSnow;
        looseEnd!.Position = freeTail;
    }
}
